#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "city/speech/Pronunciation.h"

struct ps_decoder_s;

namespace Zorvan {

// Tells which of some sentences was said. One thread at a time.
class SentenceDecoder {
 public:
  static constexpr int Rate = 16'000;

  // Throws std::runtime_error where the recogniser's model is missing.
  SentenceDecoder();
  ~SentenceDecoder();
  SentenceDecoder(const SentenceDecoder&) = delete;

  // Its index; -1 for anything else. A sentence without words is never said. The sound is mono.
  int Find(std::span<const std::int16_t> sound, const std::vector<std::vector<WordSounds>>& known);

 private:
  void SetKnown(const std::vector<std::vector<WordSounds>>& known);

  ps_decoder_s* _decoder;
};

}  // namespace Zorvan
