#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

#include "engine/audio/SoundReader.h"

namespace Zorvan {

// A sound that is decoded while it plays: the next piece on another thread, and on the spot what
// somebody jumps to. Short sounds stay decoded, of long ones only what was heard last.
class SoundPieces : public std::enable_shared_from_this<SoundPieces> {
 public:
  explicit SoundPieces(std::unique_ptr<ISoundReader> reader);

  // So many of a sound's frames stay decoded at most.
  static std::int64_t MostKept(std::int64_t frames);

  // From any thread, and only what lies within the sound.
  void Read(std::span<float> samples, std::int64_t frame);

 private:
  struct Piece {
    std::int64_t Index = 0;
    std::shared_ptr<const std::vector<float>> Samples;
  };
  using Samples = std::shared_ptr<const std::vector<float>>;

  Samples Find(std::int64_t index);
  Samples Decode(std::int64_t index);
  void DecodeAhead(std::int64_t index);

  const SoundFormat _format;
  const std::int64_t _count;

  // Held while decoding; taken before the other one.
  std::mutex _decoding;
  std::unique_ptr<ISoundReader> _reader;

  std::mutex _mutex;
  // The one that was used last comes first.
  std::deque<Piece> _pieces;
  std::int64_t _ahead = -1;
};

}  // namespace Zorvan
