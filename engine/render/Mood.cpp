/*
 * Builds the ready-made moods and finds them by name. Each preset names only the fields in which
 * it departs from the defaults in Mood, so a change of those defaults also reaches the presets
 * that leave them out. The skies are made by MakeSky, anew at each call, so changing the sky of
 * one mood leaves other moods as they are.
 */
#include "engine/render/Mood.h"

#include "engine/render/Material.h"

namespace Zorvan {

namespace {

// The presets fill this by place, not by name: a new or moved field shifts the numbers in their
// lists.
struct SkyLook {
  std::uint32_t Zenith, High, Low, Horizon;
  Color CloudColor, CloudShade;
  float Clouds, CloudHeight, Stars, Moon;
};

std::shared_ptr<Material> MakeSky(const char* name, const SkyLook& look) {
  const auto sky = Material::Create("Sky", name);
  sky->SetColor("_Zenith", Color::Rgb(look.Zenith));
  sky->SetColor("_High", Color::Rgb(look.High));
  sky->SetColor("_Low", Color::Rgb(look.Low));
  sky->SetColor("_Horizon", Color::Rgb(look.Horizon));
  sky->SetColor("_CloudColor", look.CloudColor);
  sky->SetColor("_CloudShade", look.CloudShade);
  sky->SetFloat("_Clouds", look.Clouds);
  sky->SetFloat("_CloudHeight", look.CloudHeight);
  sky->SetFloat("_Stars", look.Stars);
  sky->SetFloat("_Moon", look.Moon);
  sky->SetVector("_MoonDirection", {0.2f, 0.4f, 0.9f, 0});
  return sky;
}

}  // namespace

Mood Mood::Day() {
  // ToSun is not exactly of length 1 in these presets: about 1.03 here, about 0.94 in Room.
  return {
      .Sky = MakeSky("day", {0x2f7fe4, 0x58b0f6, 0xa8defc, 0xe8f6fc, Color::Rgb(0xffffff, 0.97f),
                             Color::Rgb(0xc4dcf8, 0.92f), 0.75f, 1, 0, 0}),
      .ToSun = {-0.36f, 0.74f, -0.62f},
      .SunLight = {0.66f, 0.52f, 0.27f},
      .SkyLight = {0.52f, 0.59f, 0.84f},
      .GroundLight = {0.7f, 0.58f, 0.56f},
      .FogColor = Color::Rgb(0xc4e2fa),
      .FogDensity = 0.0052f,
      .Lamps = 0.12f,
      .Glow = 0.55f,
      .Bloom = 0.1f};
}

// Counts as night, so materials show their "_NightMap", though the sun still gives more light than
// in Night.
Mood Mood::Dusk() {
  return {
      .Sky = MakeSky("dusk", {0x322c88, 0x8a5cc4, 0xf090b0, 0xffcfa0, Color::Rgb(0xc888cc, 0.7f),
                              Color::Rgb(0xffc0b0, 0.75f), 0.7f, 0.15f, 0.35f, 0}),
      .ToSun = {-0.8f, 0.3f, 0.45f},
      .SunLight = {0.5f, 0.2f, 0.14f},
      .SkyLight = {0.16f, 0.14f, 0.38f},
      .GroundLight = {0.14f, 0.09f, 0.2f},
      .FogColor = Color::Rgb(0xb47cc0),
      .FogDensity = 0.0052f,
      .Lamps = 0.9f,
      .Glow = 1,
      .Bloom = 0.8f,
      .IsNight = true};
}

Mood Mood::Night() {
  return {
      .Sky = MakeSky("night", {0x0c1038, 0x1c2260, 0x36388a, 0x6454a4, Color::Rgb(0x6c6cb4, 0.5f),
                               Color::Rgb(0x3a3a84, 0.55f), 0.4f, 0.35f, 1, 1}),
      .ToSun = {0.2f, 0.62f, 0.76f},
      .SunLight = {0.07f, 0.09f, 0.17f},
      .SkyLight = {0.09f, 0.095f, 0.29f},
      .GroundLight = {0.07f, 0.055f, 0.14f},
      .FogColor = Color::Rgb(0x38388a),
      .FogDensity = 0.0052f,
      .Lamps = 1,
      .Glow = 1,
      .Bloom = 0.9f,
      .IsNight = true};
}

Mood Mood::Room() {
  // Makes a whole dusk mood and keeps just its sky. IsNight stays false, so main textures remain,
  // and the shadow map covers 12 instead of 80.
  return {.Sky = Dusk().Sky,
          .ToSun = {0.3f, 0.4f, 0.8f},
          .SunLight = {1.2f, 0.62f, 0.3f},
          .SkyLight = {0.42f, 0.37f, 0.48f},
          .GroundLight = {0.42f, 0.32f, 0.33f},
          .FogColor = Color::Rgb(0xf0a8c0),
          .FogDensity = 0.0052f,
          .Lamps = 1.05f,
          .Glow = 1,
          .Bloom = 0.5f,
          .ShadowReach = 12};
}

std::optional<Mood> Mood::Named(std::string_view name) {
  if (name == "day") return Day();
  if (name == "dusk") return Dusk();
  if (name == "night") return Night();
  if (name == "room") return Room();
  // The defaults: no sky and no fog. An unknown name gives nullopt instead, so the caller can tell
  // the two apart. Names must match exactly, in lower case.
  if (name == "plain") return Mood();
  return std::nullopt;
}

}  // namespace Zorvan
