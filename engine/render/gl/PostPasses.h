#pragma once

#include <memory>
#include <vector>

#include "engine/render/gl/GlTools.h"

namespace Zorvan {

class SurfacePass;

// All that is done to a frame's picture as a whole: outlines, effects, bloom and anti-aliasing.
class PostPasses {
 public:
  // Of the target only these areas are drawn anew.
  PostPasses(GlTools& tools, const Frame& frame, std::shared_ptr<GlTarget> scene,
             std::vector<Rect> areas);

  void DrawOutlines(SurfacePass& surfaces);
  void Finish(const GlTarget& into);

 private:
  void Run(std::uint64_t variant, const GlTarget& from, const GlTarget& into, PassValues values);
  void RunEffect(const Look& look, const GlTarget& into);
  void RunLast(const GlTarget& into);
  std::shared_ptr<GlTarget> Glow();
  std::shared_ptr<GlTarget> NewPicture();

  GlTools& _tools;
  const Frame& _frame;
  std::shared_ptr<GlTarget> _scene;
  // The picture so far.
  std::shared_ptr<GlTarget> _picture;
  const GlTarget* _final = nullptr;
  std::vector<Rect> _areas;
};

}  // namespace Zorvan
