#pragma once

#include <bitset>
#include <cstdint>
#include <memory>
#include <span>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "engine/graphics/Rect.h"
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
  // Finds out where the picture differs from the last one, once the calls' places in it are known.
  void FindChanges(std::span<const DrawCall> calls);
  // In pixels.
  std::vector<Rect> Changes(const GlTarget& picture) const;

 private:
  static constexpr int Columns = 22, Rows = 40;
  using Tiles = std::bitset<Columns * Rows>;
  // For how many pictures each call has come just so.
  using Ages = std::unordered_map<std::uint64_t, int>;

  // All that the calls have in common: the view and the light.
  std::uint64_t _setting = 0;
  Ages _ages;
  // By their keys, the calls in the layer.
  std::unordered_set<std::uint64_t> _held;
  // Something that had stood still is gone.
  bool _hasLost = false;
  std::shared_ptr<const Frame> _frame;
  // Keeps what the held keys are made of, so that no address is used again.
  std::shared_ptr<const Frame> _heldFrame;
  std::unique_ptr<GlTarget> _layer;
  bool _isWanted = false;
  // Where something moved in the last picture, and where the next one differs from it.
  Tiles _moving, _changed;
  int _picturesToRenewal = 0;
};

}  // namespace Zorvan
