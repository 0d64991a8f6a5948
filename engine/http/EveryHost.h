#pragma once

#include <string>

namespace Zorvan {

// Where this program finds every host, whatever its name leads to. Empty: where that leads. It is set
// before the first request.
inline std::string EveryHostAt;

}  // namespace Zorvan
