/*
 * Checks hashes against fixed values and, for passwords, seals and Base64, that the right input is
 * known again and that damage is answered with false or nothing instead of an exception.
 */
#include <gtest/gtest.h>

#include <unordered_map>

#include "engine/store/Base64.h"
#include "engine/store/Hash.h"
#include "engine/store/Random.h"
#include "engine/store/Seal.h"
#include "engine/store/SecretHash.h"

namespace Zorvan {
namespace {

TEST(HashTest, GivesTheKnownValues) {
  EXPECT_EQ(Crc32("BadgeResponseCode"), 23672156u);
  // A checksum can be carried on: the outer call starts from that of Badge.
  EXPECT_EQ(Crc32("ResponseCode", Crc32("Badge")), 23672156u);
  EXPECT_EQ(Sha256Hex("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(HashTest, NobodyCanChooseKeysThatShareASlot) {
  std::unordered_map<std::uint64_t, int, SecretHash> table(10'000);
  const std::size_t slots = table.bucket_count();
  // Each key is a multiple of the slot count, so a hash that returned the key itself would put all
  // of them into slot 0.
  for (std::size_t i = 0; i < slots; ++i) table[i * slots] = 1;
  ASSERT_EQ(table.bucket_count(), slots);
  std::size_t most = 0;
  for (std::size_t slot = 0; slot < slots; ++slot) most = std::max(most, table.bucket_size(slot));
  EXPECT_LT(most, 25u);
}

TEST(HashTest, KnowsAPasswordAgain) {
  const std::string hash = HashPassword("secret", 10);
  EXPECT_TRUE(IsPassword("secret", hash));
  EXPECT_FALSE(IsPassword("Secret", hash));
  EXPECT_NE(HashPassword("secret", 10), hash) << "salted";
  // The third has neither salt nor hash, and mustn't match even the empty password.
  for (const char* damaged : {"", "secret", "pbkdf2-sha256$10$$", "pbkdf2-sha256$x$AAAA$AAAA"}) {
    EXPECT_FALSE(IsPassword("", damaged)) << damaged;
  }
}

TEST(SealTest, OnlyTheSecretOpensIt) {
  for (const std::string& text : {std::string(), std::string("a\0b", 3), RandomBytes(5000)}) {
    const std::string sealed = Seal(text, "secret");
    EXPECT_EQ(Unseal(sealed, "secret"), text);
    EXPECT_EQ(Unseal(sealed, "Secret"), std::nullopt);
    // One bit changed at the start, in the middle or at the end is enough to refuse it.
    for (const std::size_t place : {std::size_t{0}, sealed.size() / 2, sealed.size() - 1}) {
      std::string changed = sealed;
      changed[place] ^= 1;
      EXPECT_EQ(Unseal(changed, "secret"), std::nullopt) << place;
    }
  }
  EXPECT_EQ(Unseal("short", "secret"), std::nullopt);
}

TEST(Base64Test, ReadsWhatItWritesAndRefusesTheRest) {
  for (std::size_t length : {0u, 1u, 2u, 3u, 4u, 1000u}) {
    const std::string bytes = RandomBytes(length);
    // Blanks around the text are allowed, while one inside, as in Y Q= below, is refused.
    EXPECT_EQ(DecodeBase64(" " + EncodeBase64(bytes) + "\r\n"), bytes) << length;
  }
  EXPECT_EQ(EncodeBase64("a?>~"), "YT8+fg==");
  for (const char* damaged : {"YQ", "Y===", "YQ==YQ==", "Y Q=", "Y-Q=", "====", "Yé=="}) {
    EXPECT_EQ(DecodeBase64(damaged), std::nullopt) << damaged;
  }
}

}  // namespace
}  // namespace Zorvan
