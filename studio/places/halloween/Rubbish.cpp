// What a festive crowd drops, and the crumbs of it that fly into a cleaner.
#include "engine/math/Math.h"
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"

namespace Zorvan::Studio::Halloween {
namespace {

using namespace Palette;

constexpr float Shine = .3f;
// All but the tin, the eyes and the knot take their glow from Shine, so a change to it shifts the
// wrappers, the popcorn and the crumbs together.
constexpr Paint Pink = Paint(0xff6c9c, Shine), Milk = Paint(0xfff4e4, Shine),
                Pumpkin = Paint(0xff9438, Shine), Teal = Paint(0x38d0c4, Shine),
                Plum = Paint(0x9870e8, Shine), Popped = Paint(0xffecb0, Shine);

// The twisted end of a wrapper, towards +x.
void Twist(Kit& kit, Vector3 knot, Paint paint) {
  // Seven folds stand around the x axis, about 51 degrees apart, with their points just behind the
  // knot. Each triangle is drawn a second time with its first two corners swapped, so that the
  // fold has a face on either side.
  for (int fold = 0; fold < 7; ++fold) {
    const auto turned = kit.At(knot, 0, fold * 360 / 7.f);
    kit.Triangle({.2f, -.1f, .02f}, {.22f, .1f, -.03f}, {-.03f, 0, 0}, fold % 2 ? paint : Milk);
    kit.Triangle({.22f, .1f, -.03f}, {.2f, -.1f, .02f}, {-.03f, 0, 0}, fold % 2 ? paint : Milk);
  }
}

// Eight strips of 45 degrees run from one tip to the other and close into an egg shape .48 long.
// It is lifted by .19, its own radius, to lie on the ground.
void Sweet(Kit& kit) {
  const auto lying = kit.At({0, .19f, 0}, 24, 0, 9);
  for (int stripe = 0; stripe < 8; ++stripe) {
    const float from = stripe * 45.f;
    kit.Surface(
        5, 2,
        [&](float u, float v) {
          // The added u * 60 twists each strip by a sixth of a turn on its way along; without it
          // the stripes would run straight.
          const float way = u * 180, turn = from + v * 45 + u * 60;
          return Vector3{-Cos(way) * .24f, Sin(way) * Sin(turn) * .19f,
                         Sin(way) * Cos(turn) * .19f};
        },
        stripe % 2 ? Pink : Milk);
  }
  Twist(kit, {.22f, 0, 0}, Pink);
  // The half turn adds to the frame that is already lying, so the same call makes the other end.
  const auto back = kit.At({}, 180);
  Twist(kit, {.22f, 0, 0}, Pink);
}

void Can(Kit& kit) {
  // The can is built upright and tipped by 78 degrees; .16 is about its radius, which keeps its
  // side on the ground.
  const auto lying = kit.At({0, .16f, -.2f}, 30, 78);
  constexpr Paint Tin = Paint(0xe8ecf4, .15f);
  kit.Lathe({}, {{0, 0}, {.13f, 0}, {.16f, .04f}}, Tin, 12);
  kit.Lathe({}, {{.16f, .04f}, {.165f, .16f}, {.12f, .24f}, {.165f, .33f}, {.16f, .46f}}, Teal, 12);
  // The band is a few millimetres wider than the wall behind it, or the two would flicker through
  // each other.
  kit.Lathe({}, {{.166f, .1f}, {.167f, .15f}}, Pumpkin, 12);
  kit.Lathe({}, {{.16f, .46f}, {.13f, .5f}, {.12f, .48f}, {0, .48f}}, Tin, 12);
  kit.Rod({.05f, .45f, 0}, {.08f, .72f, .02f}, .018f, Pink, 6);
  kit.Rod({.08f, .72f, .02f}, {.2f, .78f, .05f}, .018f, Pink, 6);
}

void Kernel(Kit& kit, Vector3 at, float size) {
  const auto turned = kit.At(at, kit.Roll(0, 360));
  kit.Ball({}, size, Popped, 6);
  kit.Ball({size * .8f, size * .3f, 0}, size * .75f, Milk, 6);
  kit.Ball({-size * .5f, size * .5f, size * .5f}, size * .7f, Milk, 6);
}

void Popcorn(Kit& kit) {
  {
    // The braces end this tilt, so the kernels below are strewn over level ground.
    const auto lying = kit.At({-.1f, .17f, -.22f}, 12, 82);
    for (int side = 0; side < 4; ++side) {
      const auto turned = kit.At({}, side * 90.f);
      for (int stripe = 0; stripe < 4; ++stripe) {
        // Four stripes make a side: at the bottom they span -.13 to .13, at the top -.19 to .19.
        // Those are also the side's distances from the middle, so the four sides meet at their
        // corners.
        const float low = (stripe - 2) * .065f, high = (stripe - 2) * .095f;
        kit.Surface(
            1, 1,
            [&](float u, float v) {
              const float x = Math::Lerp(low + u * .065f, high + u * .095f, v);
              return Vector3{-x, v * .46f, Math::Lerp(.13f, .19f, v)};
            },
            stripe % 2 ? Pumpkin : Milk);
      }
    }
    // At this height the box is about .36 wide, so a mat of .34 fills it without poking through.
    kit.Mat({0, .4f, 0}, {.34f, .34f}, Popped);
  }
  for (int i = 0; i < 9; ++i)
    Kernel(kit, {kit.Roll(-.24f, .2f), .05f + (i < 3 ? .08f : 0), kit.Roll(.22f, .5f)},
           kit.Roll(.045f, .065f));
}

// Full to bursting, with the ears of its knot.
void Bag(Kit& kit) {
  // Swells and dents the radius by at most 9 percent. The factors 3 and 7 have to be whole
  // numbers, or the skin would not meet itself after a full turn.
  const auto lump = [](float way, float turn) {
    return 1 + .06f * Sin(turn * 3 + way * 220) + .03f * Sin(turn * 7);
  };
  kit.Surface(
      16, 8,
      [&](float u, float v) {
        const float turn = -u * 360, way = v * 160;
        // The angle runs from 10 to 170 degrees, so the skin stops short of both poles, and the
        // last rows are drawn in to form the neck.
        const float radius = Sin(10 + way) * .34f * lump(v, turn) * (v > .85f ? .75f : 1);
        return Vector3{Cos(turn) * radius, .3f - Cos(10 + way) * .29f, Sin(turn) * radius};
      },
      Plum);
  for (const float side : {-1.f, 1.f}) {
    kit.Sweep(
        [&](float t) {
          return Vector3{side * t * .17f, .52f + Sin(t * 100) * .14f, 0};
        },
        [](float t) { return .035f + Sin(t * 180) * .05f; }, Plum.Lighter(.15f), 5, 6);
    kit.Egg({side * .11f, .32f, .31f}, {.035f, .055f, .02f}, Paint(0xffe070, 1), 8);
  }
  kit.Lathe({0, .49f, 0}, {{.07f, 0}, {.09f, .03f}, {.07f, .06f}}, Paint(0xffd060, .5f), 10);
  kit.Sweep(
      [](float t) {
        return Vector3{t * .14f - .07f, .22f - Sin(t * 180) * .035f, .33f};
      },
      .012f, Paint(0xffe070, 1), 6, 4);
}

void Crumb(Kit& kit, Paint paint) {
  kit.Egg({}, {.5f, .32f, .4f}, paint, 6);
}

const Commission rubbish("places/halloween/rubbish", [](Work& work) {
  const auto write = [&](const std::string& name, const std::function<void(Kit&)>& build) {
    Kit kit(work.Roll);
    const auto fine = kit.CutTo(3);
    build(kit);
    work.Write("Halloween/Ingame/Rubbish/" + name + ".glb", WriteGlb(MakeModel(kit)));
  };
  struct Kind {
    void (*Build)(Kit&);
    Paint Crumbs;
  };
  // The order sets the file names: Sweet becomes Rubbish01 and Rubbish01Effect, Can becomes
  // Rubbish02. A new kind goes at the end, or the later ones change names.
  const Kind kinds[] = {{Sweet, Pink}, {Can, Teal}, {Popcorn, Popped}, {Bag, Plum}};
  int number = 0;
  for (const auto& [build, crumbs] : kinds) {
    const std::string name = "Rubbish0" + std::to_string(++number);
    write(name, build);
    write(name + "Effect", [&](Kit& kit) { Crumb(kit, crumbs); });
  }
});

}  // namespace
}  // namespace Zorvan::Studio::Halloween
