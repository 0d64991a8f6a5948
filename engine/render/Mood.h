#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "engine/graphics/Color.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class Material;

// Gradient: SkyLight from above and GroundLight from below. Flat: AmbientColor from everywhere.
enum class AmbientMode { Gradient, Flat };

// The light and air of a place at one hour. Vectors of light are linear and may pass 1; colours are
// as they are seen. The defaults show a model in its own colours, without sky or fog.
//   Mood& mood = Environment::CurrentMood();
//   mood = Mood::Dusk();
//   mood.AmbientIntensity = 0.5f;
struct Mood {
  static Mood Day();
  static Mood Dusk();
  static Mood Night();
  static Mood Room();
  // "day", "dusk", "night", "room" or "plain".
  static std::optional<Mood> Named(std::string_view name);

  // A material with the shader "Sky", or none.
  std::shared_ptr<Material> Sky;

  Vector3 ToSun{-0.4f, 0.7f, -0.6f};
  Vector3 SunLight{0.42f, 0.38f, 0.3f};
  Zorvan::AmbientMode AmbientMode = AmbientMode::Gradient;
  Vector3 SkyLight{0.68f, 0.7f, 0.8f};
  Vector3 GroundLight{0.6f, 0.54f, 0.58f};
  Color AmbientColor{0.85f, 0.85f, 0.85f};
  float AmbientIntensity = 1;

  Color FogColor = Color::Rgb(0xc4e2fa);
  float FogStart = 14;
  // Of what lies a metre further, this share is lost.
  float FogDensity = 0;

  // How much shows of the baked lamplight, of the vertices' glow, and of the glow around them.
  float Lamps = 0.3f;
  float Glow = 0.8f;
  float Bloom = 0.3f;
  // Materials show their "_NightMap" in place of the main texture: windows are lit.
  bool IsNight = false;
  // The shadow map covers the casters up to this far from its middle; 0 is no shadows.
  float ShadowReach = 80;
  Vector3 ShadowCenter;
};

}  // namespace Zorvan
