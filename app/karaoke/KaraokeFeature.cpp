/*
 * Sets up karaoke at start: the library, the saved mute state, the room service, the objects that
 * members share and then the smaller features. It also ties the stored song reservations to the
 * user.
 */
#include "app/karaoke/KaraokeFeature.h"

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/karaoke/KaraokePrefs.h"
#include "app/karaoke/archive/NetworkKaraokeArchiveTimeSynchronizer.h"
#include "app/karaoke/archivelists/ArchiveListsFeature.h"
#include "app/karaoke/booth/BoothFeature.h"
#include "app/karaoke/catalogue/CatalogueFeature.h"
#include "app/karaoke/engine/KaraokeRoomMuteHandler.h"
#include "app/karaoke/house/SongHouse.h"
#include "app/karaoke/rooms/KaraokeKeys.h"
#include "app/karaoke/rooms/KaraokeService.h"
#include "app/karaoke/rooms/NetworkKaraokeReservationSynchronizer.h"
#include "app/karaoke/rooms/NetworkReconnectTimeSynchronizer.h"
#include "app/karaoke/sing/NetworkKaraokeLyricTimeSynchronizer.h"
#include "app/karaoke/singview/SingViewFeature.h"
#include "app/realtime/session/LiveServices.h"
#include "app/user/UserData.h"
#include "engine/karaoke/KaraokeLibrary.h"
#include "engine/realtime/ReplicatedTemplates.h"

namespace Zorvan {

namespace {

// The objects that the members of a room share.
template <class T>
void AddSharedObject(const char* name) {
  // Only registers how to make the object; it is created when the template is used. The lambda
  // keeps the pointer and not a copy of the name, so the string must live as long as the
  // registration.
  ReplicatedTemplates::Register(name, [name] {
    SceneObject* object = SceneObject::Create(name);
    object->Add<ReplicatedObject>()->SetShared(true);
    // The synchronizer joins an object that already has its ReplicatedObject, marked as shared.
    object->Add<T>();
    return object;
  });
}

}  // namespace

// The player data and its user must exist by now, as the last step subscribes to them.
void AddKaraokeFeature(MainSystem& mainSystem) {
  KaraokeLibrary::Install();
  KaraokeRoomMuteHandler::RestoreMuteState();
  LiveServices::Register<KaraokeService>();
  AddSharedObject<NetworkKaraokeReservationSynchronizer>(KaraokeKeys::Reservations);
  AddSharedObject<NetworkReconnectTimeSynchronizer>(KaraokeKeys::ReconnectTime);
  AddSharedObject<NetworkKaraokeLyricTimeSynchronizer>(KaraokeKeys::LyricTime);
  AddSharedObject<NetworkKaraokeArchiveTimeSynchronizer>(KaraokeKeys::ArchiveTime);
  AddCatalogueFeature();
  AddSongHouse(mainSystem);
  AddSingViewFeature();
  AddBoothFeature();
  AddArchiveListsFeature();
  // The reservations are stored on the device, so without this they would outlast the user who
  // made them.
  mainSystem.PlayerData->User->ForgottenObservable().Subscribe(
      [] { Prefs::ReservedKaraokeSongs.Delete(); });
}

}  // namespace Zorvan
