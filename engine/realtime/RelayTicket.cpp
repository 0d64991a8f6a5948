/*
 * Asks the city for a ticket with a JSON request and turns each outcome into a RelayTicket: a code
 * with host and port, or the reason for the refusal. Only a failed connection is tried again; an
 * HTTP answer is final, even an error. The request is built once, so all attempts send the same.
 */
#include "engine/realtime/RelayTicket.h"

#include "engine/core/Wait.h"
#include "engine/http/Url.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"
#include "engine/realtime/RealtimeSettings.h"
#include "engine/realtime/protocol/RelayLimits.h"
#include "engine/realtime/protocol/TicketRecords.h"

namespace Zorvan {

namespace {

// As long as each attempt keeps to its timeout, the whole takes at most 4 * 10 + 3 * 2 = 46
// seconds.
constexpr int Attempts = 4;
constexpr double SecondsBetweenAttempts = 2;
constexpr int TimeoutSeconds = 10;

HttpRequest RequestFor(const std::string& appId, const AuthenticationValues& values) {
  const RealtimeSettings& settings = RealtimeSettings::Current();
  RelayTicketRequest body{.Protocol = RelayLimits::ProtocolVersion,
                          .AppId = appId,
                          .Region = settings.FixedRegion,
                          .AppVersion = settings.AppVersion,
                          .UserId = values.UserId};
  // The values travel in two ways: post data inside the body, query parameters on the address.
  for (const auto& [key, value] : values.PostData) body.PostData.Add({key, value});
  const std::string query =
      JoinQuery({values.QueryParameters.begin(), values.QueryParameters.end()});
  return {.Method = "POST",
          .Url = settings.CityUrl + RelayTicketPath + (query.empty() ? "" : "?" + query),
          .Headers = {{"Content-Type", "application/json"}},
          .Body = ToJson(body),
          .TimeoutSeconds = TimeoutSeconds};
}

// Equal or higher protocols count as a wrong configuration. If the body can't be read the number
// stays 0, which is lower than any positive version.
SessionShutdownReason ReasonOfOtherVersion(const std::string& body) {
  std::int32_t cityProtocol = 0;
  try {
    cityProtocol = FromJson<RelayTicketRefusal>(body).Protocol;
  } catch (const JsonError&) {
    // It is so old that it doesn't say.
  }
  return cityProtocol < RelayLimits::ProtocolVersion
             ? SessionShutdownReason::OutdatedServer
             : SessionShutdownReason::IncompatibleConfiguration;
}

RelayTicket TicketOf(const HttpResponse& response, const std::string& host) {
  using Reason = SessionShutdownReason;
  if (response.Status == 401 || response.Status == 403) return {Reason::CustomAuthenticationFailed};
  // By the moderators of an event.
  if (response.Status == 423) return {Reason::DisconnectedByPluginLogic};
  // Asked for on the way back, while the account is there by another phone.
  if (response.Status == 410) return {Reason::AlreadyRunning};
  // The statuses with a reason of their own come before the general test, which would make them
  // all ConnectionRefused.
  if (response.Status == 409) return {ReasonOfOtherVersion(response.Body)};
  if (!response.IsSuccess()) return {Reason::ConnectionRefused};
  try {
    const auto answer = FromJson<RelayTicketResponse>(response.Body);
    // Refusal keeps its default Ok, which marks the ticket as good.
    return {.Code = answer.Ticket.Str(), .Host = host, .Port = answer.Port};
  } catch (const std::exception&) {
    // A success whose body can't be used is a refusal too, so the caller gets a reason and no
    // exception.
    return {Reason::ConnectionRefused};
  }
}

}  // namespace

Task<RelayTicket> RelayTicket::RequestAsync(std::string appId, AuthenticationValues values,
                                            CancelToken token) {
  const HttpRequest request = RequestFor(appId, values);
  for (int attempt = 1;; ++attempt) {
    const HttpResponse response = co_await SendHttp(request, token);
    // A status of 500 ends here as well, as ConnectionRefused.
    if (response.Result != HttpResult::ConnectionError) {
      co_return TicketOf(response, Url::Parse(request.Url).Host());
    }
    // Tested before the delay, so nobody waits after the last attempt.
    if (attempt == Attempts) co_return RelayTicket{SessionShutdownReason::ConnectionTimeout};
    co_await Delay(SecondsBetweenAttempts, token);
  }
}

}  // namespace Zorvan
