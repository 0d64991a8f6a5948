/*
 * Makes two styles of earring that share the bead, the thread and the pairing in Pendants and
 * differ in the pendant they pass in.
 */
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Pendants(Tailor& t, const std::function<void()>& pendant) {
  t.Pair([&] {
    // From here on places count from the ear. Both pendants begin above the thread's end at -.03,
    // which hides it.
    OnHead(t, {.19, -.092, .014});
    t.Ball({}, .007, Gold);
    t.Cord({{}, {0, -.03, 0}}, .002, Gold);
    pendant();
  });
}

void Drops(Tailor& t) {
  Pendants(t, [&] {
    t.Loft({Level(-.02, 0), Level(-.055, .02), Level(-.07, .012), Level(-.072, 0)}, t.Main, {8});
  });
}

void Stars(Tailor& t) {
  Pendants(t, [&] { t.Cushion(Star({0, -.048}, .024), .007, t.Main); });
}

const Accessory earrings[] = {{"ear/ch004_drops", "ear_attach_L", Drops, {Paint(0x7fd8ff, .3)}},
                              {"ear/ch004_stars", "ear_attach_L", Stars, {Gold}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
