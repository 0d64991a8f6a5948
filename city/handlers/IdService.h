#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

struct Call;

// What the game server asks the ID service. A code from its sign-in page is good for one use within
// ten minutes, together with the state that came with it. Returns the ID-service user.
std::optional<std::int64_t> RedeemIdCode(Call& call, std::string_view code, std::string_view state);

}  // namespace Zorvan
