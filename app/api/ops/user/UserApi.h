/*
 * Declares the operations under /user. Each OPERATION ties a name to its HTTP method, path, access
 * mode and the request and response records from UserRecords.h; one without input takes NoRequest.
 * The operations are linked through their records: what one answer returns, such as the Session
 * from a login or the HandoverPassword, is what a later step works with.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/user/UserRecords.h"

namespace Zorvan {

struct UserApi {
  API_GROUP(UserApi);
  OPERATION(UserLoginPost, Post, "/user/login", Open, UserLoginRequest, UserLoginResponse);
  // Shares both records with the plain login, so a field changed for one changes for the other as
  // well.
  OPERATION(UserMaintenanceLoginPost, Post, "/user/maintenanceLogin", Open, UserLoginRequest,
            UserLoginResponse);
  OPERATION(UserRegisterPost, Post, "/user/register", Open, UserRegisterRequest,
            UserRegisterResponse);
  // Secured, unlike the two logins above: the request carries no key or password, and the answer
  // brings no new Session.
  OPERATION(UserEasyLoginPost, Post, "/user/easyLogin", Secured, UserEasyLoginRequest,
            UserEasyLoginResponse);
  // Takes no input and can answer with a RedirectUrl; the Code and State belong to the request of
  // idaasRegister.
  OPERATION(UserIdaasAuthPost, Post, "/user/idaasAuth", Open, NoRequest, UserIdaasAuthResponse);
  OPERATION(UserIdaasRegisterPost, Post, "/user/idaasRegister", Secured, UserIdaasRegisterRequest,
            UserIdaasRegisterResponse);
  OPERATION(UserIdaasSocialEditPost, Post, "/user/idaasSocialEdit", Open, NoRequest,
            UserIdaasSocialEditResponse);
  // Refreshes the linked social accounts; the server knows it by this bare name.
  OPERATION(User, Post, "/user/idaasRefreshSocialIdLink", Secured, NoRequest,
            UserIdaasRefreshSocialIdLinkResponse);
  OPERATION(UserHeartbeatPost, Post, "/user/heartbeat", Secured, NoRequest, UserHeartbeatResponse);
  OPERATION(UserLogoutPost, Post, "/user/logout", Secured, NoRequest, UserLogoutResponse);
  OPERATION(UserDeletePost, Post, "/user/delete", Secured, NoRequest, UserDeleteResponse);
  OPERATION(UserCheckBirthDatePost, Post, "/user/checkBirthDate", Secured, NoRequest,
            UserCheckBirthDateResponse);
  OPERATION(UserSetBirthDatePost, Post, "/user/setBirthDate", Secured, UserSetBirthDateRequest,
            UserSetBirthDateResponse);
  OPERATION(UserGetLanguagePost, Post, "/user/getLanguage", Secured, NoRequest,
            UserGetLanguageResponse);
  OPERATION(UserSetLanguagePost, Post, "/user/setLanguage", Secured, UserSetLanguageRequest,
            UserSetLanguageResponse);
  OPERATION(UserCheckExistsPost, Post, "/user/checkExists", Secured, UserCheckExistsRequest,
            UserCheckExistsResponse);
  OPERATION(UserIsLiverPost, Post, "/user/isLiver", Secured, NoRequest, UserIsLiverResponse);
  // The names say Origin and Destination where the paths say From and To. The HandoverPassword in
  // this answer is a Required field of the handoverTo request.
  OPERATION(UserHandoverOriginPost, Post, "/user/handoverFrom", Secured, UserHandoverOriginRequest,
            UserHandoverOriginResponse);
  OPERATION(UserHandoverDestinationPost, Post, "/user/handoverTo", Secured,
            UserHandoverDestinationRequest, UserHandoverDestinationResponse);
  OPERATION(UserNftUpdatePost, Post, "/user/nft/update", Secured, UserNftUpdateRequest,
            UserNftUpdateResponse);
};

}  // namespace Zorvan
