#pragma once

#include <string_view>

#include "engine/core/Task.h"
#include "engine/karaoke/JSContentInfo.h"

namespace Zorvan {

class JSKaraokePlayer;
class JSKaraokePlayerListener;
class JSRexText;

// Reaches by name what the karaoke engine keeps to itself. Every call fails with
// std::runtime_error when the engine isn't there.
class JSLReflection {
 public:
  // Loads the engine.
  static void Init();

  // Shows a song's words without playing it: whoever listens to somebody else's singing drives them
  // with SetRextTextInstancePlayTime. False without a song.
  static Task<bool> StartPlayerWithoutAudioAsync(JSKaraokePlayer* karaokePlayer,
                                                 std::optional<JSContentInfo> contentInfo,
                                                 bool enableScore, int initialKey, int initialTempo,
                                                 float initialGuideVolumeRate,
                                                 JSKaraokePlayerListener& listener,
                                                 CancelToken token);

  // None without a player, or before it shows a song.
  static JSRexText* GetRexTextInstance(JSKaraokePlayer* karaokePlayer);
  // In seconds.
  static void SetRextTextInstancePlayTime(JSRexText* rexTextInstance, float playTime);
  static void SetRexTextSingletonToNull();

  // Before the player is finished: frees the pictures of its words.
  static void CleanUpRexTextTextures(JSKaraokePlayer* karaokePlayer);
  // After it: lets go of the song's sound.
  static Task<> CleanUpAsync(JSKaraokePlayer* karaokePlayer, CancelToken token);
};

}  // namespace Zorvan
