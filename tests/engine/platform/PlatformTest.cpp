#include "engine/platform/Platform.h"

#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/drive/AppDriver.h"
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

}  // namespace Zorvan
