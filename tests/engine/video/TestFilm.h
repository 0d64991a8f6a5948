#pragma once

#include <cmath>
#include <string>
#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/video/VideoWriter.h"

namespace Zorvan {

// A small film: each picture is one grey, and brighter than the one before.
struct TestFilm {
  static constexpr int Width = 64, Height = 48, Rate = 10;
  static constexpr int GreyOf(std::int64_t frame) { return static_cast<int>(frame % 25 * 10); }

  // With sound it is silent but for a tone in each second's first tenth, and that may last longer.
  static std::string Make(int frames, bool hasSound = false, double secondsLonger = 0) {
    VideoWriter film(Width, Height, Rate, 0.9f);
    for (int frame = 0; frame < frames; ++frame) {
      const auto grey = static_cast<std::uint8_t>(GreyOf(frame));
      film.AddPicture(Texture(Width, Height, {grey, grey, grey, 255}));
    }
    if (hasSound) film.SetSound(Tones(frames / static_cast<double>(Rate) + secondsLonger));
    return film.Finish();
  }

  static std::vector<float> Tones(double seconds) {
    std::vector<float> samples(static_cast<std::size_t>(seconds * 48'000) * 2);
    for (std::size_t i = 0; i < samples.size(); ++i) {
      const std::size_t frame = i / 2;
      if (frame % 48'000 < 4'800) samples[i] = 0.5f * std::sin(0.1f * static_cast<float>(frame));
    }
    return samples;
  }
};

}  // namespace Zorvan
