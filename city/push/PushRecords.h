#pragma once

#include <string>
#include <string_view>

#include "engine/record/Record.h"
#include "engine/store/Hash.h"

namespace Zorvan {

// A device posts its key here, as the whole body, and gets what has come for it since.
inline constexpr const char* PushPath = "/push/collect";

// What the app hands to the game server. Messages can be sent with it, but not collected.
inline std::string PushTokenOf(std::string_view key) {
  return Sha256Hex(key);
}

struct PushValue {
  RECORD(PushValue, (String, Key), (String, Value));
};

struct PushNotice {
  RECORD(PushNotice, (String, Title), (String, Body), (List<PushValue>, Data));
};

struct PushCollection {
  RECORD(PushCollection, (List<PushNotice>, Notices));
};

}  // namespace Zorvan
