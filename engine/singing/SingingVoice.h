#pragma once

#include <cstdint>

namespace Zorvan {

// All that tells one singer from another.
struct SingingVoice {
  float Mouth = 1;       // its resonances over a man's: 1.16 for a woman, 1.3 for a child
  float Open = 0.6f;     // the part of each cycle that the folds are open: more is softer
  float Edge = 3000;     // hertz above which the folds' sound falls faster: more is brighter
  float Air = 0.03f;     // breath in the vowels
  float Sparkle = 0.1f;  // what is left above 5 kHz
  float Ring = 0.5f;     // from 0 to 1, how far the singer's formant is gathered
  float Break = 71;      // the pitch around which the chest gives way to the head
  float VibratoRate = 5.7f, VibratoCents = 45, VibratoDelay = 0.3f;
  float Scoop = 90;                        // cents from below into the first note of a phrase
  float Slide = 0.09f;                     // seconds from note to note
  float Jitter = 0.003f, Shimmer = 0.02f;  // from cycle to cycle
  std::uint32_t Seed = 1;

  static const SingingVoice Low, High, Soft, Bright, Child;
};

inline constexpr SingingVoice SingingVoice::Low{.Edge = 2600,
                                                .Sparkle = 0.2f,
                                                .Ring = 0.6f,
                                                .Break = 65,
                                                .VibratoRate = 5.5f,
                                                .VibratoCents = 50,
                                                .Seed = 11};
inline constexpr SingingVoice SingingVoice::High{.Mouth = 1.16f,
                                                 .Edge = 2800,
                                                 .Air = 0.035f,
                                                 .Ring = 0.4f,
                                                 .Break = 74,
                                                 .VibratoRate = 6,
                                                 .VibratoCents = 55,
                                                 .Seed = 12};
inline constexpr SingingVoice SingingVoice::Soft{.Mouth = 1.14f,
                                                 .Open = 0.72f,
                                                 .Edge = 1700,
                                                 .Air = 0.16f,
                                                 .Ring = 0.2f,
                                                 .VibratoCents = 30,
                                                 .VibratoDelay = 0.45f,
                                                 .Scoop = 140,
                                                 .Seed = 13};
inline constexpr SingingVoice SingingVoice::Bright{.Mouth = 1.08f,
                                                   .Open = 0.5f,
                                                   .Edge = 5000,
                                                   .Air = 0.015f,
                                                   .VibratoRate = 5.9f,
                                                   .VibratoCents = 35,
                                                   .VibratoDelay = 0.4f,
                                                   .Scoop = 60,
                                                   .Seed = 14};
inline constexpr SingingVoice SingingVoice::Child{.Mouth = 1.28f,
                                                  .Open = 0.66f,
                                                  .Edge = 2500,
                                                  .Air = 0.08f,
                                                  .Ring = 0,
                                                  .Break = 90,
                                                  .VibratoCents = 12,
                                                  .VibratoDelay = 0.6f,
                                                  .Jitter = 0.005f,
                                                  .Seed = 15};

}  // namespace Zorvan
