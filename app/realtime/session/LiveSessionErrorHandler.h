#pragma once

#include <string>

#include "app/realtime/session/SessionJoinResult.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct AuthParam;
struct SessionParam;

// Tells the user why a join failed. Each task ends when the dialog is closed.
class LiveSessionErrorHandler {
 public:
  static Task<> HandleAsync(const SessionParam& param, SessionJoinResult result);
  static Task<> HandleLobbyAsync(const std::string& lobbyName, const AuthParam& authParam,
                                 SessionJoinResult result);
  // The place was entered, and takes nobody more for now.
  static Task<> HandleNoBodyAsync();
  // For a series of tries: as long as another one follows, only what leads away at once is told.
  static void SetTriesAgain(bool triesAgain);

 private:
  static Task<> HandleGameIsFullAsync(const SessionParam& param);
  static Task<> HandleAuthFailedAsync(const std::string& lobbyName);
  static Task<> HandleTimeoutErrorAsync(const AuthParam& authParam);
};

}  // namespace Zorvan
