#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "engine/math/Vector4.h"

namespace Zorvan {

class Material;
class MaterialProperties;
class RenderTexture;
class Texture;

enum class ShaderKind {
  Scenery,
  Toon,
  Unlit,
  Water,
  Portal,
  Text,
  Cloud,
  Sky,
  Distortion,
  Glitch,
  Wireframe,
  Beam
};
enum class Blending { Opaque, Alpha, Additive };

std::optional<ShaderKind> ShaderKindOf(std::string_view name);

struct TextureSource {
  explicit operator bool() const { return Picture || !Target.expired(); }
  bool IsSameAs(const TextureSource& other) const {
    return Picture == other.Picture && Target.lock() == other.Target.lock();
  }

  std::shared_ptr<Texture> Picture;
  // Weak, because a target holds the frames that it shows, and these may show the target.
  std::weak_ptr<RenderTexture> Target;
};

// The numbers of a look, as the shaders take them.
struct LookValues {
  static constexpr std::string_view Names =
      "Tint UvPlace Motion Emission Inner Outer Fades Bottom Rise HsvRatio HsvShift Suck";

  Vector4 Tint{1, 1, 1, 1};
  Vector4 UvPlace{1, 1, 0, 0};
  Vector4 Motion;                // scrolling in u and v, sway, cut-off
  Vector4 Emission{0, 0, 0, 1};  // linear; w: the share of the lit colour that stays
  Vector4 Inner;  // the two colours of portals, texts, clouds and wires; the scale of a crowd
  Vector4 Outer;
  Vector4 Fades{1, 0, 0, 0};   // base alpha, even dither, dither of the middle, highlight
  Vector4 Bottom{0, 0, 0, 1};  // w: the transition
  Vector4 Rise;                // from the bottom to the top, over its squared length; w: expansion
  Vector4 HsvRatio{1, 1, 1, 1};  // w: ripple scale
  Vector4 HsvShift;              // w: glow
  Vector4 Suck;
};

// Rays of light from the origin towards z, up to half a unit away.
struct BeamShape {
  // In metres, where they begin and where they end.
  float Width = 0, EndWidth = 0;
  // How far a fan of them is spread, from 0 to 1.
  float Band = 0;
  int Lines = 1;
  float Bend = 0;
  // How much light hangs in the air between two of them, and is lost on their way.
  float Haze = 0, Loss = 0;
};

// A material as it was at one moment, with all names looked up. It never changes.
struct Look {
  static std::shared_ptr<const Look> Of(const Material& material, const MaterialProperties* above,
                                        const MaterialProperties& globals);

  float Glow() const { return Values.HsvShift.W; }
  // So that the mesh alone does not tell where its triangles end up.
  bool MovesVertices() const { return Values.Rise.W != 0 || Values.Suck.W != 0 || IsCrowd; }

  ShaderKind Kind = ShaderKind::Scenery;
  Zorvan::Blending Blending = Blending::Opaque;
  int Queue = 0;
  bool WritesDepth = true;
  bool IsCutout = false;
  bool IsDoubleSided = false;
  bool IsDecal = false;
  bool IsClamped = false;
  bool IsCrowd = false;
  bool HasEffects = false;
  // Behind everything, however near its mesh is.
  bool IsBackdrop = false;
  // The main texture lies on the picture, not on the mesh.
  bool IsScreenMapped = false;
  float InkWidth = 0;
  float WireWidth = 0;
  BeamShape Beam;

  TextureSource Main, Night, Shade, Rim, Emission;
  LookValues Values;
};

}  // namespace Zorvan
