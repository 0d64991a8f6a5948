#pragma once

#include <string>
#include <string_view>

namespace Zorvan {

namespace LinkSharing {

enum class Outcome { Nothing, Sent, Copied };
using Escape = std::string (*)(std::string_view);

// Hands a message and a link to the messaging app. A device without one puts them on the
// clipboard, which the caller then tells the user.
Outcome OpenLineApp(const std::string& message, const std::string& url, Escape escape);

}  // namespace LinkSharing

}  // namespace Zorvan
