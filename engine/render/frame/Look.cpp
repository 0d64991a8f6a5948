/*
 * Turns a material, the overrides above it and the app's globals into one Look, a finished
 * description that a draw can share. Look::Of runs a chain of readers over the same Look, and each
 * may build on or replace what earlier ones left there: kind and blending come first, then
 * textures, emission and effects, then what only one kind of shader needs, and fading last. Values
 * for the shader are packed into four-part vectors, so a spare W often carries something unrelated
 * to X, Y and Z.
 */
#include "engine/render/frame/Look.h"

#include <algorithm>

#include "engine/graphics/Texture.h"
#include "engine/math/Math.h"
#include "engine/render/Material.h"

namespace Zorvan {

namespace {

// Scales "_Expansion" on its way into Rise.W: a property of 5 arrives as 0.5.
constexpr float ExpansionUnit = 0.1f;

// The properties of renderer, material and app, of which the first that has a name counts.
class Layered {
 public:
  // Keeps only a pointer and references, so the three sources must outlive it. The pointer may be
  // null, for a renderer without properties of its own.
  Layered(const MaterialProperties* above, const Material& material,
          const MaterialProperties& globals)
      : _above(above), _material(material), _globals(globals) {}

  bool Has(std::string_view name) const { return With(name).HasProperty(name); }
  float Float(std::string_view name) const { return With(name).GetFloat(name); }
  Vector4 Vector(std::string_view name) const { return With(name).GetVector(name); }
  // Target is filled only when the property holds a RenderTexture; for an ordinary texture it
  // stays empty.
  TextureSource Source(std::string_view name) const {
    const auto* target = std::get_if<std::shared_ptr<RenderTexture>>(With(name).Find(name));
    return {With(name).GetTexture(name), target ? *target : nullptr};
  }

 private:
  // Each name is looked up by itself, so a renderer can override one property and leave the rest
  // to the material. A name that nobody has also ends at the globals, whose getters then give the
  // answer.
  const MaterialProperties& With(std::string_view name) const {
    if (_above && _above->HasProperty(name)) return *_above;
    return _material.HasProperty(name) ? _material : _globals;
  }

