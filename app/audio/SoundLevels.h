#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/audio/AudioGroup.h"
#include "engine/core/Object.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class SoundManager;

enum class SoundKind : std::uint8_t {
  Music,
  Ambience,
  // Of the app's screens.
  Effects,
  // Of people's motions.
  Gestures,
  // Of the things in the world.
  Surroundings,
  Media,
  // What a show, a draw or a presentation plays.
  Shows,
  // What is spoken by the app, and by those who belong to the city.
  Lines,
  // Of people, each at a volume of its own.
  Voices,
  // Of songs, as loud as one listens to them.
  Recordings
};
inline constexpr std::size_t SoundKinds = static_cast<std::size_t>(SoundKind::Recordings) + 1;

// How loud everything is that the app plays. This is the one place that works it out, from what holds
// now, and anew whenever a setting, the microphone or a silence changes. A source says only what it
// is, and what it has to itself, such as a fade, is its own volume:
//   _source->SetGroup(SoundLevels::Current()[SoundKind::Media]);
// What says nothing follows the master volume.
class SoundLevels : public std::enable_shared_from_this<SoundLevels> {
 public:
  static SoundLevels& Current();

  const AudioGroup& operator[](SoundKind kind) const { return _groups[Index(kind)]; }
  bool IsSilent(SoundKind kind) const { return _silences[Index(kind)] > 0; }
  // A silence has begun or ended.
  Stream<Unit>& SilenceChanged() { return _silenceChanged; }

 private:
  friend class SoundManager;
  friend class SoundSilence;
  static constexpr std::size_t Index(SoundKind kind) { return static_cast<std::size_t>(kind); }

  void Follow(SoundManager& sound);
  void Update();
  float VolumeOf(SoundKind kind) const;
  void Silence(const std::vector<SoundKind>& kinds, int change);

  std::array<AudioGroup, SoundKinds> _groups;
  std::array<int, SoundKinds> _silences{};
  Subject<> _silenceChanged;
  Ref<SoundManager> _sound;
};

}  // namespace Zorvan
