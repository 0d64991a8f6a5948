/*
 * Computes checksums and digests with zlib and OpenSSL, and turns passwords into text that can be
 * stored. HashPassword joins scheme, rounds, salt and derived key with '$'. IsPassword splits such
 * a text and derives a key again with the rounds and salt it finds there, so stored hashes still
 * match after the default rounds change. Both rely on DeriveKey giving the same key for the same
 * input.
 */
#include "engine/store/Hash.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/sha.h>
#include <zlib.h>

#include <charconv>

#include "engine/store/Base64.h"
#include "engine/store/Random.h"

namespace Zorvan {

namespace {

constexpr std::string_view PasswordScheme = "pbkdf2-sha256";

std::string DeriveKey(std::string_view password, std::string_view salt, int rounds) {
  std::string key(SHA256_DIGEST_LENGTH, '\0');
  if (PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()),
                        reinterpret_cast<const unsigned char*>(salt.data()),
                        static_cast<int>(salt.size()), rounds, EVP_sha256(),
                        static_cast<int>(key.size()),
                        reinterpret_cast<unsigned char*>(key.data())) != 1) {
    throw std::runtime_error("The password can't be hashed.");
  }
  return key;
}

}  // namespace

std::uint32_t Crc32(std::string_view bytes, std::uint32_t start) {
  return static_cast<std::uint32_t>(
      crc32_z(start, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

std::string Sha256Hex(std::string_view bytes) {
  unsigned char digest[SHA256_DIGEST_LENGTH];
  SHA256(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), digest);
  constexpr char digits[] = "0123456789abcdef";
  std::string text;
  // The high half comes first: 0x3C gives '3' and then 'c'.
  for (unsigned char byte : digest) text += {digits[byte >> 4], digits[byte & 15]};
  return text;
}

std::string HashPassword(std::string_view password, int rounds) {
  const std::string salt = RandomBytes(16);
  return std::string(PasswordScheme) + "$" + std::to_string(rounds) + "$" + EncodeBase64(salt) +
         "$" + EncodeBase64(DeriveKey(password, salt, rounds));
}

bool IsPassword(std::string_view password, std::string_view hash) {
  std::vector<std::string_view> parts;
  // The end is held to the text's size, so the last part needs no '$' behind it. "a$b" gives "a"
  // and "b", then `start` is 4, past the size of 3, and the loop ends.
  for (std::size_t start = 0; start <= hash.size();) {
    const auto end = std::min(hash.find('$', start), hash.size());
    parts.push_back(hash.substr(start, end - start));
    start = end + 1;
  }
  if (parts.size() != 4 || parts[0] != PasswordScheme) return false;

  // Text that is no number, or one too large for an int, leaves this at 0, which is refused below.
  int rounds = 0;
  std::from_chars(parts[1].data(), parts[1].data() + parts[1].size(), rounds);
  const auto salt = DecodeBase64(parts[2]);
  const auto key = DecodeBase64(parts[3]);
  if (rounds <= 0 || !salt || !key || key->size() != SHA256_DIGEST_LENGTH) return false;
  // Takes equally long wherever the keys differ. It reads key->size() bytes on both sides, so the
  // length must have been checked before.
  return CRYPTO_memcmp(DeriveKey(password, *salt, rounds).data(), key->data(), key->size()) == 0;
}

}  // namespace Zorvan
