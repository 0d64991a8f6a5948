/*
 * Turns the description of a wanted session into the arguments that start it. The pattern is
 * requested first, and the arguments are put together once it has arrived.
 */
#include "app/realtime/session/SessionParam.h"

#include "app/realtime/session/AuthenticationExtensions.h"
#include "app/realtime/session/ISessionPatternProvider.h"
#include "app/realtime/session/SessionPropExtension.h"
#include "engine/realtime/StartGameArgs.h"

namespace Zorvan {

namespace {

// Takes the parameters by value, since the coroutine can outlive the object it was called on. The
// properties are still shared and are read only after the wait.
Task<StartGameArgs> BuildAsync(SessionParam param, Task<std::string> patternRequest) {
  const std::string pattern = co_await patternRequest;
  StartGameArgs args{.PlayerCount = param.MaxPlayer,
                     .Properties = SessionPropExtension::ToDictionary(*param.Properties),
                     .CustomLobbyName = param.LobbyName,
                     .AuthValues = AuthenticationExtensions::ToGameAuthValues(param.AuthParam),
                     .DisableClientSessionCreation = param.DisableClientSessionCreation};
  if (!param.IsRandomJoin) {
    // The name "room" with the pattern "b" becomes "room_b"; an empty pattern leaves "room".
    args.SessionName = param.AuthParam.SessionName + (pattern.empty() ? "" : "_" + pattern);
  } else if (!pattern.empty()) {
    args.Properties["Pattern"] = pattern;
  }
  co_return args;
}

}  // namespace

Task<StartGameArgs> SessionParam::BuildStartGameArgsAsync(ISessionPatternProvider& patternProvider,
                                                          CancelToken token) const {
  return BuildAsync(*this, patternProvider.GetPatternAsync(AuthParam.SessionName, token));
}

}  // namespace Zorvan
