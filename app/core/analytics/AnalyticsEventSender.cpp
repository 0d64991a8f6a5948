/*
 * Turns reported actions into named events with typed parameters and hands them to the device's
 * analytics log. The Send operations build their lists from small helpers that supply, where an
 * event needs them, a fresh event id, the session, the user and the current server time in UTC.
 * The user comes from a callback and the session from a shared text, and other code sets both
 * through the returned references. Until that has happened events still go out, with empty texts
 * in those places.
 */
#include "app/core/analytics/AnalyticsEventSender.h"

#include "app/masterdata/ServerDateTime.h"
#include "engine/core/AppStatic.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "engine/platform/Platform.h"
#include "engine/record/Uuid.h"

namespace Zorvan {

namespace {

using Parameters = std::vector<std::pair<std::string, AnalyticsEvent::Value>>;

// Takes both arguments by value so that they can be moved into the event. An event without
// parameters goes out with an empty list.
void Send(std::string name, Parameters parameters = {}) {
  Platform::Current().Device().Analytics->Log({std::move(name), std::move(parameters)});
}

// Asks the callback anew for every event, so a change of user shows in the next one. With no
// callback set the result is a user with an empty id who counts as not registered.
AnalyticsUser User() {
  const auto& current = AnalyticsEventSender::CurrentUser();
  return current ? current() : AnalyticsUser{};
}

// The text names no time zone, so callers have to pass UTC; nothing is converted here.
std::string TimeText(DateTime time) {
  return time.Format("yyyy-MM-dd HH:mm:ss.ff");
}

// The service tells integers, floats and texts apart.
std::int64_t Integer(std::int64_t value) {
  // The widening happens in the parameter: a 32-bit id, an enum cast to int or a bool all leave as
  // 64-bit integers, true as 1.
  return value;
}
// The value is rounded to float precision, about seven significant digits, and then returned as a
// double so that it is stored as a floating-point parameter. A span of 1 minute 30.5 seconds gives
// 90.5.
double Seconds(TimeSpan duration) {
  return static_cast<float>(duration.TotalSeconds());
}

// The parameters that most events have in common.
std::pair<std::string, AnalyticsEvent::Value> HistoryId() {
  // Each call makes another id, so two events never share one by way of this helper.
  return {"history_id", NewHistoryId()};
}
std::pair<std::string, AnalyticsEvent::Value> SessionId() {
  return {"session_id", AnalyticsEventSender::Session()};
}
std::pair<std::string, AnalyticsEvent::Value> UserId() {
  return {"user_id", User().Id};
}
// The time is that of building the event, not of the action it reports; events about a past stay
// carry their own dates besides.
std::pair<std::string, AnalyticsEvent::Value> CreatedAt() {
  return {"created_at", TimeText(ServerDateTime::Now().ToUtc())};
}

}  // namespace

// Removes the hyphens from the UUID's text: 36 characters less 4 leave the 32 digits. The session
// manager uses the same form for session ids.
std::string NewHistoryId() {
  std::string text = Uuid::Random().ToString();
  std::erase(text, '-');
  return text;
}

// The reference is writable: whoever keeps the user's data assigns the function here, and an empty
// function is a valid state that readers must test before calling.
std::function<AnalyticsUser()>& AnalyticsEventSender::CurrentUser() {
  static const AppStatic<std::function<AnalyticsUser()>> user;
  return *user;
}

// The session manager writes a new id here before it reports a start and clears it only after it
// has reported the end, so both events carry the same id.
std::string& AnalyticsEventSender::Session() {
  static const AppStatic<std::string> session;
  return *session;
}

void AnalyticsEventSender::LogCharacterCreateEvent() {
  Send("character_create");
}

// The emote's id travels under the key "type", as the camera's does in the camera event.
void AnalyticsEventSender::SendEmoteHistory(std::int32_t emoteId, const std::string& areaName) {
  Send("user_emote_history", {HistoryId(),
                              SessionId(),
                              UserId(),
                              {"type", Integer(emoteId)},
                              {"area_name", areaName},
                              CreatedAt()});
}

void AnalyticsEventSender::SendCameraHistory(const std::string& areaName, std::int32_t cameraId) {
  Send("user_camera_history", {HistoryId(),
                               SessionId(),
                               UserId(),
                               {"area_name", areaName},
                               {"type", Integer(cameraId)},
                               CreatedAt()});
}

// The costume ids arrive as one finished text and are passed on unsplit. The event names the
// avatar but not the user.
void AnalyticsEventSender::SendAvatarChangeHistory(const std::string& avatarId,
                                                   const std::string& costumeIds) {
  Send("avatar_change_history",
       {HistoryId(), CreatedAt(), {"avatar_id", avatarId}, {"costume_ids", costumeIds}});
}

void AnalyticsEventSender::SendAvatarClusterUpHistory() {
  Send("avatar_cluster_history", {HistoryId(), CreatedAt()});
}

void AnalyticsEventSender::SendRoomEditHistory(const std::string& roomId) {
  Send("room_edit_history", {HistoryId(), {"id", roomId}, CreatedAt()});
}

void AnalyticsEventSender::SendAreaVisitHistory(const std::string& areaName) {
  Send("area_visit_history", {HistoryId(), UserId(), {"area_name", areaName}, CreatedAt()});
}

void AnalyticsEventSender::SendLiveVisitHistory(std::int32_t liveId) {
  Send("live_visit_history", {HistoryId(), UserId(), {"live_id", Integer(liveId)}, CreatedAt()});
}

// A head count rather than a user's action, so it has neither a history id nor a user. The session
// hash tells apart counts from several sessions of one area.
void AnalyticsEventSender::SendAreaConnectionAmount(const std::string& areaName,
                                                    std::int32_t userAmount,
                                                    std::int32_t sessionHash) {
  Send("area_concurrent_connection", {{"area_name", areaName},
                                      {"connection", Integer(userAmount)},
                                      {"session_hash", Integer(sessionHash)},
                                      CreatedAt()});
}

void AnalyticsEventSender::SendLiveConnectionAmount(std::int32_t liveId, std::int32_t userAmount,
                                                    std::int32_t sessionHash) {
  Send("live_concurrent_connection", {{"live_id", Integer(liveId)},
                                      {"connection", Integer(userAmount)},
                                      {"session_hash", Integer(sessionHash)},
                                      CreatedAt()});
}

void AnalyticsEventSender::SendLiveCommentLog(std::int32_t liveId) {
  Send("live_comments", {HistoryId(), {"live_id", Integer(liveId)}, UserId(), CreatedAt()});
}

// The status is the enum's number: 0 for Start and 1 for End. The session id is read at this
// moment, so it must still be set when an end is reported.
void AnalyticsEventSender::SendUserSession(EventSessionType sessionType) {
  // The service's "guest" is the other way round: 1 stands for a registered user.
  Send("user_session", {SessionId(),
                        UserId(),
                        {"status", Integer(static_cast<int>(sessionType))},
                        CreatedAt(),
                        {"is_guest", Integer(User().IsIDaaSRegistered)}});
}

// The key "visiter_id" is part of the event as sent; another spelling would be another parameter.
void AnalyticsEventSender::SendRoomVisitHistory(const std::string& visitorId) {
  Send("room_visit_history", {HistoryId(), {"visiter_id", visitorId}, CreatedAt()});
}

// The live's id is sent as "event_id". The duration is out minus in: from 20:00:00 to 20:01:30 it
// is 90, and with the times swapped it would be negative. Both times must already be UTC, because
// they are written as they are.
void AnalyticsEventSender::SendEventStayDurationHistory(std::int32_t liveId,
                                                        DateTime eventInUtcTime,
                                                        DateTime eventOutUtcTime) {
  Send("event_stay_duration_history", {HistoryId(),
                                       {"event_id", Integer(liveId)},
                                       UserId(),
                                       {"duration", Seconds(eventOutUtcTime - eventInUtcTime)},
                                       {"event_in_date", TimeText(eventInUtcTime)},
                                       {"event_out_date", TimeText(eventOutUtcTime)},
                                       CreatedAt()});
}

void AnalyticsEventSender::SendAreaStayDurationHistory(std::int32_t areaId, DateTime eventInUtcTime,
                                                       DateTime eventOutUtcTime) {
  Send("area_stay_duration_history", {HistoryId(),
                                      {"area_id", Integer(areaId)},
                                      UserId(),
                                      {"duration", Seconds(eventOutUtcTime - eventInUtcTime)},
                                      {"event_in_date", TimeText(eventInUtcTime)},
                                      {"event_out_date", TimeText(eventOutUtcTime)},
                                      CreatedAt()});
}

// Only the total is a number; the two rates come as texts, so their rounding and format are up to
// the caller.
void AnalyticsEventSender::SendVoiceFrameLost(std::int32_t frameLost,
                                              const std::string& frameLostPerSecond,
                                              const std::string& frameLostPercent) {
  Send("voice_frame_lost", {{"frame_lost", Integer(frameLost)},
                            {"frame_lost_per_second", frameLostPerSecond},
                            {"frame_lost_percent", frameLostPercent}});
}

void AnalyticsEventSender::SendAreaVoiceChatUser(std::int32_t areaId, DateTime eventInUtcTime,
                                                 DateTime eventOutUtcTime) {
  Send("area_voice_chat_user", {HistoryId(),
                                {"area_id", Integer(areaId)},
                                UserId(),
                                {"duration", Seconds(eventOutUtcTime - eventInUtcTime)},
                                {"event_in_date", TimeText(eventInUtcTime)},
                                {"event_out_date", TimeText(eventOutUtcTime)}});
}

// The error code is already 64 bits wide and needs no conversion to count as an integer.
void AnalyticsEventSender::SendApiError(const std::string& apiName, std::int64_t errorCode,
                                        const std::string& errorMessage) {
  Send("api_error",
       {{"api_name", apiName}, {"error_code", errorCode}, {"error_message", errorMessage}});
}

void AnalyticsEventSender::SendUnexpectedRealtimeError(const std::string& shutdownReason) {
  Send("unexpected_photon_error", {{"shutdown_reason", shutdownReason}});
}

// Here the id goes out as a text, unlike the integer ids of lives and areas, while the status
// stays an integer.
void AnalyticsEventSender::SendExpoMiniGameSession(std::int32_t miniGameId,
                                                   EventSessionType sessionType) {
  Send("mini_game_session", {{"mini_game_id", std::to_string(miniGameId)},
                             UserId(),
                             {"status", Integer(static_cast<int>(sessionType))},
                             CreatedAt()});
}

void AnalyticsEventSender::SendForumEventSession(const std::string& forumEventId,
                                                 std::int32_t sessionHash) {
  Send("forum_event_session",
       {{"forum_event_id", forumEventId}, {"session_hash", Integer(sessionHash)}, CreatedAt()});
}

}  // namespace Zorvan
