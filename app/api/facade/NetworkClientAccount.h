#pragma once

#include "app/api/facade/NetworkClientCore.h"

namespace Zorvan {

enum class EnumAccountType : std::int32_t;
enum class UserCheckBirthDateResponseCode : std::int32_t;
enum class UserIdaasRegisterResponseCode : std::int32_t;
struct MasterIdCampaign;
struct UserCheckExistsResponseResult;
struct UserGetLanguageResponse;
struct UserIdaasRefreshSocialIdLinkResponse;
struct UserIsLiverResponse;
struct UserLogoutResponse;
struct UserSetLanguageResponse;

// What the account-link campaign gave.
struct IdCampaignReward {
  bool IsReceived = false;
  Box<MasterIdCampaign> Campaign;
};

// Login, logout and what belongs to the account. Nobody else sets the access token.
class NetworkClientAccount : protected NetworkClientCore {
 public:
  static NetworkClientAccount& Current();

  // Gives the user's id; none when the server does not know the guest with these credentials.
  // During maintenance the server's second entry is tried.
  Task<String> RequestLogin(bool isGuestLogin, EnumAccountType accountType, String uuid,
                            String password, String endpointArn, CancelToken token = {});
  // Signs in with the token of an earlier login; false when that doesn't work out.
  Task<bool> RequestEasyLogin(String endpointArn, CancelToken token = {});
  // Registers a guest and gives the user's id.
  Task<String> RequestRegister(String uuid, String password, CancelToken token = {});

  // The ID service's page for signing in, and the one for linking social accounts.
  Task<String> RequestUserIDaaSAuth(CancelToken token = {});
  Task<String> RequestUserIdaasSocialEdit(CancelToken token = {});
  // Turns the signed-in guest into an account of the ID service. Either may belong to another one
  // already, which is for the caller to deal with.
  Task<UserIdaasRegisterResponseCode> RequestUserIDaaSRegister(EnumAccountType accountType,
                                                               String code, String state,
                                                               CancelToken token = {});
  Task<UserIdaasRefreshSocialIdLinkResponse> RequestIdaasRefreshSocialIdLink(
      CancelToken token = {});
  // Receives the reward of the open campaign when the maker's ID is linked.
  Task<IdCampaignReward> CheckAndLinkQvIdThenRequestReward(CancelToken token = {});

  Task<List<UserCheckExistsResponseResult>> RequestUserCheckExists(std::vector<String> userIds,
                                                                   CancelToken token = {});
  // Also sets the server clock.
  Task<> RequestHeartBeat(CancelToken token = {});
  Task<UserIsLiverResponse> RequestIsLiver(CancelToken token = {});
  Task<UserSetLanguageResponse> RequestLanguageSetAsync(CancelToken token = {});
  Task<UserGetLanguageResponse> RequestLanguageGetAsync(CancelToken token = {});
  Task<UserCheckBirthDateResponseCode> RequestCheckBirthDate(CancelToken token = {});
  // The date as eight digits: year, month, day.
  Task<bool> RequestSetBirthDate(String birthDateString, CancelToken token = {});

  Task<UserLogoutResponse> RequestLogout(CancelToken token = {});
  Task<> RequestDelete(CancelToken token = {});

 private:
  static void ForgetLogin();
};

}  // namespace Zorvan
