#pragma once

#include <string>
#include <string_view>

namespace Zorvan {

// Other people's text as a piece of a text with tags: it shows as it was written, whatever it holds.
//   _messageText->SetText(Texts::InvitedByText({Plain(hostName)}));
std::string Plain(std::string_view text);

}  // namespace Zorvan
