#pragma once

#include <vector>

#include "engine/render/gl/GlTools.h"

namespace Zorvan {

class StillLayer;

// Draws the meshes of one frame.
class SurfacePass {
 public:
  // Uploads what is missing and prepares the vertices; they last until the next pass is made.
  SurfacePass(GlTools& tools, const Frame& frame, StillLayer* still = nullptr);

  void Draw(const GlTarget& target, const GlTarget* shadowMap);
  // The shapes of one of the frame's outlines, in white, into the bound target.
  void DrawSilhouettes(int outline);
  // Into the bound target, without colours.
  void DrawDepths();

 private:
  void AddCalls(const MeshDraw& draw, std::vector<DrawCall>& inks);
  void Begin(const GlTarget* shadowMap);
  void SetBlending(const Look& look);
  void Submit(const DrawCall& call, std::uint64_t variant);
  void SendLights(const Program& program, const MeshDraw& draw, std::size_t count) const;
  std::uint64_t ShapeVariantOf(const DrawCall& call) const;
  std::uint64_t VariantOf(const DrawCall& call, bool hasShadows) const;
  ToonValues ToonValuesOf(const MeshDraw& draw) const;

  GlTools& _tools;
  StillLayer* _still;
  const Frame& _frame;
  std::vector<DrawCall> _calls;
  FrameValues _values;
};

}  // namespace Zorvan
