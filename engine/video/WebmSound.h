#pragma once

#include <memory>
#include <vector>

#include "engine/audio/SoundReader.h"

namespace Zorvan {

struct WebmFile;

// The sound of a film, from its beginning on.
class WebmSound final : public ISoundReader {
 public:
  // Decodes one packet after the other.
  class Decoder;

  // Throws std::runtime_error when the file doesn't say what it needs to know.
  explicit WebmSound(std::shared_ptr<const WebmFile> film);
  ~WebmSound() override;

  SoundFormat Format() const override;
  void Read(std::span<float> samples, std::int64_t frame) override;

 private:
  void GoTo(std::int64_t frame);

  const std::shared_ptr<const WebmFile> _film;
  std::unique_ptr<Decoder> _decoder;
  // Where each packet begins and the last one ends, in decoded frames.
  std::vector<std::int64_t> _starts;
  // From a frame of the film to a decoded one.
  std::int64_t _shift = 0;

  std::size_t _next = 0;
  // The last packet, and where it begins.
  std::vector<float> _decoded;
  std::int64_t _at = 0;
};

}  // namespace Zorvan
