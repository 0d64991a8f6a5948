#include <gtest/gtest.h>

#include "engine/store/Base64.h"
#include "engine/store/Hash.h"
#include "engine/store/Random.h"

namespace Zorvan {
namespace {

TEST(HashTest, GivesTheKnownValues) {
  EXPECT_EQ(Crc32("BadgeResponseCode"), 23672156u);
  EXPECT_EQ(Crc32("ResponseCode", Crc32("Badge")), 23672156u);
  EXPECT_EQ(Sha256Hex("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(HashTest, KnowsAPasswordAgain) {
  const std::string hash = HashPassword("secret", 10);
  EXPECT_TRUE(IsPassword("secret", hash));
  EXPECT_FALSE(IsPassword("Secret", hash));
  EXPECT_NE(HashPassword("secret", 10), hash) << "salted";
  for (const char* damaged : {"", "secret", "pbkdf2-sha256$10$$", "pbkdf2-sha256$x$AAAA$AAAA"}) {
    EXPECT_FALSE(IsPassword("", damaged)) << damaged;
  }
}

TEST(Base64Test, ReadsWhatItWritesAndRefusesTheRest) {
  for (std::size_t length : {0u, 1u, 2u, 3u, 4u, 1000u}) {
    const std::string bytes = RandomBytes(length);
    EXPECT_EQ(DecodeBase64(" " + EncodeBase64(bytes) + "\r\n"), bytes) << length;
  }
  EXPECT_EQ(EncodeBase64("a?>~"), "YT8+fg==");
  for (const char* damaged : {"YQ", "Y===", "YQ==YQ==", "Y Q=", "Y-Q=", "====", "Yé=="}) {
    EXPECT_EQ(DecodeBase64(damaged), std::nullopt) << damaged;
  }
}

}  // namespace
}  // namespace Zorvan
