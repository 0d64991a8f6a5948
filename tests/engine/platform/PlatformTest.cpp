#include "engine/platform/Platform.h"

#include <gtest/gtest.h>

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
  Database(folder / "preferences.db").Script("DROP TABLE preferences");
  platform.Device().Life.Leave();
  EXPECT_EQ(driver.Failures.size(), 1u);
  platform.Device().Life.Return();
  EXPECT_FALSE(driver.GetApp().IsPaused());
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

}  // namespace Zorvan
