/*
 * Holds the records of the join hook and the chat hooks. Each hook sends a report, which wraps the
 * actual request in its Body, and gets back a response with a required result code. Many fields
 * name their key through WireKey, so such a field can be renamed in C++ without changing the key,
 * as long as the WireKey text stays.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// What the realtime services tell the server. The results travel as numbers, most keys as they
// stand.
ZORVAN_ENUM(RealtimeSessionOnJoinResponseCode, Number, 0x757894D5, (NUMBER_0, 0), (NUMBER_1, 1),
            (NUMBER_2, 2), (NUMBER_3, 3));
// Chat hooks know two results where joining knows four, so 2 and 3 have no name here.
ZORVAN_ENUM(RealtimeSessionWebhooksForChatResponseCode, Number, 0xA1E99CA9, (NUMBER_0, 0),
            (NUMBER_1, 1));
TEXT_ENUM(EnumRealtimeSessionServiceType, (ROZIDA, 1), (VOICE, 2), (CHAT, 3));
TEXT_ENUM(RealtimeSessionChatChannelType, (Public, 1), (Private, 2));

struct RealtimeSessionOnJoinRequest {
  // Only the session name is required. Token, GM id, password and caller can each be missing, so a
  // receiver has to cope with every combination of them.
  RECORD(RealtimeSessionOnJoinRequest,
         (String, AccessToken),
         (String, GmId),
         (String, SessionName, Required),
         (String, Password),
         (std::optional<EnumRealtimeSessionServiceType>, Caller));
};

struct RealtimeSessionRoomDetail {
  // No field is required, and CreatedAt and Timestamp are texts rather than DateTime, so whoever
  // needs them as times must parse them.
  RECORD(RealtimeSessionRoomDetail,
         (String, RoomName),
         (String, RoomDescription),
         (String, OwnerId),
         (String, CreatedAt),
         (List<String>, ParticipantIds),
         (String, Timestamp),
         (String, Timetable));
};

struct RealtimeSessionOnJoinResponse {
  // The room details come in Data and aren't required, so a result code alone is a complete
  // response.
  RECORD(RealtimeSessionOnJoinResponse,
         (RealtimeSessionOnJoinResponseCode, ResultCode, Required, WireKey("ResultCode")),
         (String, Message, WireKey("Message")),
         (String, UserId, WireKey("UserId")),
         (String, Nickname, WireKey("Nickname")),
         (String, AuthCookie, WireKey("AuthCookie")),
         (Box<RealtimeSessionRoomDetail>, Data, WireKey("Data")));
};

struct RealtimeSessionWebhooksForChatRequest {
  // One record serves publishing, subscribing and unsubscribing. Message, UsersPair and the
  // history fields therefore aren't required, while app, channel and user are.
  RECORD(RealtimeSessionWebhooksForChatRequest,
         (String, AppId, Required, WireKey("AppId")),
         (String, AppVersion, Required, WireKey("AppVersion")),
         (RealtimeSessionChatChannelType, ChannelType, Required, WireKey("ChannelType")),
         (String, ChannelName, Required, WireKey("ChannelName")),
         (int32_t, HistoryLen, WireKey("HistoryLen")),
         (int64_t, HistoryCount, WireKey("HistoryCount")),
         (String, UserId, Required, WireKey("UserId")),
         (List<String>, UsersPair, WireKey("UsersPair")),
         (String, Message, WireKey("Message")));
};

struct RealtimeSessionWebhooksForChatResponse {
  RECORD(RealtimeSessionWebhooksForChatResponse,
         (RealtimeSessionWebhooksForChatResponseCode, ResultCode, Required, WireKey("ResultCode")),
         (String, DebugMessage, WireKey("DebugMessage")),
         (String, Data, WireKey("Data")));
};

// The reports name their version and secret next to the record.
struct RealtimeSessionOnJoinReport {
  // Version and secret are required but the Body is not, so check that it is there before reading
  // the session name from it.
  RECORD(RealtimeSessionOnJoinReport,
         (String, ApiVersion, Required),
         (String, Secret, Required),
         (Box<RealtimeSessionOnJoinRequest>, Body));
};

struct RealtimeSessionWebhooksForChatReport {
  RECORD(RealtimeSessionWebhooksForChatReport,
         (String, ApiVersion, Required),
         (String, Secret, Required),
         (Box<RealtimeSessionWebhooksForChatRequest>, Body));
};

}  // namespace Zorvan
