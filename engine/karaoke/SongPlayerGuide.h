#pragma once

#include <memory>
#include <span>

#include "engine/audio/IAudioStream.h"
#include "engine/audio/VowelVoice.h"
#include "engine/karaoke/SongSheet.h"

namespace Zorvan {

class SongPlayer;

// A made voice that sings a song's melody softly on its vowels, in the key and at the tempo in
// which the song plays. It has an audio source of its own, which nobody taps: only the
// singer hears it.
class SongPlayerGuide : public IAudioStream {
 public:
  SongPlayerGuide(std::shared_ptr<const SongPlayer> song, const SongSheet& sheet);

  void AddTo(std::span<float> samples) override;

 private:
  // The one that sounds at this time, or none.
  const SongNote* NoteAt(double milliseconds) const;
  void Aim(const SongNote& note, int key);

  const std::shared_ptr<const SongPlayer> _song;
  const List<SongNote> _notes;
  VowelVoice _voice;
  // Where they are, and where they glide.
  float _loudness = 0, _pitch = 0, _aimedPitch = 0;
  VowelVoice::Formants _mouth{}, _aimedMouth{};
};

}  // namespace Zorvan
