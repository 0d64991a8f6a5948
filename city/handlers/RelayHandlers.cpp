/*
 * Answers an app that wants a ticket for the relay, and logs when one reports that it got no
 * answer by UDP. A ticket request is parsed, checked for its protocol version, signed in by its
 * token and turned into an admission; then the visit is counted and the ticket issued. Refusals
 * along the way are thrown as HttpError, but another protocol version gets a 409 whose body names
 * the version expected here.
 */
#include <algorithm>

#include "app/api/ops/realtimesession/RealtimeSessionApi.h"
#include "city/City.h"
#include "city/content/UserText.h"
#include "city/relay/Relay.h"
#include "city/server/Call.h"
#include "city/server/HttpError.h"
#include "city/store/Characters.h"
#include "city/store/Visits.h"
#include "engine/json/Json.h"
#include "engine/realtime/protocol/RelayLimits.h"
#include "engine/realtime/protocol/TicketRecords.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

constexpr std::size_t LongestPlace = 200;

RelayTicketRequest ReadTicketRequest(const Call& call) {
  try {
    return FromJson<RelayTicketRequest>(call.Http.Body.value_or(""));
  } catch (const JsonError& error) {
    throw HttpError(400, error.what());
  }
}

// The first entry with the key wins. A missing key and an empty value look the same to the caller.
std::string ValueOf(const RelayTicketRequest& request, std::string_view key) {
  for (const RelayTicketValue& value : request.PostData) {
    if (value.Key == key) return value.Value.Str();
  }
  return {};
}

RelayService ServiceOf(const std::string& caller) {
  if (caller == NameOf(EnumRealtimeSessionServiceType::ROZIDA)) return RelayService::Session;
  if (caller == NameOf(EnumRealtimeSessionServiceType::CHAT)) return RelayService::Chat;
  if (caller == NameOf(EnumRealtimeSessionServiceType::VOICE)) return RelayService::Voice;
  throw HttpError(400, "unknown caller");
}

// An app that has lost its line comes back by itself, however long ago its user has put it down.
bool HasGoneOnByAnotherPhone(const Call& call, const Admission& admission) {
  // Phones are told apart by the hash that Admit puts into Phone, so the same token counts as the
  // same phone.
  return std::ranges::any_of(call.Town.Relay().Admissions(), [&](const Admission& other) {
    return other.IsOfSameVisit(admission) && other.Phone != admission.Phone;
  });
}

// The user whom the request names counts for nothing: the token says who it is.
Admission Admit(Call& call, const RelayTicketRequest& request) {
  const std::string token = ValueOf(request, "accessToken");
  // Must come first: the checks below read the account and the character from the call.
  SignInWithToken(call, token);
  if (!call.AccountId || call.CharacterId.empty()) throw HttpError(401, "not signed in");
  if (call.Town.IsInMaintenance() && !call.IsGameMaster) throw HttpError(503, "maintenance");
  // The host reads it where somebody is reported.
  const std::string place = ValueOf(request, "sessionName");
  if (!IsLine(place, LongestPlace)) throw HttpError(400, "no such place");
  Admission admission = Admission::Of(
      call, {.Service = ServiceOf(ValueOf(request, "caller")),
             .Kind = {request.AppId.Str(), request.Region.Str(), request.AppVersion.Str()},
             .Place = place,
             .Password = ValueOf(request, "password")});
  // Has to be set before the check below, which compares it with the phones already admitted.
  admission.Phone = Sha256Hex(token);
  // Any text in comesBack counts as yes, even "false".
  if (!ValueOf(request, "comesBack").empty() && HasGoneOnByAnotherPhone(call, admission))
    throw HttpError(410, "gone on by another phone");
  return admission;
}

HttpResponse IssueTicket(Call& call, const PathValues&) {
  const RelayTicketRequest request = ReadTicketRequest(call);
  // Comes before the sign-in, so that an app with another protocol learns the right version even
  // if its token is no good.
  if (request.Protocol != RelayLimits::ProtocolVersion)
    return HttpResponse::Answer(409, ToJson(RelayTicketRefusal{RelayLimits::ProtocolVersion}));
  Relay& relay = call.Town.Relay();
  const Admission admission = Admit(call, request);
  // Stands after Admit, so that a refused request isn't counted as a visit.
  Visits::Count(call, admission);
  const RelayTicketResponse answer{relay.IssueTicket(admission), relay.Port};
  return HttpResponse::Answer(
      200, ToJson(answer), {{"Content-Type", "application/json"}, {"Cache-Control", "no-store"}});
}

// An app that got its ticket and then no answer. Only the operator can do something about that.
RealtimeSessionIdReportResponse NoteSilence(Call& call, const RealtimeSessionIdReportRequest&) {
  const std::string port = std::to_string(call.Town.Relay().Port);
  call.Town.Log().Note("Somebody heard nothing from this city by UDP and got into no place: port " +
                       port + " must be open, and forwarded by a router, for UDP as well as TCP");
  return {};
}

}  // namespace

void AddRelayHandlers(Handlers& handlers) {
  // The report has a typed request and answer; the ticket sets its own status and headers and so
  // is registered as a page.
  handlers.On(RealtimeSessionApi::RealtimeSessionIdReportPost, NoteSilence);
  handlers.OnPage(ApiMethod::Post, RelayTicketPath, IssueTicket);
}

}  // namespace Zorvan
