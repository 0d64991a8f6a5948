#pragma once

#include <string>

#include "engine/store/Hash.h"
#include "engine/store/Random.h"

namespace Zorvan {

// 64 hexadecimal digits that nobody can guess.
inline std::string NewToken() { return Sha256Hex(RandomBytes(32)); }

}  // namespace Zorvan
