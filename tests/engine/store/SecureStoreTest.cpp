/*
 * Checks that a change to the store has reached its file by the time the call returns, and that a
 * failed write leaves the value in memory as it was.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>

#include "engine/store/SecureStore.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

TEST(SecureStoreTest, WritesAtOnceForTheOwnerAlone) {
  TemporaryFolder folder;
  const std::string path = folder / "secure/credentials";
  SecureStore store(path);
  store.Set("UserData.UUID", "id \n=é");
  store.Set("UserData.Password", "");
  store.Set("gone", "x");
  store.Delete("gone");

  struct stat status;
  ASSERT_EQ(stat(path.c_str(), &status), 0);
  EXPECT_EQ(status.st_mode & 0777, 0600u);
  // A second store reads the file while the first still lives, so nothing may wait for a
  // destructor; the line break and = must survive.
  const SecureStore again(path);
  EXPECT_EQ(again.Get("UserData.UUID"), "id \n=é");
  EXPECT_TRUE(again.Has("UserData.Password"));
  EXPECT_FALSE(again.Has("gone"));
}

TEST(SecureStoreTest, ChangesNothingWhenItCannotWrite) {
  TemporaryFolder folder;
  SecureStore store(folder / "secure/credentials");
  store.Set("token", "old");
  std::filesystem::remove_all(folder / "secure");
  EXPECT_THROW(store.Set("token", "new"), std::system_error);
  EXPECT_EQ(store.Get("token"), "old");
}

}  // namespace
}  // namespace Zorvan
