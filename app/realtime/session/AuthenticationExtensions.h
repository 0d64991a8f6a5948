#pragma once

#include "engine/realtime/AuthenticationValues.h"

namespace Zorvan {

struct AuthParam;

// What the signed-in user shows to each of the three services.
namespace AuthenticationExtensions {

AuthenticationValues ToGameAuthValues(const AuthParam& param);
AuthenticationValues ToChatAuthValues(const AuthParam& param);
AuthenticationValues ToVoiceAuthValues(const AuthParam& param);

}  // namespace AuthenticationExtensions

}  // namespace Zorvan
