#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

// Encrypts a text so that only who knows the secret can read it, and nobody can change it. The
// secret must be one that can't be guessed, such as a token: a password is not.
std::string Seal(std::string_view text, std::string_view secret);
// None when it was sealed with another secret, or changed.
std::optional<std::string> Unseal(std::string_view sealed, std::string_view secret);

}  // namespace Zorvan
