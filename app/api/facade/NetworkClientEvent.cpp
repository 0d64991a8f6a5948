/*
 * Sends the requests for special events, forum events and moderators. The event requests go
 * through Call or Run, which test the response code; the lists of lives and meegrees are then
 * published in AnsweredState rather than returned. The two moderator registrations go through
 * SendGmRequest instead, a plain HTTP request that reports a failure as text and never opens the
 * facade's error dialog. They share one GmTimeout, so starting one of them also prolongs the time
 * of another that is still pending.
 */
#include "app/api/facade/NetworkClientEvent.h"

#include "app/api/client/ApiManager.h"
#include "app/api/facade/AnsweredState.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/api/ops/forumevent/ForumEventApi.h"
#include "app/api/ops/moderator/GmRecords.h"
#include "app/api/ops/specialevent/SpecialEventApi.h"
#include "engine/core/Wait.h"
#include "engine/http/Url.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

NetworkClientEvent& NetworkClientEvent::Current() { return Client(); }

// The one limit of all requests for moderators. Each of them starts it anew for all.
class NetworkClientEvent::GmTimeout : public std::enable_shared_from_this<GmTimeout> {
 public:
  // Counted from the latest Restart, not from the start of each single request.
  static constexpr double Seconds = 60;

  // Gives the shared token and starts a new 60 second timer for it. With requests at 0 s and 50 s,
  // the timer of the first wakes at 60 s in round 1, finds round 2 and does nothing; that of the
  // second wakes at 110 s and cancels whichever of the two is still pending.
  CancelToken Restart() {
    // A cancelled source stays cancelled. Without a new one, each request after the first expiry
    // would end at once as timed out.
    if (_source.IsCanceled()) _source = CancelSource();
    Expire(++_round).Forget();
    return _source.Token();
  }

 private:
  Task<> Expire(int round) {
    co_await Delay(Seconds);
    // Timers are not stopped when a newer one starts; an overtaken one just finds that its round
    // is no longer the current one.
    if (round == _round) _source.Cancel();
  }

  // Requests that run at the same time hold tokens of this one source, so a single Cancel ends
  // them together.
  CancelSource _source;
  int _round = 0;
};

NetworkClientEvent::NetworkClientEvent() : _gmTimeout(std::make_shared<GmTimeout>()) {}

Task<> NetworkClientEvent::RequestLiveDetails(std::int32_t daysBefore, std::int32_t daysAfter,
                                              std::int32_t limit, RequestLevel level,
                                              CancelToken token) {
  // A refused code throws Canceled here, before Publish, so a failed request leaves the published
  // list as it was.
  const auto details = co_await Call<&SpecialEventLivesResponse::Details>(
      SpecialEventApi::SpecialEventLivesPost,
      {.DaysBefore = daysBefore, .DaysAfter = daysAfter, .Limit = limit}, token, {.Level = level});
  AnsweredState::Current().Lives.Publish(details);
}

Task<> NetworkClientEvent::RequestMeegreeDetails(std::int32_t daysBefore, std::int32_t daysAfter,
                                                 std::int32_t limit, RequestLevel level,
                                                 CancelToken token) {
  const auto details = co_await Call<&SpecialEventMeegreesResponse::Details>(
      SpecialEventApi::SpecialEventMeegreesPost,
      {.DaysBefore = daysBefore, .DaysAfter = daysAfter, .Limit = limit}, token, {.Level = level});
  AnsweredState::Current().Meegrees.Publish(details);
}

Task<List<SpecialEventGmGetJoinableListDetail>> NetworkClientEvent::RequestSpecialEventJoinableList(
    String userId, RequestLevel level, CancelToken token) {
  return Call<&SpecialEventGmGetJoinableListResponse::List>(
      SpecialEventApi::GmGetJoinableListPost, {.UserId = userId}, token, {.Level = level});
}

Task<ForumEventCreateResponse> NetworkClientEvent::RequestForumEventCreate(
    std::int32_t areaId, DateTime startTime, DateTime endTime, std::vector<String> moderators,
    CancelToken token) {
  return Call(ForumEventApi::ForumEventCreate,
              {.AreaId = areaId, .StartAt = startTime, .EndAt = endTime, .Moderators = moderators},
              token);
}

Task<Box<ForumEventDetail>> NetworkClientEvent::RequestForumEventUpdate(
    String forumEventId, std::int32_t areaId, DateTime startTime, DateTime endTime,
    std::vector<String> moderators, CancelToken token) {
  return Call<&ForumEventUpdateResponse::Result>(ForumEventApi::ForumEventUpdate,
                                                 {.ForumEventId = forumEventId,
                                                  .AreaId = areaId,
                                                  .StartAt = startTime,
                                                  .EndAt = endTime,
                                                  .Moderators = moderators},
                                                 token);
}

Task<ForumEventDeleteResponseCode> NetworkClientEvent::RequestForumEventDelete(String forumEventId,
                                                                               CancelToken token) {
  // With the default policy a refusal would end the caller's flow as cancelled, and the caller
  // would never see which code it was.
  return Call<&ForumEventDeleteResponse::ResponseCode>(ForumEventApi::ForumEventDelete,
                                                       {.ForumEventId = forumEventId}, token,
                                                       {.OnError = CodePolicy::Return});
}

