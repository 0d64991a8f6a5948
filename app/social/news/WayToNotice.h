#pragma once

#include <cstdint>
#include <optional>

namespace Zorvan {

class Button;

// Makes the button lead to the place of a notice, out of all dialogs. Without a place, and before
// the login, the button is hidden.
void ShowWayToNotice(Button& button, std::optional<std::int32_t> spawnPointId);

}  // namespace Zorvan