  const MaterialProperties* _above;
  const MaterialProperties& _material;
  const MaterialProperties& _globals;
};

void ReadKeywords(Look& look, const Material& material) {
  look.Queue = material.RenderQueue();
  look.IsCutout = material.IsKeywordEnabled(Material::AlphaTest);
  look.IsDoubleSided = material.IsKeywordEnabled(Material::DoubleSided);
  look.IsDecal = material.IsKeywordEnabled(Material::Decal);
  // Additive wins when both keywords are on. Text and portals blend even without a keyword.
  if (material.IsKeywordEnabled(Material::Additive)) {
    look.Blending = Blending::Additive;
  } else if (material.IsKeywordEnabled(Material::AlphaBlend) || look.Kind == ShaderKind::Text ||
             look.Kind == ShaderKind::Portal) {
    look.Blending = Blending::Alpha;
  }
  // Settled before any fading, and ReadFade relies on that: depth writing together with blending
  // marks a solid thing that has begun to fade.
  look.WritesDepth = look.Blending == Blending::Opaque;
}

void ReadTextures(Look& look, const Layered& from) {
  look.Main = from.Source("_MainTex");
  look.Night = from.Source("_NightMap");
  look.IsClamped = from.Float("_Clamp") != 0 || !look.Main.Target.expired();
  const Vector4 place = from.Vector("_MainTex_ST");
  const Vector4 tiling = from.Vector("_Tilling"), offset = from.Vector("_Offset");
  // Scales multiply and offsets add: a "_MainTex_ST" of (2, 2, 0.1, 0) with tiling (3, 1) and
  // offset (0.2, 0) gives (6, 2, 0.3, 0).
  look.Values.UvPlace = {place.X * tiling.X, place.Y * tiling.Y, place.Z + offset.X,
                         place.W + offset.Y};
  const Vector4 scroll = from.Vector("_ScrollDirection") * from.Float("_ScrollSpeed");
  look.Values.Motion = {scroll.X, scroll.Y, from.Float("_Sway"), from.Float("_Cutoff")};
}

void ReadEmission(Look& look, const Layered& from) {
  const TextureSource map = from.Source("_EmissionMap");
  // A map without a colour shows at full strength instead of being multiplied by an absent colour.
  const Vector3 seen =
      map && !from.Has("_EmissionColor") ? Vector3::One() : from.Vector("_EmissionColor").Xyz();
  const float peak = std::max({seen.X, seen.Y, seen.Z});
  // When the map is the main picture itself, Emission stays unset and W tells how much of the peak
  // is left below 1: a peak of 0.25 gives 0.75. Any other case gives 1.
  const bool showsPicture = map && map.IsSameAs(look.Main);
  if (!showsPicture) look.Emission = map;
  // The colour is squared, so 0.5 becomes 0.25. The peak is taken before that, and only what
  // exceeds 1 adds glow: 1.25 gives 0.5, and 1.5 or more gives 1.
  look.Values.Emission =
      Vector4::From(Vector3::Scale(seen, seen), showsPicture ? 1 - Math::Clamp01(peak) : 1);
  look.Values.HsvShift.W = Math::Clamp01(std::max(from.Float("_Glow"), (peak - 1) * 2));
}

void ReadEffects(Look& look, const Layered& from) {
  LookValues& values = look.Values;
  values.Fades = {from.Float("_BaseAlpha"),
                  from.Float("_ClipDither") * (1 - Math::Clamp01(from.Float("_FadeRatio"))),
                  from.Float("_Dithering"), from.Float("_Highlighting")};
  const Vector3 bottom = from.Vector("_BottomPosition").Xyz();
  const Vector3 rise = from.Vector("_TopPosition").Xyz() - bottom;
  values.Bottom = Vector4::From(bottom, from.Float("_Transition"));
  // Divided by the squared length, so that the dot product with an offset from the bottom runs
  // from 0 there to 1 at the top. With a rise of (0, 2, 0) this stores (0, 0.5, 0), and a point 1
  // above the bottom gets 0.5. The floor avoids dividing by zero when both positions coincide.
  values.Rise = Vector4::From(rise / std::max(rise.SqrLength(), 1e-6f),
                              from.Float("_Expansion") * ExpansionUnit);
  // At a "_MapRatio" of 1 the colours are left alone; at 0.75 a ratio of 2 counts as 1.25 and a
  // shift as a quarter of itself.
  const float changed = 1 - Math::Clamp01(from.Float("_MapRatio"));
  const Vector3 ratio = Vector3::Lerp(Vector3::One(), from.Vector("_HsvRatio").Xyz(), changed);
  const Vector3 shift = from.Vector("_HsvShift").Xyz() + Vector3{from.Float("_HueOffset"), 0, 0};
  values.HsvRatio = Vector4::From(ratio, from.Float("_RippleScale"));
  // The whole vector is replaced, so the glow found by ReadEmission has to be put back into W.
  values.HsvShift = Vector4::From(shift * changed, look.Glow());
  values.Suck = Vector4::From(from.Vector("_SuckPoint").Xyz(), from.Float("_SuckStrength"));
}

void ReadToon(Look& look, const Layered& from, bool isDithered) {
  const TextureSource shade = from.Source("_ShadeTexture"), rim = from.Source("_RimTexture");
  // Shade and Rim stay unset while neither differs from the main picture. Once one does, both are
  // filled, with the main picture or plain white standing in for a missing one.
  if ((shade && !shade.IsSameAs(look.Main)) || (rim && !rim.IsSameAs(look.Main))) {
    const TextureSource main = look.Main ? look.Main : TextureSource{.Picture = Texture::White()};
    look.Shade = shade ? shade : main;
    look.Rim = rim ? rim : main;
  }
  if (isDithered) {
    // The tint's transparency moves into the dither: an alpha of 0.3 gives 0.7 here and a tint
    // alpha of 1. This replaces the value from ReadEffects, and such a look gets no ink.
    look.Values.Fades.Y = 1 - std::exchange(look.Values.Tint.W, 1);
  } else if (look.Blending == Blending::Opaque && !look.IsCutout) {
    look.InkWidth = from.Float("_OutlineWidth");
  }
}

// A colour beyond 1 keeps its hue and blooms.
void ReadWires(Look& look, const Layered& from) {
  const auto colorOf = [&](std::string_view name) {
    const Vector4 color = from.Has(name) ? from.Vector(name) : Vector4{1, 1, 1, 1};
    const float peak = std::max({color.X, color.Y, color.Z, 1.f});
    // Takes the larger glow, since this runs once for each of the two colours. A colour of (3,
    // 1.5, 0) is stored as (1, 0.5, 0) with a glow of 1.
    look.Values.HsvShift.W = std::max(look.Glow(), Math::Clamp01((peak - 1) * 2));
    return Vector4::From(color.Xyz() / peak, color.W);
  };
  look.Values.Inner = colorOf("_WireframeColor");
  look.Values.Outer = colorOf("_WireframeColorBotom");
  look.WireWidth = from.Float("_OutlineWidth");
  look.IsDoubleSided = true;
}

// The saturation and value of "_HsvShift" are factors here, and both 1 unless it is set.
Vector4 ShiftedColor(const Vector4& color, const Vector3& shift) {
  // The floor keeps black from dividing by zero below. A grey has no span, so its hue is 0 and its
  // saturation stays 0 whatever the shift.
  const float high = std::max({color.X, color.Y, color.Z, 1e-6f});
  const float span = high - std::min({color.X, color.Y, color.Z});
  const float way = span <= 0         ? 0
                    : high == color.X ? (color.Y - color.Z) / span
                    : high == color.Y ? 2 + (color.Z - color.X) / span
                                      : 4 + (color.X - color.Y) / span;
  const float hue = Math::Repeat(way / 6 + shift.X, 1) * 6;
  const float pure = Math::Clamp01(span / high * shift.Y), value = high * shift.Z;
  Vector4 shifted{0, 0, 0, color.W};
  for (int i = 0; i < 3; ++i) {
    // Red, green and blue read the same hue wheel of six steps at offsets 0, 4 and 2. Pure red
    // shifted by a third has hue 2, which gives parts 0, 1 and 0: pure green.
    const float part = Math::Clamp01(std::abs(Math::Repeat(hue + (i * 4) % 6, 6) - 3) - 1);
    shifted[i] = value * (1 - pure + pure * part);
  }
  return shifted;
}

void ReadBeam(Look& look, const Layered& from) {
  LookValues& values = look.Values;
  const Vector3 shift =
      from.Has("_HsvShift") ? from.Vector("_HsvShift").Xyz() : Vector3{0, 1, 1};
  // Must come before the tint is reset to white, as the beam's own colour is taken from it.
  values.Inner = ShiftedColor(values.Tint, shift);
  values.Outer =
      from.Has("_ColorOuter") ? ShiftedColor(from.Vector("_ColorOuter"), shift) : values.Inner;
  values.Tint = {1, 1, 1, 1};
  // The shift is already worked into both colours, so leaving it here would hand it on a second
  // time. Only the glow remains.
  values.HsvShift = {0, 0, 0, look.Glow()};
  const float width = from.Float("_Width");
  look.Beam = {.Width = width,
               .EndWidth = from.Has("_WidthOuter") ? from.Float("_WidthOuter") : width,
               .Band = Math::Clamp01(from.Float("_BandSize")),
               .Lines = std::clamp(Math::RoundToInt(from.Float("_LineNum")), 1, 64),
               .Bend = from.Float("_Bend") + from.Float("_BendRatio"),
               .Haze = from.Float("_Haze"),
               .Loss = Math::Clamp01(from.Float("_Loss"))};
  look.Blending = Blending::Additive;
  look.WritesDepth = false;
  look.IsDoubleSided = true;
  look.Queue = std::max(look.Queue, Material::TransparentQueue);
}

void ReadOwnValues(Look& look, const Layered& from, const Material& material) {
  LookValues& values = look.Values;
  if (look.Kind == ShaderKind::Toon) {
    // Two shader names share the Toon kind, so the name has to tell them apart, as it does for
    // "Crowd" among scenery.
    ReadToon(look, from, material.Shader() == "DitherNearCamera");
  } else if (look.Kind == ShaderKind::Portal) {
    values.Inner = from.Vector("_ColorInner");
    values.Outer = from.Vector("_ColorOuter");
    // Unless "_Glow" is set somewhere, this fixed glow also replaces the one from emission.
    if (!from.Has("_Glow")) values.HsvShift.W = 0.45f;
  } else if (look.Kind == ShaderKind::Wireframe) {
    ReadWires(look, from);
  } else if (look.Kind == ShaderKind::Beam) {
    ReadBeam(look, from);
  } else if (look.Kind == ShaderKind::Text) {
    values.Inner = from.Vector("_FaceColor");
    values.Outer = from.Vector("_GlowColor");
    look.IsClamped = true;
  } else if (look.Kind == ShaderKind::Distortion || look.Kind == ShaderKind::Glitch) {
    values.Inner = {from.Float("_Strength"), from.Float("_Distortion")};
  } else if (material.Shader() == "Crowd") {
    look.IsCrowd = true;
    values.Inner = from.Vector("_Scale");
  }
}

// A solid thing that fades goes on hiding its own inside.
void ReadFade(Look& look, const Layered& from) {
  const float alpha = from.Float("_Alpha");
  // An opaque thing's tint alpha was not meant as a fade, so it is dropped first: a colour alpha
  // of 0.2 with an "_Alpha" of 0.5 ends at 0.5, not 0.1.
  if (look.Blending == Blending::Opaque && (alpha < 1 || look.Values.Fades.X < 1)) {
    look.Blending = Blending::Alpha;
    look.Values.Tint.W = 1;
    look.InkWidth = 0;
  }
  look.Values.Tint.W *= alpha;
  // True only for what was solid until just now, as everything blended from the start writes no
  // depth. It has to move to the transparent queue, or stay later if it already is.
  if (look.WritesDepth && look.Blending != Blending::Opaque) {
    look.Queue = std::max(look.Queue, Material::TransparentQueue);
  }
}

// Compares the finished values with those that change nothing. Glow alone does not count, since it
// sits in HsvShift.W.
bool NeedsEffects(const LookValues& values) {
  return values.Fades != LookValues().Fades || values.Bottom.W < 1 || values.Rise.W != 0 ||
         values.HsvRatio.Xyz() != Vector3::One() || values.HsvShift.Xyz() != Vector3() ||
         values.Suck.W != 0;
}

}  // namespace

std::optional<ShaderKind> ShaderKindOf(std::string_view name) {
  using enum ShaderKind;
  static constexpr std::pair<std::string_view, ShaderKind> Kinds[] = {
      {"Scenery", Scenery},     {"Crowd", Scenery}, {"Toon", Toon},     {"DitherNearCamera", Toon},
      {"Unlit", Unlit},         {"Water", Water},   {"Portal", Portal}, {"Text", Text},
      {"Wireframe", Wireframe}, {"Sky", Sky},       {"Glitch", Glitch}, {"Distortion", Distortion},
      {"Beam", Beam}};
  for (const auto& [known, kind] : Kinds) {
    if (known == name) return kind;
  }
  return std::nullopt;
}

// The shader's name must be one that ShaderKindOf knows, else value() throws. HasEffects comes
// last because the readers before it still change the values it judges.
std::shared_ptr<const Look> Look::Of(const Material& material, const MaterialProperties* above,
                                     const MaterialProperties& globals) {
  const Layered from(above, material, globals);
  const auto look = std::make_shared<Look>();
  look->Kind = ShaderKindOf(material.Shader()).value();
  look->Values.Tint = from.Vector("_Color");
  ReadKeywords(*look, material);
  ReadTextures(*look, from);
  ReadEmission(*look, from);
  ReadEffects(*look, from);
  ReadOwnValues(*look, from, material);
  ReadFade(*look, from);
  look->HasEffects = NeedsEffects(look->Values);
  return look;
}

}  // namespace Zorvan
