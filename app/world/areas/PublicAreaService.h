#pragma once

#include <memory>
#include <string>

#include "app/api/ops/building/BuildingArea.h"
#include "app/realtime/services/LiveServiceBase.h"

namespace Zorvan {

class MemberDataInjector;
struct MasterLiverRoomCustomizeSetting;

// The sessions of the places that everybody may enter. A join that fails has shown its dialog.
//   co_await GetLiveService()->JoinAsync(area, handler, nullptr, token);
class PublicAreaService : public LiveServiceBase {
 public:
  // Of a performer's own room; its limit, chat and instances hold over the area's. May be none.
  using Setting = const MasterLiverRoomCustomizeSetting*;

  struct PublicAreaSessionProps : SessionProperties {
    using SessionProperties::SessionProperties;
  };
  struct SessionRequest {
    static SessionRequest Of(const MasterArea& area, Setting setting);
    static SessionRequest Of(const BuildingArea& area, Setting setting);

    std::string AreaId;
    std::string AuthSessionName;
    int ParticipantLimit = 0;
    bool TextChatAllowed = false;
    bool IsJoinRandom = false;
    std::shared_ptr<Zorvan::MemberDataInjector> MemberDataInjector;
  };

  static std::string GetMasterAreaAuthSessionName(const std::string& masterAreaId);
  static std::string GetBuildingAuthSessionName(const std::string& masterBuildingAreaId);

  std::string LobbyName() const override { return "public_area_lobby"; }

  // Only the first waits for the dialog of a failure.
  Task<JoinResult> JoinAsync(const MasterArea& area, Handler handler, Setting setting,
                             CancelToken token);
  Task<JoinResult> JoinAsync(const BuildingArea& area, Handler handler, Setting setting,
                             CancelToken token);
  Task<JoinResult> RejoinAsync(const MasterArea& area, bool isHandleErrorAsync, Setting setting,
                               CancelToken token);
  Task<JoinResult> RejoinAsync(const BuildingArea& area, bool isHandleErrorAsync, Setting setting,
                               CancelToken token);
  Task<SessionJoinResult> JoinInternalAsync(SessionRequest request, bool isHandleErrorAsync,
                                            CancelToken token);
};

}  // namespace Zorvan
