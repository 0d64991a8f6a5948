/*
 * Declares the requests for special events, forum events and moderators, each of them a task that
 * the caller awaits. The records are only forward declared, so a caller that reads a result
 * includes its record as well. The object keeps a single thing between calls, the time limit that
 * the two moderator registrations share.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "app/api/facade/NetworkClientCore.h"

namespace Zorvan {

// The fixed underlying type lets the enum be declared here without its values; it has to match the
// one in the definition.
enum class ForumEventDeleteResponseCode : std::int32_t;
struct ForumEventCreateResponse;
struct ForumEventDetail;
struct ForumEventGetListByMonthResponseResult;
struct RegisterGmCommandResult;
struct RegisterGmUserResult;
struct SpecialEventGmGetJoinableListDetail;

// Special events, forum events and moderators.
class NetworkClientEvent : protected NetworkClientCore {
 public:
  static NetworkClientEvent& Current();

  // Defined in the source file, because making the GmTimeout needs its complete type.
  NetworkClientEvent();

  // Shows and meet-and-greets that concern the player; they replace those that the character's
  // inventory holds.
  Task<> RequestLiveDetails(std::int32_t daysBefore = 0, std::int32_t daysAfter = 0,
                            std::int32_t limit = 100, RequestLevel level = RequestLevel::Block,
                            CancelToken token = {});
  Task<> RequestMeegreeDetails(std::int32_t daysBefore = 0, std::int32_t daysAfter = 0,
                               std::int32_t limit = 100, RequestLevel level = RequestLevel::Block,
                               CancelToken token = {});
  // For moderators: which events another user may join.
  Task<List<SpecialEventGmGetJoinableListDetail>> RequestSpecialEventJoinableList(
      String userId, RequestLevel level = RequestLevel::Block, CancelToken token = {});

  Task<ForumEventCreateResponse> RequestForumEventCreate(std::int32_t areaId, DateTime startTime,
                                                         DateTime endTime,
                                                         std::vector<String> moderators,
                                                         CancelToken token = {});
  // Gives back only the event from the answer. A refusal has shown its dialog and cancelled the
  // flow by then.
  Task<Box<ForumEventDetail>> RequestForumEventUpdate(String forumEventId, std::int32_t areaId,
                                                      DateTime startTime, DateTime endTime,
                                                      std::vector<String> moderators,
                                                      CancelToken token = {});
  // The caller looks at the code.
  Task<ForumEventDeleteResponseCode> RequestForumEventDelete(String forumEventId,
                                                             CancelToken token = {});
  // Mind the order: month, year, day. 1 May 2024 is (areaId, 5, 2024, 1), and since all are int32
  // the compiler accepts them in a wrong order too.
  Task<List<ForumEventDetail>> RequestForumEventGetListByDate(std::int32_t areaId,
                                                              std::int32_t month, std::int32_t year,
                                                              std::int32_t day,
                                                              CancelToken token = {});
  Task<List<ForumEventGetListByMonthResponseResult>> RequestForumEventGetListByMonth(
      std::int32_t areaId, std::int32_t month, std::int32_t year, CancelToken token = {});
  Task<Box<ForumEventDetail>> RequestForumEventGetDetail(String forumEventId,
                                                         CancelToken token = {});
  // The default limit is 1, so a caller that wants a longer schedule has to pass its own.
  Task<List<ForumEventDetail>> RequestForumEventGetSchedule(
      std::int32_t areaId, std::int32_t limit = 1, RequestLevel requestLevel = RequestLevel::Block,
      CancelToken token = {});
  Task<> RequestForumEventBan(String forumEventId, std::vector<String> targetUserIds,
                              CancelToken token = {});

  // Moderators of meet-and-greets. These two always end with a result, also when they are
  // cancelled; they cover nothing and show nothing.
  Task<RegisterGmCommandResult> RegisterGmCommandAsync(String issuer, String targetId,
                                                       String sessionName, CancelToken token = {});
  // Starting this one or RegisterGmCommandAsync gives a pending request of either kind a fresh 60
  // seconds.
  Task<RegisterGmUserResult> RegisterGmUserAsync(std::int64_t masterId, String userId,
                                                 CancelToken token = {});

 private:
  class GmTimeout;

  // What went wrong; nothing when the server accepted it.
  Task<String> SendGmRequest(std::string path, std::optional<std::string> body, CancelToken token);

  // Made once in the constructor and never replaced, so that the registrations meet in the same
  // limit. A shared_ptr can be destroyed where GmTimeout is incomplete, which a unique_ptr could
  // not.
  std::shared_ptr<GmTimeout> _gmTimeout;
};

}  // namespace Zorvan
