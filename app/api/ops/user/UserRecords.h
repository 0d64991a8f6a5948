/*
 * Defines what the /user operations send and receive. Each answer has its own response code type,
 * except that the logins share one, and its ResponseCode is Required. Most other answer fields are
 * not, so a reader has to look at the code first and be ready for a missing value. Every code list
 * contains 0, named either _0 or SUCCESS, and the remaining names just repeat their numbers.
 */
#pragma once

#include "app/api/ops/EnumSupportLanguage.h"
#include "app/api/ops/user/SocialIdLink.h"
#include "engine/record/Record.h"

namespace Zorvan {

// Not interchangeable with EnumSocialIdType, although the names overlap: LINE is 3 here and 4
// there, FACEBOOK is 5 here and 3 there. Convert by name, never by number.
TEXT_ENUM(EnumAccountType, (DEFAULT, 1), (GOOGLE, 2), (LINE, 3), (TWITTER, 4), (FACEBOOK, 5));

// Shared by the login, the maintenance login and the login with a stored token.
RESPONSE_CODE(UserLoginResponseCode, 0x1EFCA98A, (_0, 0), (_1002, 1002), (_1005, 1005),
              (_1006, 1006), (_1007, 1007), (_1008, 1008), (_1031, 1031));

// Serves the plain and the maintenance login. EndpointArn is the one field that may be left out.
struct UserLoginRequest {
  RECORD(UserLoginRequest,
         (EnumAccountType, AccountType, Required),
         (String, ApplicationVersion, Required),
         (String, Os, Required),
         (EnumSupportLanguage, Language, Required),
         (String, AuthenticactionKey, Required),
         (String, Password, Required),
         (String, EndpointArn));
};

// Session and UserId are not Required, so an answer that carries just a code is still a valid
// record.
struct UserLoginResponse {
  RECORD(UserLoginResponse,
         (UserLoginResponseCode, ResponseCode, Required),
         (String, Session),  // the access token from now on
         (String, UserId),
         (bool, IsIdaasUser));  // whoever comes as a guest may have linked the ID service since
};

// The login request without AccountType, key and password; what remains describes the app and the
// device.
struct UserEasyLoginRequest {
  RECORD(UserEasyLoginRequest,
         (String, ApplicationVersion, Required),
         (String, Os, Required),
         (EnumSupportLanguage, Language, Required),
         (String, EndpointArn));
};

// Holds a code and nothing else, so after this login the caller goes on with the Session it
// already had.
struct UserEasyLoginResponse {
  RECORD(UserEasyLoginResponse, (UserLoginResponseCode, ResponseCode, Required));
};

RESPONSE_CODE(UserRegisterResponseCode, 0xB5FF89E4, (_0, 0), (_1001, 1001));

// Password is Required here and in UserLoginRequest, so the caller has to keep it beyond
// registration.
struct UserRegisterRequest {
  RECORD(UserRegisterRequest, (String, Uuid, Required), (String, Password, Required));
};

// UserId is Required here, whereas in UserLoginResponse it may be missing.
struct UserRegisterResponse {
  RECORD(UserRegisterResponse,
         (UserRegisterResponseCode, ResponseCode, Required),
         (String, UserId, Required));
};

RESPONSE_CODE(UserIdaasAuthResponseCode, 0xA8968CA3, (_0, 0), (_1401, 1401));

struct UserIdaasAuthResponse {
  RECORD(UserIdaasAuthResponse,
         (UserIdaasAuthResponseCode, ResponseCode, Required),
         (String, RedirectUrl));
};

RESPONSE_CODE(UserIdaasRegisterResponseCode, 0x6301CFF7, (_0, 0), (_1101, 1101), (_1102, 1102),
              (_1103, 1103));

// All three fields are Required: the Code and State count only together with the AccountType they
// were obtained for.
struct UserIdaasRegisterRequest {
  RECORD(UserIdaasRegisterRequest,
         (EnumAccountType, AccountType, Required),
         (String, Code, Required),
         (String, State, Required));
};

struct UserIdaasRegisterResponse {
  RECORD(UserIdaasRegisterResponse, (UserIdaasRegisterResponseCode, ResponseCode, Required));
};

RESPONSE_CODE(UserIdaasSocialEditResponseCode, 0xC1A5CEA5, (_0, 0));

struct UserIdaasSocialEditResponse {
  RECORD(UserIdaasSocialEditResponse,
         (UserIdaasSocialEditResponseCode, ResponseCode, Required),
         (String, RedirectUrl));
};

RESPONSE_CODE(UserIdaasRefreshSocialIdLinkResponseCode, 0x4DF8464E, (SUCCESS, 0));

// Two things can be absent: the whole list, and the IdType inside a single link, which is a
// std::optional. Check both before use.
struct UserIdaasRefreshSocialIdLinkResponse {
  RECORD(UserIdaasRefreshSocialIdLinkResponse,
         (UserIdaasRefreshSocialIdLinkResponseCode, ResponseCode, Required),
         (List<SocialIdLink>, SocialIdLinks));
};

RESPONSE_CODE(UserHeartbeatResponseCode, 0x00A5D4AA, (_0, 0));

// Gives the time twice, as whole seconds and as a DateTime. The type is written ::Zorvan::DateTime
// because the field has the same name and would otherwise hide the type within the struct.
struct UserHeartbeatResponse {
  RECORD(UserHeartbeatResponse,
         (UserHeartbeatResponseCode, ResponseCode, Required),
         (int64_t, UnixtimestampSeconds),
         (::Zorvan::DateTime, DateTime));
};

RESPONSE_CODE(UserLogoutResponseCode, 0xEAF944A2, (_0, 0));

// RedirectUrl may be missing, so a logout can be complete without any page to open.
struct UserLogoutResponse {
  RECORD(UserLogoutResponse,
         (UserLogoutResponseCode, ResponseCode, Required),
         (bool, IsIdaasUser),
         (String, RedirectUrl));
};

RESPONSE_CODE(UserDeleteResponseCode, 0x06CEFD75, (_0, 0), (_1201, 1201), (_1202, 1202));

struct UserDeleteResponse {
  RECORD(UserDeleteResponse, (UserDeleteResponseCode, ResponseCode, Required));
};

RESPONSE_CODE(UserCheckBirthDateResponseCode, 0xEC4F6A14, (_0, 0), (_1601, 1601), (_1602, 1602),
              (_1603, 1603));

struct UserCheckBirthDateResponse {
  RECORD(UserCheckBirthDateResponse, (UserCheckBirthDateResponseCode, ResponseCode, Required));
};

RESPONSE_CODE(UserSetBirthDateResponseCode, 0xF45E2707, (_0, 0), (_1501, 1501), (_1502, 1502));

// 31 January 2000 becomes 2000 * 10000 + 1 * 100 + 31 = 20000131, which fits easily into int32_t.
// Leading zeros of month and day must be kept: 131, not 31 or 11.
struct UserSetBirthDateRequest {
  // Year, month and day as the digits of one number: yyyymmdd.
  RECORD(UserSetBirthDateRequest, (int32_t, BirthDate, Required));
};

struct UserSetBirthDateResponse {
  RECORD(UserSetBirthDateResponse, (UserSetBirthDateResponseCode, ResponseCode, Required));
};

RESPONSE_CODE(UserGetLanguageResponseCode, 0x2646C9A9, (SUCCESS, 0));

// The std::optional lets an answer carry no language at all, which a plain enum value could not
// express.
struct UserGetLanguageResponse {
  RECORD(UserGetLanguageResponse,
         (UserGetLanguageResponseCode, ResponseCode, Required),
         (std::optional<EnumSupportLanguage>, Language));
};

RESPONSE_CODE(UserSetLanguageResponseCode, 0x2768EE76, (SUCCESS, 0));

struct UserSetLanguageRequest {
  RECORD(UserSetLanguageRequest, (EnumSupportLanguage, Language, Required));
};

struct UserSetLanguageResponse {
  RECORD(UserSetLanguageResponse, (UserSetLanguageResponseCode, ResponseCode, Required));
};

RESPONSE_CODE(UserCheckExistsResponseCode, 0xC90AD118, (SUCCESS, 0));

// Asks about many users in one call; the answer names the UserId in each result, so results can be
// matched by id instead of by position.
struct UserCheckExistsRequest {
  RECORD(UserCheckExistsRequest, (List<String>, UserIds, Required));
};

// CharacterName is Required even where IsExists is false, so test IsExists and not whether a name
// came.
struct UserCheckExistsResponseResult {
  RECORD(UserCheckExistsResponseResult,
         (String, UserId, Required),
         (String, CharacterName, Required),
         (bool, IsExists, Required));
};

struct UserCheckExistsResponse {
  RECORD(UserCheckExistsResponse,
         (UserCheckExistsResponseCode, ResponseCode, Required),
         (List<UserCheckExistsResponseResult>, Result));
};

RESPONSE_CODE(UserIsLiverResponseCode, 0x5A85B5D4, (SUCCESS, 0));

struct UserIsLiverResponse {
  RECORD(UserIsLiverResponse,
         (UserIsLiverResponseCode, ResponseCode, Required),
         (bool, IsLiver),
         (bool, IsStreaming),
         (int32_t, MasterLiverRankId));
};

RESPONSE_CODE(UserHandoverOriginResponseCode, 0xDE18F695, (_0, 0), (_1003, 1003));

// Uuid is a plain String here, but a ::Zorvan::Uuid in UserHandoverDestinationRequest.
struct UserHandoverOriginRequest {
  RECORD(UserHandoverOriginRequest, (String, Uuid, Required));
};

// The HandoverPassword has to reach the other device, which sends it in
// UserHandoverDestinationRequest.
struct UserHandoverOriginResponse {
  RECORD(UserHandoverOriginResponse,
         (UserHandoverOriginResponseCode, ResponseCode, Required),
         (String, UserId),
         (String, HandoverPassword));
};

RESPONSE_CODE(UserHandoverDestinationResponseCode, 0x5E506CFD, (_0, 0), (_1004, 1004));

// ::Zorvan::Uuid is written in full for the same reason as DateTime in UserHeartbeatResponse: the
// field bears the name of its type.
struct UserHandoverDestinationRequest {
  RECORD(UserHandoverDestinationRequest,
         (String, HandoverPassword, Required),
         (::Zorvan::Uuid, Uuid, Required));
};

struct UserHandoverDestinationResponse {
  RECORD(UserHandoverDestinationResponse,
         (UserHandoverDestinationResponseCode, ResponseCode, Required),
         (String, UserId));
};

struct NftProfile {
  RECORD(NftProfile, (String, MetamaskAddress));
};

RESPONSE_CODE(UserNftUpdateResponseCode, 0xE9F49E54, (_0, 0), (_1301, 1301), (_1302, 1302),
              (_1303, 1303));

// NftProperties itself must be sent, but the MetamaskAddress inside it may be left out.
struct UserNftUpdateRequest {
  RECORD(UserNftUpdateRequest, (Box<NftProfile>, NftProperties, Required));
};

struct UserNftUpdateResponse {
  RECORD(UserNftUpdateResponse, (UserNftUpdateResponseCode, ResponseCode, Required));
};

}  // namespace Zorvan
