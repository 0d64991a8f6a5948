/*
 * Converts between bytes and Base64 text with OpenSSL's block functions, and adds the exact sizes
 * and the strictness that these leave to their caller.
 */
#include "engine/store/Base64.h"

#include <openssl/evp.h>

namespace Zorvan {

// Each 3 bytes, or a rest of them, become 4 characters: 4 bytes need (4 + 2) / 3 * 4 = 8, and one
// more for the zero, which the resize cuts off.
std::string EncodeBase64(std::string_view bytes) {
  // The encoder ends its text with a zero.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  const int length = EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                                     reinterpret_cast<const unsigned char*>(bytes.data()),
                                     static_cast<int>(bytes.size()));
  text.resize(static_cast<std::size_t>(length));
  return text;
}

std::optional<std::string> DecodeBase64(std::string_view text) {
  constexpr std::string_view blanks = " \t\r\n";
  text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
  text = text.substr(0, text.find_last_not_of(blanks) + 1);
  if (text.empty()) return std::string();

  const std::size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
  // The decoder itself lets inner blanks and padding pass.
  if (text.size() % 4 != 0 ||
      text.substr(0, text.size() - padding).find_first_of("= \t\r\n-") != std::string_view::npos) {
    return std::nullopt;
  }
  std::string bytes(text.size() / 4 * 3, '\0');
  const int length = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                     reinterpret_cast<const unsigned char*>(text.data()),
                                     static_cast<int>(text.size()));
  if (length < 0) return std::nullopt;
  // The decoder counts padding as zero bytes: "TQ==" gives 3, and taking off 2 leaves the single
  // byte "M".
  bytes.resize(static_cast<std::size_t>(length) - padding);
  return bytes;
}

}  // namespace Zorvan
