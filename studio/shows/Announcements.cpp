// What the hall says to its guests, after a chime.
#include <cmath>
#include <stdexcept>

#include "city/speech/Synthesizer.h"
#include "engine/audio/AudioClip.h"
#include "studio/frame/Work.h"
#include "studio/sounds/Instruments.h"

namespace Zorvan::Studio {
namespace {

struct Announcement {
  const char* Name;
  std::vector<const char*> Chime;
  // Spelled by sound for the synthesizer: particles stand as わ and え, and long vowels as ー, as in
  // ほーるえ. Usual spelling could be read wrongly.
  const char* Japanese;
  const char* English;
};

const Announcement Announcements[] = {
    {"announce_before",
     {"C5", "E5", "G5", "C6"},
     "ほんじつわ、あかり ほーるえ よーこそ。まもなく、ショーが はじまります。ステージの まえで "
     "おまちください。",
     "Welcome to the Lantern Hall. The show is about to begin. Please gather in front of the "
     "stage."},
    {"announce_after",
     {"C6", "G5", "E5", "C5"},
     "きょーの ショーわ、これで おわりです。たくさんの あかりを、ありがとー ございました。",
     "That was our show for today. Thank you for all your lights, and good night."}};

// Copies the samples out of the clip into the returned closure, so the sound can be played after
// the clip is gone. A null clip stops the work with an exception instead of leaving a silent
// announcement.
Sound Spoken(const char* text) {
  constexpr double patience = 30;
  const std::shared_ptr<AudioClip> voice = ReadAloud(text, {"woman", 4}, patience);
  if (!voice) throw std::runtime_error("nobody reads aloud: is espeak-ng installed?");
  std::vector<float> samples(static_cast<std::size_t>(voice->Frames()) * voice->Channels());
  voice->Read(samples);
  return {static_cast<float>(voice->Seconds()),
          [samples, rate = voice->Rate(), channels = voice->Channels()](float seconds) {
            // Blends two neighbouring frames of the first channel. In stereo, frame 10.25 gives
            // first = 20, and a quarter of the way from samples[20] to samples[22].
            const float frame = seconds * rate;
            const auto first = static_cast<std::size_t>(frame) * channels;
            // The neighbour must exist too, so the last frame already counts as silence, as does
            // all time after it.
            if (first + channels >= samples.size()) return 0.f;
            return std::lerp(samples[first], samples[first + channels], frame - std::floor(frame));
          }};
}

const Commission announcements("shows/announcements", [](Work& work) {
  constexpr float chime = 2.2f, pause = .8f;
  for (const Announcement& one : Announcements) {
    const Sound japanese = Spoken(one.Japanese), english = Spoken(one.English);
    // With 6 s of Japanese and 5 s of English this is 2.2 + 6 + .8 + 5 + 1.5 = 15.5 s. The last
    // 1.5 s leave the echo room to fade.
    Track track = Track::Once(chime + japanese.Seconds + pause + english.Seconds + 1.5f);
    for (std::size_t i = 0; i < one.Chime.size(); ++i) {
      // Four notes start at 0, .32, .64 and .96 s, well before the voice comes in at 2.2 s.
      track.Add(i * .32f, Bell(Hertz(one.Chime[i]), 1.2f), .5f);
    }
    track.Add(chime, japanese).Add(chime + japanese.Seconds + pause, english);
    track.Echo(.3f, .6f).Write(work, std::string("LanternNight/show/") + one.Name + ".wav", .7f);
  }
});

}  // namespace
}  // namespace Zorvan::Studio
