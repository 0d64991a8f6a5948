#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "engine/render/Mesh.h"
#include "engine/render/Mood.h"
#include "engine/render/Outline.h"
#include "engine/render/RenderFeature.h"
#include "engine/render/frame/Look.h"
#include "engine/render/frame/Viewpoint.h"

namespace Zorvan {

struct MeshInstance {
  Matrix4 Place;
  float Height = 1;
  float Phase = 0;
};

// Where a draw's bones and blend shapes lie in the lists of its frame.
struct PoseRange {
  // One for each of the mesh's used bones.
  std::uint32_t FirstBone = 0;
  std::uint32_t BoneCount = 0;
  std::uint32_t FirstWeight = 0;
  std::uint32_t WeightCount = 0;
};

struct MeshDraw {
  static constexpr int MostLights = 8;

  std::shared_ptr<const Zorvan::Mesh> Mesh;
  std::shared_ptr<const Zorvan::Look> Look;
  SubMesh Range;
  Matrix4 Place;
  PoseRange Pose;
  std::shared_ptr<const std::vector<MeshInstance>> Instances;

  Vector3 Center;
  BakedLight Probe;
  int LightCount = 0;
  // So many of the lights, the first ones, stand still with it and change softly along it.
  int LampCount = 0;
  std::array<std::uint16_t, MostLights> Lights{};
  // For its place and all of the frame's lamps that reach it, in view or not.
  std::uint64_t LampKey = 0;
  bool HasInk = false;
  // Its place among the frame's outlines.
  int Outline = -1;

  int SortingOrder = 0;
  float Distance = 0;

  std::size_t TriangleCount() const;
};

struct FrameLight {
  // How much of it reaches a point, whichever way that faces.
  float StrengthAt(Vector3 point) const;

  Vector4 Place;  // w: 1 over the range; 0 for a directional light
  Vector4 Tint;   // linear
  Vector4 Aim;    // w: the cosine of half its cone
};

struct FrameOutline {
  Color Tint;
  float Width = 0;
  OutlineMode Mode = OutlineMode::Visible;
  Bounds Around;
};

struct FrameEffect {
  std::shared_ptr<const Zorvan::Look> Look;
  RenderPassEvent Event = RenderPassEvent::AfterRendering;
};

// What stands still in the sun. Frames share one for as long as it holds, and its map with it.
struct ShadowCasters {
  std::vector<MeshDraw> Draws;
  Matrix4 ToClip;
  int MapSize = 0;
  // The width of one of the map's texels in the world.
  float Texel = 0;
};

// All that one camera saw at one moment. It refers to nothing of the scene, so it can be drawn at
// any later time, or never.
struct Frame {
  // The current app's time, as shaders count it.
  static float TimeNow();
  std::size_t TriangleCount() const;

  Viewpoint From;
  // The camera, only to tell its frames from those of others.
  const void* Source = nullptr;
  Color Background;
  // It does not clear, but lies over the frames before it.
  bool IsOverlay = false;
  float Time = 0;
  // Pixels of this picture for a pixel of an ink line's width.
  float InkScale = 1;

  // Without its sky, which is among the draws.
  Zorvan::Mood Mood;
  Color SkyColor;
  std::shared_ptr<const ShadowCasters> Shadows;
  std::vector<FrameLight> Lights;
  // Those that stand still, also out of view; no spots.
  std::vector<FrameLight> Lamps;

  std::vector<MeshDraw> Draws;
  // Places in Draws, in the order of drawing.
  std::vector<std::uint32_t> Order;
  std::vector<Matrix4> Bones;
  std::vector<float> BlendWeights;
  std::vector<std::shared_ptr<RenderTexture>> Reflections;
  std::vector<FrameOutline> Outlines;

  std::vector<FrameEffect> Effects;
  float Bloom = 0;
  // What is slim fades where it is nearer before the lens than this, and before whoever is shown.
  float ClearMetres = 0;
  std::optional<Bounds> Shown;
  bool HasFxaa = false;
  bool HasHdr = true;
  bool HasDepthTexture = false;
};

}  // namespace Zorvan
