#pragma once

#include <memory>

#include "app/masterdata/tables/AreaTables.h"
#include "app/realtime/session/LiveServiceReply.h"

namespace Zorvan {

class IServiceShutdownHandler;

// The three rooms of a meet-and-greet. Waiting and gifts are shared by all its sections.
class MeetAndGreetService : public ILiveService {
 public:
  using JoinResult = LiveServiceReply;
  // May be none.
  using Handler = std::shared_ptr<IServiceShutdownHandler>;

  static std::string GetWaitingSessionName(std::int32_t meegreeId);
  static std::string GetGreetingSessionName(std::int64_t meegreeSectionId);
  static std::string GetGiftSessionName(std::int32_t meegreeId);

  Task<JoinResult> JoinWaitingAsync(const MasterArea& area, std::int32_t meegreeId, Handler handler,
                                    CancelToken token);
  Task<JoinResult> JoinGreetingAsync(const MasterArea& area, std::int64_t meegreeSectionId,
                                     Handler handler, CancelToken token);
  Task<JoinResult> JoinGiftingAsync(const MasterArea& area, std::int32_t meegreeId,
                                    std::int64_t meegreeSectionId, Handler handler,
                                    CancelToken token);

  std::string LobbyName() const override { return "meegree_lobby"; }
  void Initialize(ILiveSessionManager& manager) override { _manager = &manager; }
  Task<> LeaveAsync(CancelToken token) override;
  void Dispose() override { _manager = nullptr; }

 private:
  struct JoinParam {
    Zorvan::MasterArea MasterArea;
    std::string SessionName;
    std::int64_t SessionId;
  };

  Task<JoinResult> JoinInternalAsync(JoinParam join, Handler handler, CancelToken token);

  Ref<ILiveSessionManager> _manager;
};

}  // namespace Zorvan
