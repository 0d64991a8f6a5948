#pragma once

#include <cstdint>

namespace Zorvan {

// A member of a session. The relay counts them from 1 and never gives a number twice.
using PlayerRef = std::int32_t;
constexpr PlayerRef NoPlayer = -1;

// The same on all peers; 0 is none.
using ReplicatedObjectId = std::uint32_t;

// Where a remote call runs. All and Authority run inside the call on a caller who is among them.
enum class RpcTarget : std::uint8_t { All, Others, Authority };

}  // namespace Zorvan
