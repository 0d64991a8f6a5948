/*
 * Turns a target's frames into pixels. Read first brings the target up to date, along with the
 * targets that its looks show, and then copies the picture out, while Prepare uploads what the
 * frames need and leaves the drawing for later.
 */
#pragma once

#include <atomic>
#include <memory>
#include <span>

#include "engine/render/gl/GlTools.h"

namespace Zorvan {

// Carries out frames, on the thread that has the context.
class GlRenderer {
 public:
  GlRenderer();

  bool IsSoftware() const { return _isSoftware; }
  void Read(const std::shared_ptr<RenderTexture>& target, std::span<Color32> pixels);
  void Prepare(const std::shared_ptr<RenderTexture>& target);
  // For when nobody waits.
  void WorkAhead() { _tools.Copies.StreamAhead(); }

  // Atomic because Gpu reads the counts on its callers' threads while the GPU thread adds to them.
  std::atomic<int> FramesDrawn{0};
  std::atomic<int> ShadowMapsDrawn{0};

 private:
  const GlTarget& Update(const std::shared_ptr<RenderTexture>& target);
  void UpdateShownTargets(const Frame& frame);
  void Draw(const Frame& frame, const GlTarget& into, bool clears, StillLayer* still);
  const GlTarget& ShadowMapOf(const std::shared_ptr<const ShadowCasters>& casters);
  void RelieveDriver();

  bool _isSoftware;
  GlTools _tools;
  std::size_t _deletedBytes = 0;
  // Counts down from 90 while the driver is being relieved, with a round of clears at 60, 30 and
  // 0.
  int _picturesOfRelief = 0;
  std::unique_ptr<GlTarget> _blanks[2];
};

}  // namespace Zorvan
