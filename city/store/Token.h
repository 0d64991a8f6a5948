#pragma once

#include <string>

#include "engine/store/Hash.h"
#include "engine/store/Random.h"
#include "engine/time/TimeSpan.h"

namespace Zorvan {

// Of an access token, from the last time that the app came with it.
inline constexpr TimeSpan TokenLife = TimeSpan::FromDays(90);

// 64 hexadecimal digits that nobody can guess.
inline std::string NewToken() { return Sha256Hex(RandomBytes(32)); }

}  // namespace Zorvan
