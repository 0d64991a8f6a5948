/*
 * Signs the user in and out and keeps the session, the server clock and the campaign state in step
 * with the answers. A login first puts its token into ApiManager and then sends a heartbeat, which
 * sets the clock. RequestLogin starts from credentials, while RequestEasyLogin reuses the token
 * kept in the client state. Logout and deletion clear both places only after the server has
 * answered. The remaining methods mostly pass one request on and pick a member of its response.
 */
#include "app/api/facade/NetworkClientAccount.h"

#include <algorithm>
#include <stdexcept>

#include "app/api/client/ApiExceptions.h"
#include "app/api/client/ApiManager.h"
#include "app/api/client/ClientHost.h"
#include "app/api/client/IClientState.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/idcampaign/IdCampaignApi.h"
#include "app/api/ops/user/UserApi.h"
#include "app/core/util/StringExtensions.h"
#include "app/masterdata/tables/CampaignTables.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "engine/platform/Platform.h"
#include "engine/text/Terminal.h"

namespace Zorvan {

namespace {

IClientState& State() {
  return *ClientHost::Current().State;
}
Device& Phone() {
  return Platform::Current().Device();
}

// By the city's. Whoever signs in waits for it.
Task<> SetClockAsync(CancelToken token) {
  NetworkClient& client = NetworkClient::Current();
  // The heartbeat itself is silent, so the cover over the screen comes from ExecuteAsync. The
  // lambda is passed by value and lives on in that coroutine, although this function returns
  // before the heartbeat has ended.
  return client.ExecuteAsync([&client, token] { return client.RequestHeartBeat(token); });
}

bool HasQvId(const UserIdaasRefreshSocialIdLinkResponse& response) {
  return std::ranges::any_of(response.SocialIdLinks, [](const SocialIdLink& link) {
    return link.IdType == EnumSocialIdType::QVID;
  });
}

}  // namespace

NetworkClientAccount& NetworkClientAccount::Current() { return Client(); }

// Tries the normal entry, then the maintenance one, and changes local state only once the answer
// is known to be a login. The refused guest key leaves early with an empty id, before any token is
// touched.
Task<String> NetworkClientAccount::RequestLogin(bool isGuestLogin, EnumAccountType accountType,
                                                String uuid, String password, String endpointArn,
                                                CancelToken token) {
  const UserLoginRequest request{.AccountType = accountType,
                                 .ApplicationVersion = Phone().Info.AppVersion,
                                 .Os = "Android",
                                 .Language = GetSupportLanguage(),
                                 .AuthenticactionKey = uuid,
                                 .Password = password,
                                 .EndpointArn = endpointArn};
  // A guest has never typed what is wrong.
  const bool hasGuestKey = accountType == EnumAccountType::DEFAULT;
  // An accepted code comes back in the response for the check below instead of going to the error
  // policy. For account types other than DEFAULT the same code stays an error.
  const CallOptions options{
      .OnError = CodePolicy::ShowToTitle,
      .Accept = hasGuestKey ? AcceptedCodes(UserLoginResponseCode::_1002) : AcceptedCodes()};
  std::optional<UserLoginResponse> response;
  try {
    response = co_await Call(UserApi::UserLoginPost, request, token, options);
  } catch (const MaintenanceInProgressException&) {
  }
  // C++ allows no co_await inside a catch block, so the empty optional carries the maintenance
  // case out to here. Other exceptions pass through and no second request is made.
  if (!response) {
    response = co_await Call(UserApi::UserMaintenanceLoginPost, request, token, options);
  }

  if (response->ResponseCode == UserLoginResponseCode::_1002) co_return String();
  // Both conditions count: a guest login that the server answers with IsIdaasUser set is treated
  // as a full account, and its session is kept.
  const bool isGuest = isGuestLogin && !response->IsIdaasUser;
  // A guest's session is not handed over for keeping, but the next line still uses it for the
  // calls of this run.
  State().KeepLogin(response->UserId, isGuest ? "" : response->Session);
  // This has to come before the heartbeat, which is already a call of the signed-in user.
  ApiManager::SetAccessToken(response->Session);
  co_await SetClockAsync(token);
  Phone().CrashReports->SetUserId(response->UserId);
  co_return response->UserId;
}

// Gives false without a request when no token is kept. Otherwise the outcome depends on the
// response code alone, and a cancelled call counts as a failed login.
Task<bool> NetworkClientAccount::RequestEasyLogin(String endpointArn, CancelToken token) {
  const std::string loginToken = State().LoginAccessToken();
  if (loginToken.empty()) co_return false;
  // The request has no field for credentials, so the token must be in place before it is sent.
  ApiManager::SetAccessToken(loginToken);
  bool isSignedIn = false;
  try {
    const UserEasyLoginResponse response =
        co_await Call(UserApi::UserEasyLoginPost,
                      {.ApplicationVersion = Phone().Info.AppVersion,
                       .Os = Phone().Info.Platform == PlatformKind::IPhone ? "iOS" : "Android",
                       .Language = GetSupportLanguage(),
                       .EndpointArn = endpointArn},
                      token, {.OnError = CodePolicy::Return, .SuppressErrors = true});
    isSignedIn = response.ResponseCode == UserLoginResponseCode::_0;
  } catch (const Canceled&) {
  }
  if (!isSignedIn) {
    // Else whatever is sent while the user signs in anew would be refused, with an error to read.
    ApiManager::SetAccessToken("");
    co_return false;
  }
  // This stands outside the try block, so a cancellation here reaches the caller instead of
  // turning into false. The token stays set in that case.
  co_await SetClockAsync(token);
  co_return true;
}

Task<String> NetworkClientAccount::RequestRegister(String uuid, String password,
                                                   CancelToken token) {
  // The member pointer picks what the task yields, here the id alone rather than the whole
  // response.
  return Call<&UserRegisterResponse::UserId>(UserApi::UserRegisterPost,
                                             {.Uuid = uuid, .Password = password}, token);
}

Task<String> NetworkClientAccount::RequestUserIDaaSAuth(CancelToken token) {
  return Call<&UserIdaasAuthResponse::RedirectUrl>(UserApi::UserIdaasAuthPost, {}, token,
                                                   {.OnError = CodePolicy::ShowToTitle});
}

Task<String> NetworkClientAccount::RequestUserIdaasSocialEdit(CancelToken token) {
  return Call<&UserIdaasSocialEditResponse::RedirectUrl>(
      UserApi::UserIdaasSocialEditPost, {}, token, {.OnError = CodePolicy::ShowToTitle});
}

Task<UserIdaasRegisterResponseCode> NetworkClientAccount::RequestUserIDaaSRegister(
    EnumAccountType accountType, String code, String state, CancelToken token) {
  using Code = UserIdaasRegisterResponseCode;
  // The two accepted codes are returned like a success, so the caller has to compare the result
  // and cannot take a normal return as a completed registration.
  return Call<&UserIdaasRegisterResponse::ResponseCode>(
      UserApi::UserIdaasRegisterPost, {.AccountType = accountType, .Code = code, .State = state},
      token, {.OnError = CodePolicy::ShowToTitle, .Accept = {Code::_1102, Code::_1103}});
}

Task<UserIdaasRefreshSocialIdLinkResponse> NetworkClientAccount::RequestIdaasRefreshSocialIdLink(
    CancelToken token) {
  return Call(UserApi::User, {}, token, {.OnError = CodePolicy::Return});
}

// The result tells three cases apart. No campaign or no links gives an empty Campaign; a campaign
// without a reward to announce gives the campaign with IsReceived false; a reward to announce
// gives both. The reward is requested only once the link is found.
Task<IdCampaignReward> NetworkClientAccount::CheckAndLinkQvIdThenRequestReward(CancelToken token) {
  const Box<MasterIdCampaign> campaign = State().OpenIdCampaign();
  if (!campaign) {
    // The apps of the city's own performers would tell its host each time that one starts.
    if (Platform::IsWatched()) Terminal::Tell("期間内のキャンペーンが存在しません");
    co_return IdCampaignReward{};
  }
  // A failed refresh has no links, as if there were none.
  const UserIdaasRefreshSocialIdLinkResponse links =
      co_await RequestIdaasRefreshSocialIdLink(token);
  if (links.SocialIdLinks.empty()) co_return IdCampaignReward{};
  // Other accounts are linked, but not the one that counts. The campaign goes back with the
  // result, so the caller can still tell that one is open.
  if (!HasQvId(links)) co_return IdCampaignReward{.Campaign = campaign};

  // Recorded before the reward is requested, so the link stays known whatever code the server
  // answers.
  State().SetIdaasQvIdLinked(true);
  const IdCampaignReceiveResponseCode code =
      co_await Client().RequestIdCampaignReceive(campaign->Id, token);
  if (code == IdCampaignReceiveResponseCode::SUCCESS) {
    // The reward changes what the user owns, so the inventories are fetched again before the
    // caller hears of it.
    co_await Client().RequestUpdateCharacterInventories(token);
    co_return IdCampaignReward{true, campaign};
  }
  // Received before, but the user has not been told yet.
  const bool isNews =
      code == IdCampaignReceiveResponseCode::HAS_RECEIVED && !State().IsQvIdRewardDialogShown();
  // With HAS_RECEIVED and the dialog not yet shown this yields true. Once it has been shown, or
  // with another code, it yields false. The flag is only read here, not set.
  co_return IdCampaignReward{isNews, campaign};
}

Task<List<UserCheckExistsResponseResult>> NetworkClientAccount::RequestUserCheckExists(
    std::vector<String> userIds, CancelToken token) {
  return Call<&UserCheckExistsResponse::Result>(UserApi::UserCheckExistsPost, {.UserIds = userIds},
                                                token);
}

Task<> NetworkClientAccount::RequestHeartBeat(CancelToken token) {
  const UserHeartbeatResponse response =
      co_await Call(UserApi::UserHeartbeatPost, {}, token,
                    {.Level = RequestLevel::Silent, .OnError = CodePolicy::Return});
  // With any other code the clock keeps its former time, and the caller isn't told, as the task
  // has no result.
  if (response.ResponseCode == UserHeartbeatResponseCode::_0) {
    State().SetServerTime(response.DateTime);
  }
}

Task<UserIsLiverResponse> NetworkClientAccount::RequestIsLiver(CancelToken token) {
  return Call(UserApi::UserIsLiverPost, {}, token);
}

Task<UserSetLanguageResponse> NetworkClientAccount::RequestLanguageSetAsync(CancelToken token) {
  return Call(UserApi::UserSetLanguagePost, {.Language = GetSupportLanguage()}, token,
              {.Level = RequestLevel::Silent, .OnError = CodePolicy::ShowToTitle});
}

Task<UserGetLanguageResponse> NetworkClientAccount::RequestLanguageGetAsync(CancelToken token) {
  return Call(UserApi::UserGetLanguagePost, {}, token, {.OnError = CodePolicy::ShowToTitle});
}

Task<UserCheckBirthDateResponseCode> NetworkClientAccount::RequestCheckBirthDate(
    CancelToken token) {
  return Call<&UserCheckBirthDateResponse::ResponseCode>(UserApi::UserCheckBirthDatePost, {}, token,
                                                         {.OnError = CodePolicy::Return});
}

// The text "20010203" is sent as the number 20010203. Text that doesn't parse throws before a
// request is made, while a refusal by the server gives false.
Task<bool> NetworkClientAccount::RequestSetBirthDate(String birthDateString, CancelToken token) {
  const auto birthDate = StringExtensions::ParseNumber<std::int32_t>(birthDateString);
  if (!birthDate) throw std::invalid_argument("a birth date that is no number");
  const UserSetBirthDateResponse response =
      co_await Call(UserApi::UserSetBirthDatePost, {.BirthDate = *birthDate}, token,
                    {.OnError = CodePolicy::Return});
  co_return response.ResponseCode == UserSetBirthDateResponseCode::_0;
}

Task<UserLogoutResponse> NetworkClientAccount::RequestLogout(CancelToken token) {
  // The token is still needed for this call, so it is cleared afterwards. If the call throws, the
  // login remains as it was.
  UserLogoutResponse response = co_await Call(UserApi::UserLogoutPost, {}, token);
  ForgetLogin();
  co_return response;
}

Task<> NetworkClientAccount::RequestDelete(CancelToken token) {
  // As with logout, the login is forgotten only when the deletion went through without an
  // exception.
  co_await Run(UserApi::UserDeletePost, {}, token);
  ForgetLogin();
}

// Both copies have to go: the kept one would let RequestEasyLogin try again, and the one in
// ApiManager would go on serving later calls.
void NetworkClientAccount::ForgetLogin() {
  State().SetLoginAccessToken("");
  ApiManager::SetAccessToken("");
}

}  // namespace Zorvan
