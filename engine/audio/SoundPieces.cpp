/*
 * Cuts a sound into pieces of 8192 frames and serves reads from a list of decoded ones. Read asks
 * Find, then Decode on the caller's own thread, and after each piece has the following one posted
 * to a worker. `_decoding` guards the reader and `_mutex` the list, so a finished piece can be
 * found while another is still being decoded.
 */
#include "engine/audio/SoundPieces.h"

#include <algorithm>

#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

// A sixth of a second: decoded in a millisecond or two, which the sound thread can spare.
constexpr std::int64_t PieceFrames = 8192;
// Ten seconds; and enough of a long sound for some who play it at once.
constexpr std::int64_t MostKeptWhole = 60;
constexpr std::int64_t MostOfLong = 12;

}  // namespace

SoundPieces::SoundPieces(std::unique_ptr<ISoundReader> reader)
    : _format(reader->Format()),
      _count((_format.Frames + PieceFrames - 1) / PieceFrames),
      _reader(std::move(reader)) {}

// The same border as in Decode: more than 60 pieces, or 491520 frames, and only 12 pieces remain,
// which is 98304 frames.
std::int64_t SoundPieces::MostKept(std::int64_t frames) {
  return frames > MostKeptWhole * PieceFrames ? MostOfLong * PieceFrames : frames;
}

void SoundPieces::Read(std::span<float> samples, std::int64_t frame) {
  while (!samples.empty()) {
    const std::int64_t index = frame / PieceFrames;
    Samples piece = Find(index);
    if (!piece) piece = Decode(index);
    // Only the first piece is entered in its middle: frame 10000 in stereo is in piece 1, at
    // (10000 - 8192) * 2 = 3616.
    const std::size_t start = (frame - index * PieceFrames) * _format.Channels;
    const std::size_t count = std::min(samples.size(), piece->size() - start);
    std::copy_n(piece->begin() + static_cast<std::ptrdiff_t>(start), count, samples.begin());
    samples = samples.subspan(count);
    frame += static_cast<std::int64_t>(count) / _format.Channels;
    // Many go round and round.
    DecodeAhead((index + 1) % _count);
  }
}

SoundPieces::Samples SoundPieces::Find(std::int64_t index) {
  const std::lock_guard lock(_mutex);
  const auto found = std::ranges::find(_pieces, index, &Piece::Index);
  if (found == _pieces.end()) return nullptr;
  // Brings the piece to the front and keeps the others in order, so that the back is the one
  // unused for longest.
  std::rotate(_pieces.begin(), found, found + 1);
  return _pieces.front().Samples;
}

SoundPieces::Samples SoundPieces::Decode(std::int64_t index) {
  const std::lock_guard decoding(_decoding);
  // Another thread may just have done it.
  if (Samples found = Find(index)) return found;
  const std::int64_t start = index * PieceFrames;
  const std::int64_t frames = std::min(PieceFrames, _format.Frames - start);
  const auto samples = std::make_shared<std::vector<float>>(frames * _format.Channels);
  _reader->Read(*samples, start);

  const std::lock_guard lock(_mutex);
  _pieces.push_front({index, samples});
  // A long sound drops its last piece here. A short one never drops any, so once all are there
  // Find always succeeds and the reader can go.
  if (_count > MostKeptWhole) {
    if (std::ssize(_pieces) > MostOfLong) _pieces.pop_back();
  } else if (std::ssize(_pieces) == _count) {
    _reader.reset();
  }
  return samples;
}

void SoundPieces::DecodeAhead(std::int64_t index) {
  {
    const std::lock_guard lock(_mutex);
    // Small reads ask for the same next piece again and again; `_ahead` keeps them from posting it
    // each time until it is done.
    if (_ahead == index || std::ranges::count(_pieces, index, &Piece::Index) > 0) return;
    _ahead = index;
  }
  // Held weakly, so that a waiting job doesn't keep alive a sound that nobody uses.
  PostToWorker([self = weak_from_this(), index] {
    if (const auto pieces = self.lock()) pieces->Decode(index);
  });
}

}  // namespace Zorvan