Task<List<ForumEventDetail>> NetworkClientEvent::RequestForumEventGetListByDate(std::int32_t areaId,
                                                                                std::int32_t month,
                                                                                std::int32_t year,
                                                                                std::int32_t day,
                                                                                CancelToken token) {
  // Designated initializers have to follow the order in which the record declares its fields, so
  // the year leads here although the month does among the parameters.
  return Call<&ForumEventGetListByDateResponse::Events>(
      ForumEventApi::ForumEventGetListByDate,
      {.Year = year, .Month = month, .Day = day, .AreaId = areaId}, token);
}

Task<List<ForumEventGetListByMonthResponseResult>>
NetworkClientEvent::RequestForumEventGetListByMonth(std::int32_t areaId, std::int32_t month,
                                                    std::int32_t year, CancelToken token) {
  return Call<&ForumEventGetListByMonthResponse::Result>(
      ForumEventApi::ForumEventGetListByMonth, {.Year = year, .Month = month, .AreaId = areaId},
      token);
}

Task<Box<ForumEventDetail>> NetworkClientEvent::RequestForumEventGetDetail(String forumEventId,
                                                                           CancelToken token) {
  return Call<&ForumEventGetDetailResponse::Result>(ForumEventApi::ForumEventGetDetail,
                                                    {.ForumEventId = forumEventId}, token);
}

Task<List<ForumEventDetail>> NetworkClientEvent::RequestForumEventGetSchedule(
    std::int32_t areaId, std::int32_t limit, RequestLevel requestLevel, CancelToken token) {
  return Call<&ForumEventGetScheduleResponse::Result>(ForumEventApi::ForumEventGetSchedule,
                                                      {.AreaId = areaId, .Limit = limit}, token,
                                                      {.Level = requestLevel});
}

Task<> NetworkClientEvent::RequestForumEventBan(String forumEventId,
                                                std::vector<String> targetUserIds,
                                                CancelToken token) {
  // The answer is dropped but its response code is still tested: a refused ban shows the dialog
  // and ends as cancelled.
  return Run(ForumEventApi::ForumEventBan,
             {.ForumEventId = forumEventId, .TargetUserIds = targetUserIds}, token);
}

Task<RegisterGmCommandResult> NetworkClientEvent::RegisterGmCommandAsync(String issuer,
                                                                         String targetId,
                                                                         String sessionName,
                                                                         CancelToken token) {
  const GmCommandRequestData command{
      .Target = targetId, .SessionName = sessionName, .Issuer = issuer};
  // An empty text means success, so the same string gives both the flag and the message of the
  // result.
  const String error = co_await SendGmRequest("/liveMeegree/gmMoveCmd", ToJson(command), token);
  co_return RegisterGmCommandResult{error.empty(), error};
}

Task<RegisterGmUserResult> NetworkClientEvent::RegisterGmUserAsync(std::int64_t masterId,
                                                                   String userId,
                                                                   CancelToken token) {
  const std::string query =
      JoinQuery({{"masterId", std::to_string(masterId)}, {"user", userId.Str()}});
  // The values travel in the query string, which is appended to the path, and the request has no
  // body.
  const String error = co_await SendGmRequest("/liveMeegree/gmUser?" + query, std::nullopt, token);
  co_return RegisterGmUserResult{error.empty(), error};
}

Task<String> NetworkClientEvent::SendGmRequest(std::string path, std::optional<std::string> body,
                                               CancelToken token) {
  // This reference is read for the last time before the co_await below, so a change of session
  // during the request doesn't touch the header that is sent.
  const std::string& accessToken = ApiManager::Settings().AccessToken;
  // Leaves before Restart, so a call without a session doesn't prolong the requests that are
  // pending.
  if (accessToken.empty()) co_return "not signed in";
  HttpRequest request{.Method = "POST",
                      .Url = ZorvanServiceSettings::Current().APIUrl + path,
                      .Body = std::move(body)};
  request.Headers.Set("Content-Type", "application/json");
  request.Headers.Set("Authorization", "Bearer " + accessToken);
  try {
    // Whichever comes first ends the request: the shared limit or the caller's own token. Restart
    // stands inside the call, so the new 60 seconds begin just before the sending.
    const CancelSource limit = CancelSource::Linked({_gmTimeout->Restart(), token});
    // A caller that has cancelled already gets its result without a request being sent.
    limit.Token().ThrowIfCanceled();
    const HttpResponse response = co_await SendHttp(std::move(request), limit.Token());
    // The callers read an empty string as success, so the error text is passed on only when the
    // status is not a success.
    co_return response.IsSuccess() ? String() : String(response.Error);
  } catch (const Canceled&) {
    // Also the answer when the caller's own token was cancelled; the two cases can't be told apart
    // from the result.
    co_return "TimeOut";
  } catch (const std::exception& error) {
    // Other exceptions become text as well, so that both registrations end with a result object
    // instead of a throw.
    co_return error.what();
  }
}

}  // namespace Zorvan
