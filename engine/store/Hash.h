#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Zorvan {

// As in zlib: IEEE 802.3, reflected. A part's result as `start` goes on where that part ended.
std::uint32_t Crc32(std::string_view bytes, std::uint32_t start = 0);

// 64 lower-case hexadecimal digits.
std::string Sha256Hex(std::string_view bytes);

// A salted, slow hash in one text, fit to be stored. Tests lower the rounds to save time.
std::string HashPassword(std::string_view password, int rounds = 600'000);
bool IsPassword(std::string_view password, std::string_view hash);

}  // namespace Zorvan
