#pragma once

#include "app/karaoke/KaraokeSceneParams.h"
#include "app/karaoke/rooms/KaraokeService.h"
#include "app/karaoke/roomview/KaraokeRoomMainViewBase.h"
#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

class Camera;
class Karaoke;

// What the scenes of all karaoke rooms have: two machines, a camera for the words, and the way out.
class KaraokeRoomSceneBase : public MasterAreaControlSceneBase,
                             public ILiveServiceSubscriber<KaraokeService> {
 public:
  void OnFormatted() override;
  // Karaoke is sung in landscape: nothing turns the screen.
  std::optional<GlobalUISetting> GetGlobalUISetting() override;

 protected:
  void OnCreate() override;
  void OnEachFrame() override;
  GlobalUISetting CreateGlobalUISetting() override;
  // Beside those that every room has.
  virtual ControlType Controls() const = 0;
  bool TryLeaveFullSession() override;

  KaraokeRoomMainViewBase::BaseParam ViewParam(
      const MasterKaraokeRoom* room, KaraokeRoomMainViewBase::KaraokeParams machine) const;
  // Once the player is there: the city hears every minute that the room is in use, from now on or
  // from the first minute on.
  void OpenRoom(bool isHeardAtOnce = true);

 private:
  static Task<> RequestHeartBeatAsync(CancelToken token);
  void ExitRoom();

  Ref<Karaoke> _karaoke, _micTestKaraoke;
  Ref<Camera> _lyricRendererCamera;
};

}  // namespace Zorvan
