#pragma once

#include <cstdint>
#include <optional>

namespace Zorvan {

enum class RecorderState : std::int32_t;

// Whether a guest of a song room is heard. While a song is sung its singer is, and nobody else; then
// whoever tests or measures a microphone is not; and otherwise it is the guest's own choice, which
// waits here meanwhile.
class KaraokeMicrophone {
 public:
  enum class Song : std::uint8_t { None, Own, OfAnother };

  static KaraokeMicrophone& Current();

  // Once a frame: the session may be joined again, with another recorder.
  void FollowSong(Song song);
  void BeginTest();
  // The choice from before the test.
  void EndTest(RecorderState own);

  RecorderState OwnChoice() const;

 private:
  void Apply();

  Song _song = Song::None;
  bool _isTesting = false;
  // None while the microphone is the guest's.
  std::optional<RecorderState> _own;
  std::optional<bool> _isMuted;
};

}  // namespace Zorvan
