/*
 * Checks how the platform treats an app's files: a save that fails, the rights on a phone's
 * folder, and the clearing of folders whose app is gone. The folder tests tell a running app from
 * a dead one by calling RemoveAbandoned() and looking at what is left.
 */
#include "engine/platform/Platform.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/device/Device.h"
#include "engine/drive/AppDriver.h"
#include "engine/platform/TemporaryFolders.h"
#include "engine/store/Database.h"
#include "engine/store/PreferenceStore.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {

TEST(PlatformTest, AnAppThatCantSaveComesBackFromTheBackground) {
  const TemporaryFolder folder;
  AppDriver driver({.Folder = folder.Path()});
  Platform& platform = Platform::Current();
  platform.Preferences().SetInt("volume", 3);
  // Without its table the preferences can't be written when the app leaves, which gives the one
  // failure expected below.
  Database(folder / "preferences.db").Script("DROP TABLE preferences");
  platform.Device().Life.Leave();
  EXPECT_EQ(driver.Failures.size(), 1u);
  platform.Device().Life.Return();
  EXPECT_FALSE(driver.GetApp().IsPaused());
}

TEST(PlatformTest, OtherUsersOfTheMachineReadNothingOfAPhone) {
  const TemporaryFolder home;
  const std::filesystem::path phone = home / "phone";
  std::filesystem::create_directory(phone);
  // The folder starts out readable for everyone, so the owner's sole rights at the end must come
  // from the driver.
  std::filesystem::permissions(phone, std::filesystem::perms{0755});
  const AppDriver driver({.Folder = phone.string()});
  EXPECT_EQ(std::filesystem::status(phone).permissions(), std::filesystem::perms::owner_all);
}

TEST(PlatformTest, TheFilesOfAKilledAppGoAndThoseOfARunningOneStay) {
  const std::string running = TemporaryFolders::Make();
  const std::string left = running + "-killed";
  std::filesystem::create_directories(left + "/cache");
  TemporaryFolders::RemoveAbandoned();
  EXPECT_FALSE(std::filesystem::exists(left));
  EXPECT_TRUE(std::filesystem::exists(running));
  TemporaryFolders::Remove(running);
  EXPECT_FALSE(std::filesystem::exists(running));
}

// Theirs have no lock of their own.
TEST(PlatformTest, SoDoTheFilesOfEarlierVersions) {
  const auto folder = std::filesystem::temp_directory_path() / "zorvan-Earl1r";
  std::filesystem::create_directories(folder);
  // The child sends one byte through the pipe once its database is open, so the parent doesn't
  // look for the folder's user too early.
  int ready[2];
  ASSERT_EQ(pipe(ready), 0);
  const pid_t app = fork();
  if (app == 0) {
    Database preferences((folder / "preferences.db").string());
    preferences.Script("CREATE TABLE preferences (key TEXT)");
    // The child keeps the database open until it is killed. It must never return from here, or it
    // would go on running the tests as a second process.
    if (write(ready[1], "x", 1) == 1) pause();
    _exit(1);
  }
  // With the parent's writing end closed, read() returns 0 if the child dies early, instead of
  // waiting forever.
  close(ready[1]);
  char sign = 0;
  ASSERT_EQ(read(ready[0], &sign, 1), 1);
  TemporaryFolders::RemoveAbandoned();
  EXPECT_TRUE(std::filesystem::exists(folder));
  kill(app, SIGKILL);
  // Once this returns, the child has ended and its files are closed, so the folder has no user
  // left.
  waitpid(app, nullptr, 0);
  TemporaryFolders::RemoveAbandoned();
  EXPECT_FALSE(std::filesystem::exists(folder));
  close(ready[0]);
}

}  // namespace Zorvan
