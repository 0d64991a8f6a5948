#pragma once

namespace Zorvan {

// Silences the room around somebody who measures or tests a microphone. Who mutes twice unmutes
// twice. If the app ends meanwhile, the next one begins with the microphone off, as always.
class KaraokeRoomMuteHandler {
 public:
  static void MuteKaraokeRoom();
  static void UnmuteKaraokeRoom();

  // Once, with the first scene.
  static void RestoreMuteState();
};

}  // namespace Zorvan
