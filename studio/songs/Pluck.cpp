#include "studio/songs/Pluck.h"

#include <algorithm>

namespace Zorvan::Studio::Band {

namespace {

// A string that is let go moves in a rectangle as wide as the place of the pick. Noise alone would
// hiss for a whole period, which a bass makes 20 ms.
std::vector<float> MakeBurst(int length, const PluckedString& string, float velocity,
                             NoiseDice& dice) {
  std::vector<float> line(length), shape(length);
  float mean = 0;
  for (int i = 0; i < length; ++i) {
    shape[i] = (i < length * string.Place ? 1 : 0) + 0.12f * dice();
    mean += shape[i] / length;
  }
  for (float& sample : shape) sample -= mean;
  // Twice round, so that the wave has no jump where it closes.
  float dull = 0, duller = 0;
  const float hardness = string.Pick * (0.35f + 0.65f * velocity);
  for (int i = 0; i < 2 * length; ++i) {
    dull += (shape[i % length] - dull) * hardness;
    line[i % length] = duller += (dull - duller) * hardness;
  }
  return line;
}

}  // namespace

void Pluck(Stereo& out, const Tone& tone, const PluckedString& string, NoiseDice& dice) {
  const double seconds = std::min<double>(tone.Seconds + string.Damped * 1.1, string.Ring);
  std::vector<float>& sound = RoomFor(Span(out, tone.At, seconds));
  // The loop's filters hold the wave back as well, so that the line is shorter than a period.
  const float period = Rate / tone.Hertz;
  const int length = static_cast<int>(period - string.Softness - 0.3f);
  const float rest = period - string.Softness - length;
  const float tune = (1 - rest) / (1 + rest);
  std::vector<float> line = MakeBurst(length, string, tone.Velocity, dice);
  const float keep = std::pow(10.f, -3 * period / (string.Ring * Rate));
  const float damped = std::pow(10.f, -3 * period / (string.Damped * Rate));
  const auto held = static_cast<std::size_t>(tone.Seconds * Rate);
  const float level = tone.Velocity / std::sin(Pi * string.Place);
  float last = 0, in = 0, turned = 0;
  // It begins just before the rectangle, where it is quiet.
  int at = length * 9 / 10;
  for (std::size_t i = 0; i < sound.size(); ++i) {
    const float now = line[at];
    const float soft = now + (last - now) * string.Softness;
    last = now;
    turned = tune * (soft - turned) + in;
    in = soft;
    line[at] = turned * (i < held ? keep : damped);
    at = at + 1 == length ? 0 : at + 1;
    sound[i] = now * level;
  }
  const std::size_t rise = std::min<std::size_t>(30, sound.size());
  const std::size_t fall = std::min<std::size_t>(400, sound.size());
  for (std::size_t i = 0; i < rise; ++i) sound[i] *= i / 30.f;
  for (std::size_t i = 0; i < fall; ++i) sound[sound.size() - 1 - i] *= i / 400.f;
  Lay(out, tone, sound);
}

}  // namespace Zorvan::Studio::Band
