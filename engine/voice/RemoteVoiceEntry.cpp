/*
 * Passes the mark for music on to the playback, which reads it for each frame it decodes.
 */
#include "engine/voice/RemoteVoiceEntry.h"

#include "engine/voice/VoicePlayback.h"

namespace Zorvan {

void RemoteVoiceEntry::SetMusic(bool isMusic) {
  _playback->IsMusic = isMusic;
}

}  // namespace Zorvan
