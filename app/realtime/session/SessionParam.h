#pragma once

#include <memory>
#include <string>

#include "app/realtime/session/AuthParam.h"
#include "app/realtime/session/SessionProperties.h"
#include "engine/core/Task.h"

namespace Zorvan {

class ILiveService;
class IMemberDataInjector;
class ISessionPatternProvider;
struct StartGameArgs;

// The session that a feature wants to be in; written with the names of its fields.
struct SessionParam {
  Task<StartGameArgs> BuildStartGameArgsAsync(ISessionPatternProvider& patternProvider,
                                              CancelToken token) const;

  // Any session of the lobby with room and these properties, in place of the named one.
  bool IsRandomJoin = false;
  std::string LobbyName;
  int MaxPlayer = 0;
  bool TextChatAllowed = false;
  Zorvan::AuthParam AuthParam;
  std::shared_ptr<SessionProperties> Properties = std::make_shared<SessionProperties>("");
  // It lives as long as the app.
  ILiveService* LiveService = nullptr;
  std::shared_ptr<IMemberDataInjector> MemberDataInjector;
  bool DisableClientSessionCreation = false;
  // The moderator channel is joined, also without text chat.
  bool GmAllowed = false;
  // All sessions of one master id share their text channel.
  bool TextChatShared = false;
};

}  // namespace Zorvan
