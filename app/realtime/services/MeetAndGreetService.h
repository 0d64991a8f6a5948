/*
 * Declares the joins for the waiting, greeting and gift sessions, which all end in one private
 * join. The name functions are static, so a session's name can be had without a service or a join.
 */
#pragma once

#include "app/realtime/services/LiveServiceBase.h"

namespace Zorvan {

// The three rooms of a meet-and-greet. Waiting and gifts are shared by all its sections.
class MeetAndGreetService : public LiveServiceBase {
 public:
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

 private:
  struct JoinParam {
    // The type is qualified because the member has the same name and would otherwise hide it
    // within the struct.
    Zorvan::MasterArea MasterArea;
    std::string SessionName;
    // Holds the meegreeId for waiting and the meegreeSectionId for greeting and gifts, hence the
    // wider type.
    std::int64_t SessionId;
  };

  Task<JoinResult> JoinInternalAsync(JoinParam join, Handler handler, CancelToken token);
};

}  // namespace Zorvan
