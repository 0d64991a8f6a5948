/*
 * Encrypts and decrypts texts with OpenSSL under a key made from the secret. Seal puts a fresh
 * nonce before the encrypted text and the tag behind it; Unseal takes the three apart and returns
 * the text only when the tag fits. Each call uses a cipher context of its own, and runs it through
 * NewCipher, Transform and the final step in that order.
 */
#include "engine/store/Seal.h"

#include <openssl/evp.h>
#include <openssl/sha.h>

#include <memory>
#include <stdexcept>

#include "engine/store/Random.h"

namespace Zorvan {

// AES-256 in Galois/counter mode: the nonce, the text, and a tag that tells changes.

namespace {

// Both sizes are part of the sealed form, which is 28 bytes longer than the text: 5 bytes become
// 33.
constexpr std::size_t NonceSize = 12, TagSize = 16;

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

const unsigned char* Bytes(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

Cipher NewCipher(std::string_view secret, std::string_view nonce, bool isSealing) {
  unsigned char key[SHA256_DIGEST_LENGTH];
  // Brings a secret of any length to the 32 bytes that AES-256 needs.
  SHA256(Bytes(secret), secret.size(), key);
  Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  if (!cipher || EVP_CipherInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, key, Bytes(nonce),
                                   isSealing) != 1) {
    throw std::runtime_error("The system has no cipher.");
  }
  return cipher;
}

std::string Transform(EVP_CIPHER_CTX* cipher, std::string_view text) {
  std::string result(text.size(), '\0');
  int size = 0;
  if (EVP_CipherUpdate(cipher, Bytes(result), &size, Bytes(text), static_cast<int>(text.size())) !=
      1) {
    throw std::runtime_error("The text can't be encrypted.");
  }
  return result;
}

}  // namespace

std::string Seal(std::string_view text, std::string_view secret) {
  // The same nonce twice under one secret would break GCM's protection, so each call draws a new
  // one.
  const std::string nonce = RandomBytes(NonceSize);
  const Cipher cipher = NewCipher(secret, nonce, true);
  std::string sealed = nonce + Transform(cipher.get(), text);
  std::string tag(TagSize, '\0');
  int size = 0;
  // The tag can be fetched only after this step, which in GCM puts out no bytes of its own.
  EVP_CipherFinal_ex(cipher.get(), Bytes(tag), &size);
  EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, TagSize, tag.data());
  return sealed + tag;
}

std::optional<std::string> Unseal(std::string_view sealed, std::string_view secret) {
  // Anything shorter would make the subtraction below wrap around. A sealed empty text has exactly
  // 28 bytes and passes.
  if (sealed.size() < NonceSize + TagSize) return std::nullopt;
  const Cipher cipher = NewCipher(secret, sealed.substr(0, NonceSize), false);
  std::string tag(sealed.substr(sealed.size() - TagSize));
  sealed.remove_prefix(NonceSize);
  sealed.remove_suffix(TagSize);
  std::string text = Transform(cipher.get(), sealed);
  EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, TagSize, tag.data());
  unsigned char none[1];
  int size = 0;
  // The text is decrypted by now but not yet verified; here the tag is compared, and a mismatch
  // drops the text.
  if (EVP_CipherFinal_ex(cipher.get(), none, &size) != 1) return std::nullopt;
  return text;
}

}  // namespace Zorvan
