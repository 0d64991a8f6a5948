/*
 * Makes a new scene object with the karaoke player on it, unless the token is already cancelled.
 */
#include "app/karaoke/engine/KaraokeConfigure.h"

#include "engine/karaoke/JSKaraokePlayer.h"

namespace Zorvan {

Task<JSKaraokePlayer*> KaraokeConfigure::ConfigureAsync(const LyricsColorsSetting&,
                                                        CancelToken token) {
  token.ThrowIfCanceled();
  co_return SceneObject::Create("JSKaraokePlayer")->Add<JSKaraokePlayer>();
}

}  // namespace Zorvan
