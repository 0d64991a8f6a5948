/*
 * Checks what must hold when the app runs for long or is closed at a bad moment. One test keeps a
 * pointer into the master data while the data is loaded anew; the other restarts the app at
 * several points of a scene change.
 */
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "tests/support/CityAppTest.h"

namespace Zorvan {
namespace {

class LongRunTest : public CityAppTest {};

TEST_F(LongRunTest, AHeldMasterRowOutlivesLaterDownloads) {
  App().WaitFor("guestLoginButton");
  MasterDataManager& master = MasterDataManager::Current();
  App().Until([&] { return master.IsInitialized(); }, "master data");
  const MasterArea* held = master.Area->Data().FirstOrNone();
  // A copy by value, to compare with what the pointer shows after the reloads.
  const MasterArea copy = *held;
  // The first reload brings no areas at all, the later two the city's usual ones. The held row
  // must stay readable even when the new data has no such row.
  Town.Script().Once("/system/masterdata/get",
                     CityScript::Status(200, R"({"responseCode":"0","masterdataVersion":1,
                                                 "data":{"masterAreas":[]}})"));
  for (int i = 0; i < 3; ++i) {
    // Without this the data would still count as loaded, and the wait below would end at once.
    master.Invalidate();
    master.InitAsync().Forget();
    App().Until([&] { return master.IsInitialized(); }, "master data");
  }
  EXPECT_EQ(*held, copy);
}

TEST_F(LongRunTest, TheAppCanBeClosedAtAnyMomentOfASceneChange) {
  for (const double seconds : {0.1, 0.4, 0.7, 1.0}) {
    App().WaitFor("guestLoginButton");
    App().Step(2);
    MainSystem::Instance()->SceneTransition->GoTo("Splash");
    // The next line closes the app this far into the change, and the new start has to reach the
    // title again.
    App().Step(seconds);
    Restart();
  }
}

}  // namespace
}  // namespace Zorvan
