#include "studio/aquarium/Corals.h"

#include <cmath>

namespace Zorvan::Studio {

Picture RippledSand() {
  return {"ripples of sand", 2, 2, [](Brush& brush) {
            brush.Ground(0xffffff);
            for (int i = 0; i < 12; ++i) {
              std::vector<Vector2> wave;
              for (float x = -10; x <= 210; x += 10)
                wave.push_back({x, i * 17 + 6 + 4 * Sin(x * 3.6f + i * 40)});
              brush.Line(wave, Paint(0xc8a880).Faded(.35f), 4);
            }
          }};
}

void Boulder(Kit& kit, Vector3 root, float size) {
  const Paint rock = Paint(0x7c78a8, .24f).Mixed({0x5c90b0, .24f}, kit.Roll(0, 1));
  kit.Egg(root + Vector3{0, size * .2f, 0}, {size, size * kit.Roll(.5f, .8f), size * .8f}, rock, 9);
  kit.Egg(root + Vector3{.6f, .1f, .2f} * size, Vector3::One() * (size * .5f), rock.Lighter(.12f),
          7);
}

void Staghorn(Kit& kit, Vector3 root, float size, Paint paint) {
  for (int i = 0; i < 9; ++i) {
    const float yaw = i * 137.5f, lean = kit.Roll(.15f, .6f), tall = size * kit.Roll(.7f, 1.1f);
    const auto branch = [=](float t) {
      return root + Toward(yaw, t * lean * size).WithY(t * tall);
    };
    const auto thickness = [=](float t) { return size * (.055f - .028f * t); };
    kit.Sweep(branch, thickness, paint, 3, 5);
    const Vector3 fork = branch(.55f);
    const auto twig = [=](float t) {
      return fork + Toward(yaw + 70, t * .22f * size).WithY(t * .3f * size);
    };
    kit.Sweep(twig, size * .028f, paint.Lighter(.3f), 2, 4);
  }
}

void SeaFan(Kit& kit, Vector3 root, float size, Paint paint) {
  const auto turned = kit.At(root, kit.Roll(-25, 25));
  const auto swaying = kit.Swaying(.3f);
  for (int i = 0; i < 11; ++i) {
    const float lean = -62 + i * 12.4f;
    const auto rib = [=](float t) {
      return Vector3{Sin(lean) * t * size * (.6f + .4f * t), Cos(lean * .8f) * t * size, 0};
    };
    kit.Sweep(
        rib, [=](float t) { return size * (.025f - .015f * t); }, paint, 3, 3);
  }
  for (const float ring : {.45f, .7f, .9f}) {
    const auto across = [=](float t) {
      const float lean = -62 + t * 124;
      return Vector3{Sin(lean) * ring * size * (.6f + .4f * ring), Cos(lean * .8f) * ring * size,
                     .005f};
    };
    kit.Sweep(across, size * .011f, paint.Lighter(.25f), 9, 3);
  }
}

void Anemone(Kit& kit, Vector3 root, float size) {
  kit.Lathe(root, {{size * .4f, 0}, {size * .52f, size * .3f}, {0, size * .36f}}, {0xd86898, .35f},
            12);
  const auto swaying = kit.Swaying(1);
  for (int i = 0; i < 42; ++i) {
    const float yaw = i * 137.5f, out = size * .5f * std::sqrt(i / 42.f);
    const auto arm = [=](float t) {
      return root + Toward(yaw, out + t * t * size * .34f)
                        .WithY(size * (.3f + t * (.55f - out * .35f / size)));
    };
    kit.Sweep(
        arm, [=](float t) { return size * (t > .8f ? .045f : .032f); },
        Paint(0xffb8d8, .5f).Mixed({0xc8ffb0, .5f}, i % 3 * .3f), 2, 4);
  }
}

void Kelp(Kit& kit, Vector3 root, float height) {
  const auto cloth = kit.Of(Finish::CutOut);
  const auto swaying = kit.Swaying(1);
  const float phase = kit.Roll(0, 360);
  for (int blade = 0; blade < 4; ++blade) {
    const float yaw = blade * 47 + phase, tall = height * kit.Roll(.7f, 1);
    const Vector3 foot = root + Toward(yaw, .1f);
    const auto at = [=](float u, float v) {
      const float wide = .07f * Sin(12 + v * 165);
      return foot + Vector3{Cos(yaw) * (u - .5f) * 2 * wide + .1f * Sin(v * 400 + yaw), v * tall,
                            Sin(yaw) * (u - .5f) * 2 * wide + .07f * Sin(v * 300 + phase)};
    };
    kit.Surface(1, 9, at, Paint(0x58a848, .4f).Mixed({0xb8dc58, .4f}, blade * .25f));
  }
}

void Sponges(Kit& kit, Vector3 root, Paint paint) {
  for (int i = 0; i < 4; ++i) {
    const Vector3 foot = root + Toward(i * 97, .13f);
    const float tall = kit.Roll(.3f, .62f);
    kit.Lathe(foot, {{.07f, 0}, {.1f, tall}, {.075f, tall + .01f}, {.05f, tall - .12f}},
              paint.Lighter(i * .1f), 9);
  }
}

void Starfish(Kit& kit, Vector3 at, Paint paint) {
  const auto laid = kit.At(at + Vector3{0, .025f, 0}, kit.Roll(0, 360));
  for (int i = 0; i < 5; ++i) {
    const Vector3 tip = Toward(i * 72, .17f);
    kit.Sweep([=](float t) { return tip * t; }, [](float t) { return .045f - .035f * t; }, paint, 2,
              6);
  }
}

void Clam(Kit& kit, Vector3 root, float yaw) {
  const auto here = kit.At(root, yaw);
  for (const float lean : {-18.f, -70.f}) {
    const auto shell = kit.At({}, 0, lean);
    kit.Surface(
        12, 3,
        [](float u, float v) {
          const float fan = -75 + u * 150, edge = v * (.36f + .025f * Sin(u * 2600));
          return Vector3{Sin(fan) * edge, .1f * Sin(v * 150), -Cos(fan) * edge};
        },
        Paint(0xffe0f0, .45f));
  }
  kit.Ball({0, .1f, -.13f}, .07f, {0xffffff, .95f}, 10);
}

}  // namespace Zorvan::Studio
