#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/render/gl/GlTarget.h"

namespace Zorvan {

struct DrawCall;
struct Frame;
struct FrameValues;

// What stands still before a camera that stands still, drawn once and copied into each picture: in
// software that saves most of the work for somebody who only looks on. One for each target.
class StillLayer {
 public:
  // The frame whose calls come next.
  void Begin(std::shared_ptr<const Frame> frame) { _frame = std::move(frame); }
  // Takes away the calls that the layer holds. If it has to be drawn anew they come first instead,
  // marked as still, and the layer wants to be taken from the picture after them.
  void Arrange(const FrameValues& values, std::vector<DrawCall>& calls);
  bool IsWanted() const { return _isWanted; }
  void TakeFrom(const GlTarget& picture);
  // Into a picture that is to be drawn; false if that begins empty.
  bool CopyInto(const GlTarget& picture) const;

 private:
  using Keys = std::vector<std::uint64_t>;

  // All that the calls have in common: the view and the light.
  std::uint64_t _setting = 0;
  // Of the last picture's calls, and of those that the layer holds; sorted.
  Keys _former, _held;
  std::shared_ptr<const Frame> _frame;
  // Keeps what the held keys are made of, so that no address is used again.
  std::shared_ptr<const Frame> _heldFrame;
  std::unique_ptr<GlTarget> _layer;
  bool _isWanted = false;
  int _picturesWithMore = 0;
};

}  // namespace Zorvan
