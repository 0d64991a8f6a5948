/*
 * Lists the calls under /photon, which fall into three groups. The join and chat hooks send
 * reports that carry their own version and secret. Alive monitoring and CCU recording are open and
 * send no request. The two session id calls are secured and take ordinary request records.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/realtimesession/RealtimeSessionHookRecords.h"
#include "app/api/ops/realtimesession/RealtimeSessionRecords.h"

namespace Zorvan {

struct RealtimeSessionApi {
  API_GROUP(RealtimeSessionApi);
  OPERATION(RealtimeSessionAliveMonitoring, Get, "/photon/aliveMonitoring", Open, NoRequest,
            RealtimeSessionAliveMonitoringResponse);
  // The request type is the report, not the RealtimeSessionOnJoinRequest inside it, because the
  // report also holds the version and the secret. BodyField goes with the report types, which keep
  // the inner record in a field named Body.
  OPERATION(RealtimeSessionOnJoinPost, Post, "/photon/onJoin", NoClientVersion | BodyField,
            RealtimeSessionOnJoinReport, RealtimeSessionOnJoinResponse);
  // The three chat hooks share one report and one response. No field of the report names the
  // event, so the path alone tells a published message from a subscription or its end.
  OPERATION(RealtimeSessionOnPublishMessageToChatPost, Post, "/photon/onPublishMessageToChat",
            NoClientVersion | BodyField, RealtimeSessionWebhooksForChatReport,
            RealtimeSessionWebhooksForChatResponse);
  OPERATION(RealtimeSessionOnSubscribeToChatPost, Post, "/photon/onSubscribeToChat",
            NoClientVersion | BodyField, RealtimeSessionWebhooksForChatReport,
            RealtimeSessionWebhooksForChatResponse);
  OPERATION(RealtimeSessionOnUnsubscribeToChatPost, Post, "/photon/onUnsubscribeToChat",
            NoClientVersion | BodyField, RealtimeSessionWebhooksForChatReport,
            RealtimeSessionWebhooksForChatResponse);
  OPERATION(RealtimeSessionRecordCcuPost, Post, "/photon/recordCcu", Open, NoRequest,
            RealtimeSessionRecordCcuResponse);
  OPERATION(RealtimeSessionIdPatternPost, Post, "/photon/sessionIdPattern", Secured,
            RealtimeSessionIdPatternRequest, RealtimeSessionIdPatternResponse);
  OPERATION(RealtimeSessionIdReportPost, Post, "/photon/sessionIdReport", Secured,
            RealtimeSessionIdReportRequest, RealtimeSessionIdReportResponse);
};

}  // namespace Zorvan
