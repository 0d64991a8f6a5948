/*
 * Sends the requests for flags, notices, master data, links, bonuses and session ids. A method
 * names the operation, fills its request record and states, where the defaults don't fit, the
 * level and what an error code leads to. Call with a member pointer yields that one field of the
 * response, Call without one yields the whole record, and Run yields no value. The flag requests
 * go on to write into the client's state once the server has answered, and the two link requests
 * build an address from the answer.
 */
#include "app/api/facade/NetworkClientSystem.h"

#include "app/api/client/ApiManager.h"
#include "app/api/client/ClientHost.h"
#include "app/api/client/IClientState.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/api/ops/idcampaign/IdCampaignApi.h"
#include "app/api/ops/information/InformationApi.h"
#include "app/api/ops/link/LinkApi.h"
#include "app/api/ops/loginbonus/LoginBonusApi.h"
#include "app/api/ops/realtimesession/RealtimeSessionApi.h"
#include "app/api/ops/system/SystemApi.h"

namespace Zorvan {

namespace {

// A template, so that one loop serves both the SystemFlagDetail list of a read and the
// SystemFlagData vector of a write; it needs only Label and Value of an entry.
void UpdateSystemFlags(const auto& flags) {
  for (const auto& flag : flags) {
    ClientHost::Current().State->UpdateSystemFlag(flag.Label, flag.Value);
  }
}

}  // namespace

NetworkClientSystem& NetworkClientSystem::Current() { return Client(); }

Task<List<SystemFlagDetail>> NetworkClientSystem::RequestSystemFlagGet(std::vector<String> flags,
                                                                       CancelToken token) {
  List<SystemFlagDetail> details = co_await Call<&SystemFlagGetResponse::Flags>(
      SystemApi::SystemFlagGetPost, {.Flags = flags}, token, {.Level = RequestLevel::Silent});
  // Reached only when the request has succeeded. Flags that the answer doesn't name keep their
  // local value.
  UpdateSystemFlags(details);
  co_return details;
}

Task<> NetworkClientSystem::RequestSystemFlagSet(std::vector<SystemFlagData> flags,
                                                 CancelToken token) {
  // The server comes first: if Run throws, the local flags stay as they were. The flags are passed
  // without a move because the next line needs them again.
  co_await Run(SystemApi::SystemFlagSetPost, {.Flags = flags}, token);
  UpdateSystemFlags(flags);
}

// Wraps the flag in a vector of one for the overload above. That overload takes its parameters by
// value and so keeps them in its coroutine frame, which lets this function return before the
// request is done.
Task<> NetworkClientSystem::RequestSystemFlagSet(SystemFlagData flag, CancelToken token) {
  return RequestSystemFlagSet(std::vector<SystemFlagData>{std::move(flag)}, std::move(token));
}

Task<List<SystemInformations>> NetworkClientSystem::RequestSystemInformationList(
    int32_t offset, int32_t limit, CancelToken token) {
  return Call<&SystemInformationListResponse::Informations>(
      SystemApi::SystemInformationListPost,
      {.Language = GetSupportLanguage(), .Limit = limit, .Offset = offset}, token);
}

Task<Box<SystemInformationDetail>> NetworkClientSystem::RequestSystemInformationGet(
    int64_t id, CancelToken token) {
  return Call<&SystemInformationGetResponse::Information>(
      SystemApi::SystemInformationGetPost, {.Id = id, .Language = GetSupportLanguage()}, token);
}

// isSilent chooses only what an error code leads to; the level is separate. With isSilent true and
// the level left out, the request still runs as RequestLevel::Block, so a caller who wants neither
// must pass both.
Task<List<SystemInformations>> NetworkClientSystem::RequestInformationList(
    int32_t offset, int32_t limit, bool isSilent, CancelToken token, RequestLevel level) {
  return Call<&InformationListResponse::Informations>(
      InformationApi::InformationListPost, {.Limit = limit, .Offset = offset}, token,
      {.Level = level, .OnError = isSilent ? CodePolicy::Cancel : CodePolicy::Show});
}

Task<Box<SystemInformationDetail>> NetworkClientSystem::RequestInformationGet(int64_t id,
                                                                              CancelToken token) {
  return Call<&InformationGetResponse::Information>(InformationApi::InformationGetPost, {.Id = id},
                                                    token);
}

// Takes no token and passes an empty one, so a caller has no means to cancel it.
Task<DateTime> NetworkClientSystem::RequestSystemTimeGet() {
  return Call<&SystemTimeGetResponse::RealTime>(
      SystemApi::SystemTimeGetPost, {}, {},
      {.Level = RequestLevel::Silent, .OnError = CodePolicy::Cancel});
}

Task<SystemMasterdataGetResponse> NetworkClientSystem::RequestMasterDataAsync(CancelToken token) {
  return Call(SystemApi::SystemMasterdataGetPost, {}, token, {.OnError = CodePolicy::Cancel});
}

// Sends the same operation as RequestMasterDataAsync, but at the silent level, with errors
// suppressed and without a caller's token.
Task<SystemMasterdataGetResponse> NetworkClientSystem::RequestMasterDataUnseenAsync() {
  return Call(
      SystemApi::SystemMasterdataGetPost, {}, {},
      {.Level = RequestLevel::Silent, .OnError = CodePolicy::Cancel, .SuppressErrors = true});
}

Task<SystemMasterdataGetVersionUpdateTextResponse>
NetworkClientSystem::RequestMasterDataVersionErrorMessageAsync(CancelToken token) {
  return Call(SystemApi::SystemMasterdataGetVersionUpdateTextPost, {}, token,
              {.OnError = CodePolicy::Cancel});
}

Task<std::string> NetworkClientSystem::GetSystemLinkShort(String url, CancelToken token) {
  // Waits for the code because the address can't be built without it: the short code abc gives
  // APIUrl followed by /link/abc.
  const String shortCode = co_await Call<&SystemLinkShortPublishResponse::ShortCode>(
      SystemApi::SystemLinkShortPublishPost, {.Url = url}, token);
  co_return ZorvanServiceSettings::Current().APIUrl + "/link/" + shortCode.Str();
}

Task<std::string> NetworkClientSystem::RequestLinkRedirectUrlPublishAsync(
    int32_t masterLinkRedirectUrlId, CancelToken token) {
  const Uuid uuid = co_await Call<&LinkRedirectUrlPublishResponse::Uuid>(
      LinkApi::LinkRedirectUrlPublishPost, {.MasterLinkRedirectUrlId = masterLinkRedirectUrlId},
      token);
  // Built on the BasePath of the ApiManager, not on the APIUrl that GetSystemLinkShort uses, so
  // the two links can differ in their first part.
  co_return ApiManager::Settings().BasePath + "/link/redirectUrl/to/" + uuid.ToString();
}

Task<List<LoginBonus>> NetworkClientSystem::RequestLoginBonus(CancelToken token) {
  return Call<&LoginBonusReceiveResponse::LoginBonuses>(LoginBonusApi::LoginBonusReceivePost, {},
                                                        token);
}

Task<List<int32_t>> NetworkClientSystem::CheckLoginBonus(CancelToken token) {
  return Call<&LoginBonusReceivableListResponse::MasterLoginBonusIds>(
      LoginBonusApi::LoginBonusReceivableListPost, {}, token);
}

Task<IdCampaignReceiveResponseCode> NetworkClientSystem::RequestIdCampaignReceive(
    int32_t masterIdCampaignId, CancelToken token) {
  // The response code is itself the result, so the policy is Return and the caller has to tell the
  // cases apart.
  return Call<&IdCampaignReceiveResponse::ResponseCode>(IdCampaignApi::IdCampaignReceive,
                                                        {.MasterIdCampaignId = masterIdCampaignId},
                                                        token, {.OnError = CodePolicy::Return});
}

Task<> NetworkClientSystem::ReportRealtimeSessionIdAsync(String sessionName, CancelToken token) {
  return Run(RealtimeSessionApi::RealtimeSessionIdReportPost, {.Id = sessionName}, token,
             {.OnError = CodePolicy::Cancel});
}

Task<RealtimeSessionIdPatternResponse> NetworkClientSystem::GetRealtimeSessionIdPatternAsync(
    String sessionName, CancelToken token) {
  // The session name travels as SessionName here but as Id in the report above. The policy also
  // differs: ShowToTitle here, Cancel there.
  return Call(RealtimeSessionApi::RealtimeSessionIdPatternPost, {.SessionName = sessionName}, token,
              {.OnError = CodePolicy::ShowToTitle});
}

}  // namespace Zorvan
