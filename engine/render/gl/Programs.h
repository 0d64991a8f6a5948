#pragma once

#include <GLES3/gl3.h>

#include <cstdint>
#include <string_view>
#include <unordered_map>

#include "engine/math/Vector4.h"

namespace Zorvan {

enum VertexInput : GLuint {
  PositionInput,
  NormalInput,
  UvInput,
  TintInput,
  BakedInput,
  TraitsInput,
  PlaceInput,  // four columns, for each instance
  BodyInput = PlaceInput + 4
};

// Textures are made and filled in the last one, which nothing draws with: what is bound to the
// others stays.
enum TextureUnit { MainUnit, SecondUnit, RimUnit, EmissionUnit, ShadowUnit, WorkUnit };

// The switches of the shaders, in the order of their names in Programs.cpp.
namespace Variant {
enum : std::uint64_t {
  Scenery = 1 << 0,
  Toon = 1 << 1,
  Unlit = 1 << 2,
  Water = 1 << 3,
  Portal = 1 << 4,
  Text = 1 << 5,
  Cloud = 1 << 6,
  Ink = 1 << 7,
  Silhouette = 1 << 8,
  MainMap = 1 << 9,
  ShadeMaps = 1 << 10,
  EmissionMap = 1 << 11,
  Cutout = 1 << 12,
  Blended = 1 << 13,
  Additive = 1 << 14,
  Decal = 1 << 15,
  Shadows = 1 << 16,
  Effects = 1 << 17,
  Sway = 1 << 18,
  Instanced = 1 << 19,
  Crowd = 1 << 20,
  Backdrop = 1 << 21,
  ScreenMapped = 1 << 22,

  FullScreen = 1 << 23,
  Bright = 1 << 24,
  Blur = 1 << 25,
  Fxaa = 1 << 26,
  Bloom = 1 << 27,
  Edge = 1 << 28,
  Distortion = 1 << 29,
  Glitch = 1 << 30,
  DepthMap = 1ull << 31,

  Lamps = 1ull << 32,
  // Times the number of live lights that are worked out by the pixel.
  Light = 1ull << 33
};
}  // namespace Variant

// The shaders know each of these vectors by its name, and those of LookValues.
struct FrameValues {
  static constexpr std::string_view Names =
      "Clip0 Clip1 Clip2 Clip3 View0 View1 View2 Map0 Map1 Map2 ToSun SunLight SkyLight "
      "GroundLight "
      "Fog Eye Picture SkyColor Shown";

  Vector4 Clip[4];  // rows, from the world
  Vector4 View[3];
  Vector4 Map[3];       // into the shadow map
  Vector4 ToSun;        // w: the width of the map's texel
  Vector4 SunLight;     // w: the share of lamplight
  Vector4 SkyLight;     // w: the share of glow
  Vector4 GroundLight;  // w: the time
  Vector4 Fog;          // w: where it starts
  Vector4 Eye;          // w: the fog's density
  Vector4 Picture;      // one pixel; where bright light begins to roll off; 1 if alpha is cover
  Vector4 SkyColor;     // w: how near leaves fade
  Vector4 Shown;        // whom nothing slim hides: pixel, depth, and 1 over half their height
};

struct DrawValues {
  static constexpr std::string_view Names = "Place0 Place1 Place2 Turn0 Turn1 Turn2 Probe";

  Vector4 Place[3];  // rows
  Vector4 Turn[3];   // of the normals; w of the first: 1 if the probe counts, not the vertices
  Vector4 Probe;
};

// For a toon surface: the colour of the light, out of the sun and in it.
struct ToonValues {
  static constexpr std::string_view Names = "InShade InSun";

  Vector4 InShade, InSun;
};

struct PassValues {
  static constexpr std::string_view Names = "Step Amount";

  Vector4 Step;  // in texture coordinates; z: the time; w: the least alpha
  Vector4 Amount;
};

struct Program {
  template <class Values>
  static void Send(GLint place, const Values& values) {
    glUniform4fv(place, sizeof values / sizeof(Vector4), reinterpret_cast<const float*>(&values));
  }

  GLuint Name = 0;
  GLint Frame = -1, Look = -1, Draw = -1, Toon = -1;
  GLint Lights = -1, Lamps = -1, LampCount = -1, Pass = -1;
  // What it was last given, within which pass.
  std::uint64_t SentPass = 0;
  const void* SentLook = nullptr;
};

// Every variant of the shaders, compiled when it is first used.
class Programs {
 public:
  Program& Use(std::uint64_t variant);

 private:
  std::unordered_map<std::uint64_t, Program> _programs;
  GLuint _inUse = 0;
};

}  // namespace Zorvan
