// The models and pictures of the things in assets/remote/Basics/effect.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"

namespace Zorvan::Studio {
namespace {

// White, for its material to colour. It swells along its normals.
void Balloon(Kit& kit) {
  const auto part = kit.Part("balloon");
  std::vector<Vector2> profile{{0, -.27f}};
  for (float angle = 15; angle <= 180; angle += 15) {
    const float taper = angle < 90 ? (90 - angle) / 90 : 0;
    profile.push_back(
        {Sin(angle) * .21f * (1 - .22f * taper), -Cos(angle) * (.21f + .055f * taper)});
  }
  kit.Lathe({}, profile, 0xffffff, 24);
  // The knot's normals all point down, so that it keeps its shape and stays at the tip.
  const auto knot = [](float u, float v) {
    return Toward(-360 * u, .04f - .03f * v).WithY(-.31f + .05f * v);
  };
  for (Point& point : kit.Surface(8, 1, knot, 0xe0e0e0)) point.Normal = Vector3::Down();
}

void FragmentStand(Kit& kit) {
  kit.Lathe({}, {{.48, 0}, {.48, .08}, {.42, .14}, {.36, .14}}, 0x4a4680, 20);
  kit.Drum({}, .36f, .15f, {0xa8ecff, .9f}, 20);
  const auto part = kit.Part("shaft");
  const auto light = kit.Of(Finish::Light);
  const auto around = [](float u, float v) { return Toward(-360 * u, .34f).WithY(.15f + 2 * v); };
  for (Point& point : kit.Surface(20, 6, around, 0x58b8f0)) {
    const float left = 1 - (point.Position.Y - .15f) / 2;
    point.Tint.A = .2f * left * left;
  }
}

// One of an audience, 1.4 m high around its middle, with a light stick held up.
void Fan(Kit& kit) {
  constexpr Paint Shirt = 0x8c7cf0, Skin = 0xffdcc4, Hair = 0x4a3a5c;
  const auto part = kit.Part("fan");
  const auto feet = kit.At({0, -.7f, 0});
  kit.Lathe({}, {{0, .48}, {.19, .48}, {.16, .8}, {.12, .94}, {0, .99}}, Shirt, 8);
  kit.Ball({0, 1.16, .02}, .185f, Skin, 9);
  kit.Egg({0, 1.2, -.025}, {.205, .2, .2}, Hair, 9);
  for (const float side : {-1, 1}) {
    kit.Rod({side * .08f, 0, 0}, {side * .08f, .5, 0}, .055f, 0x3c4060);
    kit.Egg({side * .07f, 1.13, .19}, {.02, .03, .012}, Hair, 5);
  }
  kit.Rod({-.13, .9, 0}, {-.24, .6, .04}, .042f, Shirt);
  kit.Rod({.13, .88, 0}, {.29, 1.12, .1}, .042f, Shirt);
  kit.Ball({.3, 1.15, .1}, .048f, Skin, 5);
  kit.Rod({.3, 1.17, .1}, {.34, 1.46, .12}, .024f, {0x7cf0e0, 1});
}

std::string Arrow() {
  Painter painter(128, 128);
  Brush brush(painter);
  brush.Box(0, 0, 128, 7, 0xffffff);
  brush.Box(0, 121, 128, 7, 0xffffff);
  brush.Box(0, 7, 128, 114, Paint(0xffffff).Faded(.2f));
  brush.Shape({{22, 22}, {62, 22}, {106, 64}, {62, 106}, {22, 106}, {66, 64}}, 0xffffff);
  return painter.ToTexture()->EncodePng();
}

const Commission effects("effects/world", [](Work& work) {
  const auto make = [&work](const std::string& name, void (*build)(Kit&)) {
    Kit kit(work.Roll);
    build(kit);
    work.Write("Basics/effect/" + name + ".glb", WriteGlb(MakeModel(kit, {.BakeReach = 0})));
  };
  make("balloon", Balloon);
  make("fragment", FragmentStand);
  make("fan", Fan);
  work.Write("Basics/effect/arrow.png", Arrow());
});

}  // namespace
}  // namespace Zorvan::Studio
