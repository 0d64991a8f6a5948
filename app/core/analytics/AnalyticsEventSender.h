#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/time/DateTime.h"

namespace Zorvan {

enum class EventSessionType { None = -1, Start = 0, End = 1 };

struct AnalyticsUser {
  std::string Id;
  bool IsIDaaSRegistered = false;
};

// Reports what users do, one operation for each event. The common values (who, in which session,
// when) are filled in here. Nothing is awaited and nothing fails.
class AnalyticsEventSender {
 public:
  // Who is signed in; set by whoever keeps the user's data.
  static std::function<AnalyticsUser()>& CurrentUser();
  // The id of the analytics session, empty outside one.
  static std::string& Session();

  static void LogCharacterCreateEvent();
  static void SendEmoteHistory(std::int32_t emoteId, const std::string& areaName);
  static void SendCameraHistory(const std::string& areaName, std::int32_t cameraId);
  static void SendAvatarChangeHistory(const std::string& avatarId, const std::string& costumeIds);
  static void SendAvatarClusterUpHistory();
  static void SendRoomEditHistory(const std::string& roomId);
  static void SendAreaVisitHistory(const std::string& areaName);
  static void SendLiveVisitHistory(std::int32_t liveId);
  static void SendAreaConnectionAmount(const std::string& areaName, std::int32_t userAmount,
                                       std::int32_t sessionHash);
  static void SendLiveConnectionAmount(std::int32_t liveId, std::int32_t userAmount,
                                       std::int32_t sessionHash);
  static void SendLiveCommentLog(std::int32_t liveId);
  static void SendUserSession(EventSessionType sessionType);
  static void SendRoomVisitHistory(const std::string& visitorId);
  static void SendEventStayDurationHistory(std::int32_t liveId, DateTime eventInUtcTime,
                                           DateTime eventOutUtcTime);
  static void SendAreaStayDurationHistory(std::int32_t areaId, DateTime eventInUtcTime,
                                          DateTime eventOutUtcTime);
  static void SendVoiceFrameLost(std::int32_t frameLost, const std::string& frameLostPerSecond,
                                 const std::string& frameLostPercent);
  static void SendAreaVoiceChatUser(std::int32_t areaId, DateTime eventInUtcTime,
                                    DateTime eventOutUtcTime);
  static void SendApiError(const std::string& apiName, std::int64_t errorCode,
                           const std::string& errorMessage);
  static void SendUnexpectedRealtimeError(const std::string& shutdownReason);
  static void SendExpoMiniGameSession(std::int32_t miniGameId, EventSessionType sessionType);
  static void SendForumEventSession(const std::string& forumEventId, std::int32_t sessionHash);
};

// 32 hexadecimal digits, another one at every call.
std::string NewHistoryId();

}  // namespace Zorvan
