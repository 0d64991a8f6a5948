/*
 * Builds small ornaments for wrist, ankle and hand, close to the skin. The ones for a hand start
 * from the frame of a hanging right arm or hand, which OnLeft mirrors for the left side; the
 * anklet states its place directly. Beads leaves the shape of a bead to its caller and supplies
 * just the place and the index.
 */
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Beads(Tailor& t, float radius, int count, const std::function<void(Vector3, int)>& bead) {
  for (int i = 0; i < count; ++i) {
    // Starts at +Z and goes round the Y axis in equal steps, 40 degrees for nine beads. A count of
    // 0 makes none.
    bead(Quaternion::FromEuler({0, 360.f * i / count, 0}) * Vector3{0, 0, radius}, i);
  }
}

// The left hand's side is the right one's mirror image.
Frame OnLeft(Frame right) {
  return {Mirrored(right.At), Mirrored(right.Turn)};
}

const Accessory bracelet("hand/bracelet", "wrist_attach_L", [](Tailor& t) {
  t.On({Hips}, OnLeft(Hanging(LowerArm) * Frame{.At = {0, -.15, 0}}));
  const Paint glass[] = {0x7fd8ff, 0xc8a8ff, 0x9ff0d0};
  Beads(t, .036, 9, [&](Vector3 at, int i) {
    // Nine is a multiple of three, so the colours also alternate where the ring closes.
    t.Blob(at, Vector3::One() * .013, glass[i % 3].Glowing(.25), 6);
  });
});

const Accessory anklet("leg/anklet", "ankle_attach_L", [](Tailor& t) {
  t.On({Hips}, {.At = {-.068, .165, 0}});
  t.Hoop({}, {.056, 0, 0}, {0, 0, .06}, {.006, .006}, 0xe0404a);
  Beads(t, .066, 5, [&](Vector3 at, int) { t.Ball(at.WithY(-.012), .013, Gold); });
});

const Accessory watch("handback/watch", "backhand_attach_L", [](Tailor& t) {
  t.On({Hips}, OnLeft(Hanging(Hand)));
  t.Hoop({0, -.004, 0}, {.024, 0, 0}, {0, 0, .029}, {.005, .01}, 0x8a5644);
  // Turns the dial, which is built facing +Z, to face outwards from the hand.
  t.Within({-.03, -.006, 0}, {0, -90, 0}, [&] {
    t.Hoop({}, {.019, 0, 0}, {0, .019, 0}, {.004, .006}, Gold);
    t.Blob({}, {.019, .019, .005}, Cream);
    // At .006, just above the dial's .005, so that the hands do not sink into it.
    t.Cord({{0, .013, .006}, {0, 0, .006}, {.009, -.003, .006}}, .0014, Ink);
  });
});

const Accessory tattoo("handback/tattoo", "backhand_attach_R", [](Tailor& t) {
  t.On({Hips}, Hanging(Hand));
  t.Within({.0205, -.038, .002}, {5, 90, 0}, [&] {
    Rings moon;
    for (int i = 0; i <= 8; ++i) {
      // The arc runs from 30 to 270 degrees. The girth is 0 at both ends and 1 at i = 4, which
      // makes a crescent with pointed tips.
      const float angle = (30 + 30 * i) * Math::ToRadians, girth = std::sin(Math::Pi * i / 8);
      moon.push_back(
          {{std::cos(angle) * .014f, std::sin(angle) * .014f, 0}, girth * .0055f, girth * .0012f});
    }
    ThinOutline(t.Loft(moon, 0x5a58b8, {6, 0, {}}), 0);
    ThinOutline(t.Cushion(Star({.006, -.003}, .007), .0012, Gold), 0);
  });
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
