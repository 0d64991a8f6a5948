#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/realtime/services/LiveServiceBase.h"

namespace Zorvan {

// Finds everybody a seat in a forum: in the main room of its event, where the stage is, or in one
// of the rooms beside it when the main one has no seat left for them.
class ForumService : public LiveServiceBase {
 public:
  using UserIds = std::vector<std::string>;

  struct ForumSessionProps : SessionProperties {
    using SessionProperties::SessionProperties;
    ForumSessionProps(const MasterArea& area, std::string event, bool isMain);
    std::vector<Field> OwnFields() override;

    bool isMainRoom = false;
    // Seats that are kept free for them.
    std::int32_t moderatorLimit = 0;
    std::int32_t gmLimit = 0;
    // "0" while there is no event.
    std::string eventId;
  };

  static std::string GetAuthSessionName(std::int32_t areaId);
  // The open main room with the most people in it; none when all are empty.
  static std::optional<SessionInfo> FindMainSessionInfo(const MasterArea& area,
                                                        const std::string& eventId,
                                                        const std::vector<SessionInfo>& sessions);

  // Where the stage is, and not beside it.
  bool IsInMainRoom() const;

  std::string LobbyName() const override { return ForumLobbyName; }
  void Initialize(ILiveSessionManager& manager) override;
  void Dispose() override;

  Task<JoinResult> JoinAsync(MasterArea area, std::string eventId, UserIds moderatorUserIds,
                             bool isHandleErrorAsync, Handler shutdownHandler, CancelToken token);
  Task<JoinResult> JoinMainRoomAsync(MasterArea area, std::string eventId, bool isHandleErrorAsync,
                                     Handler shutdownHandler, CancelToken token);
  Task<JoinResult> JoinSubRoomAsync(MasterArea area, std::string eventId, bool isHandleErrorAsync,
                                    Handler shutdownHandler, CancelToken token);

 private:
  struct MainRoom {
    bool IsFull = false;
    std::optional<SessionInfo> Session = {};
    SessionJoinResult Lobby = {};
  };

  Task<MainRoom> IsMainSessionFullAsync(MasterArea area, std::string eventId,
                                        bool isHandleErrorAsync, CancelToken token);
  Task<JoinResult> JoinInternalAsync(MasterArea area, std::shared_ptr<ForumSessionProps> props,
                                     bool isHandleErrorAsync, Handler shutdownHandler,
                                     CancelToken token);
  bool CheckSeatAvailable(const MasterArea& area, const UserIds& moderators) const;
  bool CheckGmSeatsAvailable(std::int32_t gmLimit) const;
  bool CheckNormalSeatsAvailable(const SessionRunner& runner, const UserIds& moderators) const;

  SubscriptionBag _subscriptions;
  // Of the join that began last. One that its scene has given up may still be on its way out.
  CompletionSource<std::vector<SessionInfo>> _lobbyWait;
  CompletionSource<> _arrivalWait;
};

}  // namespace Zorvan
