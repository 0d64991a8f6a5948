/*
 * Turns a sky material into layers of mesh and look, built again when the version of the material
 * changes. The meshes surround the origin, and AddTo puts them around the eye in each frame, so
 * walking brings nobody nearer to the sky. Colours of the dome and the milky way are laid into its
 * vertices, while stars, moon and clouds are cards in front. Layers write no depth; their queue,
 * the order in which Build adds them, decides what covers what. The dice have fixed seeds, so
 * equal values give an equal sky.
 */
#include "engine/render/frame/SkyDome.h"

#include <cmath>
#include <random>

#include "engine/math/Math.h"
#include "engine/render/Gradient.h"
#include "engine/render/Material.h"
#include "engine/render/frame/BuiltInPictures.h"
#include "engine/render/frame/Quads.h"

namespace Zorvan {

namespace {

constexpr float Radius = 100;
constexpr int MostClouds = 26;
constexpr int MostStars = 1100;
// In degrees. Clouds that turn by 0.1 degrees a second stand at 1.23 after 12.3 seconds and are
// drawn at 1.2; their picture changes twice a second.
constexpr float DriftStep = 0.05f;

// Yields one of 4096 even steps from low up to just below high. It does without the distributions
// of the standard library, whose results may differ between implementations.
float Roll(std::minstd_rand& dice, float low, float high) {
  return low + (high - low) * static_cast<float>(dice() % 4096) / 4096;
}

// Both angles are in degrees; elevation 0 is the horizon and 90 straight up. The result has length
// 1.
Vector3 Towards(float heading, float elevation) {
  return Quaternion::FromEuler({-elevation, heading, 0}) * Vector3::Forward();
}

// A picture on the dome that stands upright; its size is a share of the radius.
void AddCard(MeshData& data, Vector3 direction, Vector2 half, const Color& color,
             const Rect& uvs = {0, 0, 1, 1}) {
  // The direction must have length 1, as it is scaled to the radius. A half size of 0.17 reaches
  // 17 units to each side, almost 10 degrees.
  const Quaternion facing = Quaternion::LookRotation(direction);
  AddQuad(data, direction * Radius, facing * Vector3::Right() * (half.X * Radius),
          facing * Vector3::Up() * (half.Y * Radius), color, uvs);
}

// How much of the milky way lies in this direction: a band with clouds in it, and dust along its
// middle.
float MilkyWay(Vector3 at) {
  constexpr Vector3 Pole{-0.79f, 0.53f, -0.31f};
  // Nearly the sine of the angle to the plane of the band: 0 on its middle, growing to both sides.
  const float off = Vector3::Dot(at, Pole);
  const float cloud = std::sin(at.X * 7 + at.Y * 3) * std::sin(at.Z * 8 - at.Y * 6) +
                      0.6f * std::sin(at.X * 17 - at.Z * 13) * std::sin(at.Y * 19 + at.Z * 5);
  const float band = std::exp(-off * off * 18) * (0.75f + 0.3f * cloud);
  // Much narrower than the band, and shifted by the clouds so that it winds. With cloud at 0, the
  // middle keeps 0.75 * 0.6 = 0.45, while at off = 0.1 about 0.61 remains, so the band is brighter
  // beside its middle.
  const float dust = std::exp(-std::pow((off - 0.03f * cloud) * 17, 2.f)) * (0.4f + 0.25f * cloud);
  return std::max(band * (1 - std::max(dust, 0.f)), 0.f) * Math::SmoothStep(0.02f, 0.2f, at.Y);
}

MeshData Dome(const Material& sky) {
  const Gradient colors{{{0, sky.GetColor("_Horizon")},
                         {11, sky.GetColor("_Low")},
                         {27, sky.GetColor("_High")},
                         {60, sky.GetColor("_Zenith")}}};
  const float milkyWay = sky.GetFloat("_MilkyWay");
  std::vector<float> rings{-90, -30, 0, 3, 7, 11, 16, 21, 27, 35, 46, 60, 90};
  std::uint32_t sides = 32;
  // Its light is stored per vertex, so the coarse rings would blur it away. The first two rings
  // stay, and 37 follow from the horizon to the zenith; steps of 2.5 are exact in a float, so the
  // last is 90 and closes the dome.
  if (milkyWay > 0) {
    rings.resize(2);
    for (float elevation = 0; elevation <= 90; elevation += 2.5f) rings.push_back(elevation);
    sides = 120;
  }
  MeshData data{.Name = "sky"};
  for (const float elevation : rings) {
    // A little of the neighbouring heights takes the kinks out of the gradient.
    const Color color = Color::Lerp(colors.Evaluate(elevation - 3), colors.Evaluate(elevation + 3),
                                    elevation <= 0 ? 0 : 0.5f);
    // The last vertex of a ring repeats the direction of the first, which closes the seam exactly.
    for (std::uint32_t side = 0; side <= sides; ++side) {
      const auto here = static_cast<std::uint32_t>(data.Positions.size());
      // The same side one ring lower. With 32 sides a ring has 33 vertices, so vertex 40 lies
      // above vertex 7, and the quad joins 6, 39, 40 and 7. In the first ring the number wraps
      // around and is not used.
      const std::uint32_t below = here - sides - 1;
      const Vector3 direction = Towards(360.f * (side % sides) / sides, elevation);
      const float shine = milkyWay > 0 ? milkyWay * MilkyWay(direction) : 0;
      data.Positions.push_back(direction * Radius);
      data.Colors.push_back(Color::Lerp(color, Color::Rgb(0xb8b0ff), 0.72f * shine).To32());
      if (side == 0 || elevation == rings[0]) continue;
      data.Indices.insert(data.Indices.end(), {below - 1, here - 1, here, below - 1, here, below});
    }
  }
  return data;
}

// A smaller amount keeps the first stars where they are and drops the later ones, as the rolls
// come in a fixed order. One more roll inside a loop would move all stars after it.
MeshData Stars(float amount, float milkyWay) {
  std::minstd_rand dice(11);
  MeshData data{.Name = "stars"};
  for (int star = 0; star < MostStars * amount; ++star) {
    // The height is the sine of the elevation. Rolled evenly, it spreads the stars evenly over the
    // area of the dome, where an even angle would crowd them at the zenith.
    const float heading = Roll(dice, 0, 360), height = Roll(dice, 0.08f, 0.995f);
    // The fifth power makes bright stars rare: a roll of 0.5 gives a rank of 0.03.
    const float rank = std::pow(Roll(dice, 0, 1), 5.f), half = 0.0032f + 0.0055f * rank;
    const Color tint = Color::Lerp(Color::Rgb(0xc4d8ff), Color::Rgb(0xfff0cc), Roll(dice, 0, 1));
    // Stars fade towards the horizon. At the full amount they are clear from a height of 0.3, at
    // half of it from 0.525.
    const float clear = Math::SmoothStep(0.05f, 0.75f - 0.45f * amount, height);
    AddCard(data, Towards(heading, std::asin(height) * Math::ToDegrees), {half, half},
            tint.WithAlpha((0.55f + 0.45f * rank) * clear));
  }
  for (int star = 0; star < MostStars * 5 * milkyWay; ++star) {
    const float heading = Roll(dice, 0, 360), height = std::asin(Roll(dice, 0.1f, 0.995f));
    const Vector3 at = Towards(heading, height * Math::ToDegrees);
    // Keeps a candidate the more often the brighter the band is there: about half of them at 0.5,
    // none below 0.1.
    if (MilkyWay(at) < Roll(dice, 0.1f, 0.9f)) continue;
    AddCard(data, at, {0.003f, 0.003f}, Color::Rgb(0xe8e4ff, Roll(dice, 0.4f, 0.9f)));
  }
  return data;
}

MeshData Clouds(float amount, float heap) {
  std::minstd_rand dice(5);
  MeshData data{.Name = "clouds"};
  for (int cloud = 0; cloud < MostClouds * amount; ++cloud) {
    // Steps of the golden angle spread any number of them evenly.
    const float heading = cloud * 137.5f + Roll(dice, -8, 8);
    // Multiples of 5 modulo 9 pass through all nine heights before one returns: 0, 5, 1, 6 and so
    // on. Neighbouring numbers thus differ in height, from 7 to just under 39 degrees.
    const float elevation = 7 + static_cast<float>(cloud * 5 % 9) * 3.6f + Roll(dice, 0, 3);
    // Flat clouds are wider: at heap 0 the width is scaled by 1.35 and the height is 0.14 of it,
    // at heap 1 by 1 and 0.5.
    const float half = Roll(dice, 0.15f, 0.24f) * (1.35f - 0.35f * heap);
    // Takes one of four quarters of the picture, and mirrors it for every second group of four.
    // Cloud 5 has the quarter at u 0.5 and shows it from 1 back to 0.5.
    Rect uvs{cloud % 2 * 0.5f, cloud / 2 % 2 * 0.5f, 0.5f, 0.5f};
    if (cloud / 4 % 2) uvs = {uvs.MaxX(), uvs.Y, -uvs.Width, uvs.Height};
    AddCard(data, Towards(heading, elevation), {half, half * (0.14f + 0.36f * heap)},
            Color::White(), uvs);
  }
  return data;
}

Look CardLook(ShaderKind kind, std::shared_ptr<Texture> picture) {
  return {
      .Kind = kind, .Blending = Blending::Alpha, .IsClamped = true, .Main = {.Picture = picture}};
}

}  // namespace

void SkyDome::AddTo(Frame& frame, const Material& sky) {
  if (std::exchange(_version, sky.Version()) != sky.Version()) Build(sky);
  for (const Layer& layer : _layers) {
    // In steps of less than a pixel, between which the sky is one picture.
    const float drift = std::floor(layer.Drift * frame.Time / DriftStep) * DriftStep;
    const Quaternion turn = Quaternion::FromEuler({0, drift, 0});
    frame.Draws.push_back({.Mesh = layer.Mesh,
                           .Look = layer.Look,
                           .Range = layer.Mesh->Data().SubMeshes[0],
                           .Place = Matrix4::TRS(frame.From.Eye, turn)});
  }
}

void SkyDome::Build(const Material& sky) {
  _layers.clear();
  AddLayer(Dome(sky), {.Kind = ShaderKind::Unlit});
  AddLayer(Stars(Math::Clamp01(sky.GetFloat("_Stars")), Math::Clamp01(sky.GetFloat("_MilkyWay"))),
           CardLook(ShaderKind::Unlit, BuiltInPictures::Particle(ParticlePicture::Glow)));
  if (const float moon = sky.GetFloat("_Moon"); moon > 0) {
    MeshData card{.Name = "moon"};
    AddCard(card, sky.GetVector("_MoonDirection").Xyz().Normalized(), {0.17f, 0.17f},
            Color::White().WithAlpha(moon));
    AddLayer(std::move(card), CardLook(ShaderKind::Unlit, BuiltInPictures::Moon()));
  }
  Look clouds = CardLook(ShaderKind::Cloud, BuiltInPictures::Clouds());
  clouds.Values.Inner = sky.GetVector("_CloudColor");
  clouds.Values.Outer = sky.GetVector("_CloudShade");
  // A whole turn in the hour after which the time of the frames begins anew.
  AddLayer(Clouds(Math::Clamp01(sky.GetFloat("_Clouds")), sky.GetFloat("_CloudHeight")), clouds,
           0.1f);
}

// An empty mesh, as with no stars, adds no layer and leaves no gap in the queue. Both sides are
// drawn because the dome is seen from within.
void SkyDome::AddLayer(MeshData mesh, Look look, float drift) {
  if (mesh.Indices.empty()) return;
  look.Queue = static_cast<int>(_layers.size());
  look.WritesDepth = false;
  look.IsDoubleSided = true;
  look.IsBackdrop = true;
  _layers.push_back({Mesh::Create(std::move(mesh)), std::make_shared<Look>(look), drift});
}

}  // namespace Zorvan
