/*
 * Shows the status of the visit through a single controller. InitAsync sets the joined status for
 * a host or a guest, and the scene changes it later through the accessor.
 */
#pragma once

#include "app/room/visit/MyRoomPublicController.h"
#include "app/ui/views/SceneViewBase.h"

namespace Zorvan {

// What lies over a room that is open to guests.
class UserRoomMainView : public SceneViewBase {
 public:
  struct Params {
    bool IsHost = false;
    std::string HostName;
  };

  // Inside the class the plain name means this method, so the type needs its namespace.
  Zorvan::MyRoomPublicController& MyRoomPublicController() const {
    return *_myRoomPublicController;
  }

 protected:
  Task<> InitAsync(const Params& params, CancelToken) {
    using enum Zorvan::MyRoomPublicController::RoomStatus;
    _myRoomPublicController->SetRoomStatus(params.IsHost ? JoinPublicRoomHost : JoinPublicRoomGuest,
                                           params.HostName);
    co_return;
  }

 private:
  ELEMENT(Zorvan::MyRoomPublicController, _myRoomPublicController);
};

}  // namespace Zorvan
