#pragma once

#include <functional>
#include <memory>

#include "app/karaoke/rooms/NetworkKaraokeReservationSynchronizer.h"
#include "app/karaoke/roomview/KaraokeChoices.h"
#include "app/karaoke/sing/KaraokeSongModelBase.h"

namespace Zorvan {

class Camera;
class KaraokeArchivePlaySongModelBase;
class KaraokeTestMicSongModel;

// A karaoke room as its screens see it: what they follow, and what they can ask for. All of it
// lives as long as the room's view.
struct KaraokeRoomParts {
  std::shared_ptr<KaraokeSongModelBase> SongModel;
  // Plays recordings.
  std::shared_ptr<KaraokeArchivePlaySongModelBase> ArchiveModel;
  // Shared by all song models of the room.
  std::shared_ptr<KaraokeSongSetting> SongSetting;
  std::shared_ptr<KaraokeTestMicSongModel> TestMicModel;
  // Its target shows the words.
  Ref<Camera> LyricRendererCamera;
  // The queue, after each change; its first entry may be playing.
  Stream<NetworkKaraokeReservationSynchronizer::Reservations>* ReservationListUpdated = nullptr;

  std::function<void(ReserveSongParam)> ReserveSong;
  std::function<void(ReserveArchiveParam)> SelectArchive;
  std::function<void(MicTestParam)> TestMic;
  // Opens the pages of the catalogue at this song.
  std::function<void(const MasterKaraokeSong&)> ShowSongInfo;
};

// A component of the room's place that shows something of it, such as a screen on its wall.
struct IKaraokeRoomDisplay {
  virtual ~IKaraokeRoomDisplay() = default;
  // Once, before the room is seen.
  virtual void InitDisplay(const KaraokeRoomParts& room) = 0;
};

}  // namespace Zorvan
