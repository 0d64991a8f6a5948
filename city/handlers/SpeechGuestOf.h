/*
 * Builds a SpeechGuest from the call's account id and its caller header's value.
 */
#pragma once

#include "city/server/Call.h"
#include "city/server/HttpServer.h"
#include "city/speech/SpeechGuest.h"

namespace Zorvan {

inline SpeechGuest SpeechGuestOf(const Call& call) {
  return {call.AccountId, call.Http.Headers.Get(HttpServer::CallerHeader)};
}

}  // namespace Zorvan
