#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// A moderator's command that moves somebody in a realtime session.
struct GmCommandRequestData {
  RECORD(GmCommandRequestData, (String, Target), (String, SessionName), (String, Issuer));
};

struct RegisterGmCommandResult {
  bool Success = false;
  String Error;
  friend bool operator==(const RegisterGmCommandResult&, const RegisterGmCommandResult&) = default;
};

struct RegisterGmUserResult {
  bool Success = false;
  String Error;
  friend bool operator==(const RegisterGmUserResult&, const RegisterGmUserResult&) = default;
};

}  // namespace Zorvan
