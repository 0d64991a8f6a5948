#include "engine/karaoke/SongPlayerGuide.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioMixer.h"
#include "engine/karaoke/SongPlayer.h"

namespace Zorvan {

namespace {

// Sample by sample: loudness and mouth take 10 ms, the pitch 5.
constexpr float GuideGlide = 1.f / 480, GuidePitchGlide = 1.f / 240;
// About -20 dB, so that it stays below the band.
constexpr float GuideLoudness = 0.5f;
// Repeated notes stay apart.
constexpr double GuideGap = 40;

// Sounds as in "K-AE-T"; a syllable without a vowel is hummed.
Vowel VowelOf(std::string_view phones) {
  const auto found = phones.find_first_of("aiueoAIUEO");
  if (found == std::string_view::npos) return Vowel::U;
  constexpr std::string_view order = "aiueo";
  return static_cast<Vowel>(order.find(static_cast<char>(phones[found] | 0x20)));
}

}  // namespace

SongPlayerGuide::SongPlayerGuide(std::shared_ptr<const SongPlayer> song, const SongSheet& sheet)
    : _song(std::move(song)), _notes(sheet.Notes), _voice(AudioMixer::Rate) {}

void SongPlayerGuide::AddTo(std::span<float> samples) {
  const SongNote* note = _song->IsPlaying() ? NoteAt(_song->Time() * 1000) : nullptr;
  if (note) Aim(*note, _song->Key());
  const float loudness = note ? GuideLoudness : 0;
  if (!note && _loudness < 1e-4f) return;
  for (std::size_t i = 0; i < samples.size(); i += AudioMixer::Channels) {
    _loudness += (loudness - _loudness) * GuideGlide;
    _pitch += (_aimedPitch - _pitch) * GuidePitchGlide;
    for (std::size_t j = 0; j < _mouth.size(); ++j) {
      _mouth[j] += (_aimedMouth[j] - _mouth[j]) * GuideGlide;
    }
    const float sample = _voice.Next(_pitch, _mouth) * _loudness;
    samples[i] += sample;
    samples[i + 1] += sample;
  }
}

const SongNote* SongPlayerGuide::NoteAt(double milliseconds) const {
  const auto next = std::ranges::upper_bound(_notes, milliseconds, {}, &SongNote::At);
  if (next == _notes.begin()) return nullptr;
  const SongNote& note = *std::prev(next);
  const double length = std::max(note.Length - GuideGap, note.Length / 2.0);
  return milliseconds < note.At + length ? &note : nullptr;
}

void SongPlayerGuide::Aim(const SongNote& note, int key) {
  _aimedPitch = 440 * std::exp2(static_cast<float>(note.Pitch + key - 69) / 12);
  _aimedMouth = VowelVoice::FormantsOf(VowelOf(note.Phones), 1.15f);
  // After a rest it begins on the note.
  if (_loudness >= 1e-2f) return;
  _pitch = _aimedPitch;
  _mouth = _aimedMouth;
}

}  // namespace Zorvan
