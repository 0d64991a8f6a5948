/*
 * Builds the values with which the signed-in user logs in to the game, chat and voice services.
 * All three share ValuesFor and differ in the caller's name, and only the game service also hears
 * that the user is coming back.
 */
#include "app/realtime/session/AuthenticationExtensions.h"

#include "app/api/client/ApiManager.h"
#include "app/api/ops/realtimesession/RealtimeSessionHookRecords.h"
#include "app/realtime/session/AuthParam.h"
#include "app/realtime/session/ComingBack.h"
#include "app/user/SignedIn.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

// User, access token and app version are read at the moment of the call, so values should be built
// afresh for each login.
AuthenticationValues ValuesFor(const AuthParam& param, EnumRealtimeSessionServiceType caller) {
  AuthenticationValues values{
      .UserId = SignedIn::User().ID(),
      .PostData = {{"accessToken", ApiManager::Settings().AccessToken},
                   {"sessionName", param.SessionName},
                   {"masterVersion", param.MasterDataVersion},
                   {"caller", NameOf(caller)}},
      .QueryParameters = {{"clientVersion", Platform::Current().Device().Info.AppVersion}}};
  // Without a password the key is left out altogether, not sent empty.
  if (!param.Password.empty()) values.PostData["password"] = param.Password;
  return values;
}

}  // namespace

AuthenticationValues AuthenticationExtensions::ToGameAuthValues(const AuthParam& param) {
  AuthenticationValues values = ValuesFor(param, EnumRealtimeSessionServiceType::ROZIDA);
  // The ComingBack must still be held when the values are built, or the mark is missing.
  if (ComingBack::IsAny()) values.PostData["comesBack"] = "true";
  return values;
}

AuthenticationValues AuthenticationExtensions::ToChatAuthValues(const AuthParam& param) {
  return ValuesFor(param, EnumRealtimeSessionServiceType::CHAT);
}

AuthenticationValues AuthenticationExtensions::ToVoiceAuthValues(const AuthParam& param) {
  return ValuesFor(param, EnumRealtimeSessionServiceType::VOICE);
}

}  // namespace Zorvan
