#pragma once

#include "app/karaoke/engine/LyricsColorsSetting.h"
#include "engine/core/Task.h"

namespace Zorvan {

class JSKaraokePlayer;

// Sets the karaoke engine up for a room.
class KaraokeConfigure {
 public:
  // On an object of its own in the active scene.
  Task<JSKaraokePlayer*> ConfigureAsync(const LyricsColorsSetting& lyricsColorsSetting,
                                        CancelToken token);
};

}  // namespace Zorvan
