#pragma once

#include <array>

namespace Zorvan {

enum class Vowel { A, I, U, E, O };

// A made voice: a buzz that rings in a mouth. Sample by sample, so that it can sing and glide.
class VowelVoice {
 public:
  // The three lowest resonances, in hertz.
  using Formants = std::array<float, 3>;
  // `smallness` is 1 for a man's mouth, about 1.2 for a woman's.
  static Formants FormantsOf(Vowel vowel, float smallness = 1);

  explicit VowelVoice(int rate) : _rate(static_cast<float>(rate)) {}

  float Next(float pitch, const Formants& formants);

 private:
  float _rate;
  float _phase = 0;
  float _lastFlow = 0;
  std::array<std::array<float, 2>, 4> _rings{};
};

}  // namespace Zorvan
