// What opens the door of a meet-and-greet.
#include "studio/treasures/Treasure.h"

namespace Zorvan::Studio {
namespace {

constexpr Paint Rose = 0xf8709c, Deep = 0xc83c74, Milk = 0xfffaf0;

Picture Ticket(const char* name, Paint paper) {
  return {std::string("meet ticket ") + name, 4, 2, [=](Brush& brush) {
            std::vector<Vector2> rim;
            // The left edge is walked with y rising and the right one back again, which makes one
            // closed outline with a half round notch of radius 26 in each edge.
            for (const float side : {-1, 1}) {
              rim.push_back({200 + side * 194, 100 + side * 94});
              for (float turn = 0; turn <= 180; turn += 15)
                rim.push_back({200 + side * (194 - 26 * Sin(turn)), 100 + side * 26 * Cos(turn)});
              rim.push_back({200 + side * 194, 100 - side * 94});
            }
            brush.Shape(rim, paper);
            for (const float y : {6.f, 180.f}) brush.Box(6, y, 388, 14, Deep);
            for (float y = 34; y < 172; y += 18) brush.Box(286, y, 6, 10, Milk, 3);
            // A heart, and a star on the stub.
            for (const float x : {128.f, 192.f}) brush.Dot(x, 80, 37, Milk);
            // The corners at y 96 lie just inside the two dots, whose outer edges stand there at
            // about 94.6 and 225.4, so the three shapes merge into one heart without a step.
            brush.Shape({{95, 96}, {225, 96}, {160, 168}}, Milk);
            brush.Star(334, 100, 30, Milk);
          }};
}

const Treasure meetTicket("item/meet_ticket", [](Kit& kit) {
  const auto cutOut = kit.Of(Finish::CutOut);
  {
    // Set .05 back, so that the front ticket covers it where they cross.
    const auto behind = kit.At({0, .1f, -.05f}, 0, 0, -22);
    kit.Panel({0, -.27f, 0}, {1.08f, .54f}, 0xffffff, Ticket("behind", 0xa890f4));
  }
  const auto tilted = kit.At({0, -.04f, 0}, 0, 0, 8);
  kit.Panel({0, -.27f, 0}, {1.08f, .54f}, 0xffffff, Ticket("front", Rose));
});

}  // namespace
}  // namespace Zorvan::Studio
