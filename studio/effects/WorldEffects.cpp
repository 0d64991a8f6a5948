// The models and pictures of the things in assets/remote/Basics/effect.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "studio/frame/Work.h"
#include "studio/kit/ModelMaker.h"

namespace Zorvan::Studio {
namespace {

// White, for its material to colour. It swells along its normals, so it is level at both ends: the
// points of a slope would part there.
void Balloon(Kit& kit) {
  constexpr float Level = .002f;
  const auto part = kit.Part("balloon");
  std::vector<Vector2> profile{{0, -.27f}, {Level, -.27f}};
  for (float angle = 15; angle < 180; angle += 15) {
    const float taper = angle < 90 ? (90 - angle) / 90 : 0;
    profile.push_back(
        {Sin(angle) * .21f * (1 - .22f * taper), -Cos(angle) * (.21f + .055f * taper)});
  }
  profile.insert(profile.end(), {{Level, .21f}, {0, .21f}});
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
  work.Write("Basics/effect/arrow.png", Arrow());
});

}  // namespace
}  // namespace Zorvan::Studio
