/*
 * Starts the same three migrations under one app version after another and checks which of them
 * run and which version code is stored. The stored code links each start to the next within a
 * test, so the order of the calls matters.
 */
#include <gmock/gmock.h>

#include "app/core/util/StringExtensions.h"
#include "app/startup/migration/MigrationManager.h"
#include "app/startup/migration/MigrationPrefs.h"
#include "engine/device/Device.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class MigrationTest : public AppTest {
 protected:
  // Starts a version of the app and returns the migrations that ran.
  std::string StartVersion(const char* version) {
    // The migrations capture nothing and so can reach only a static. It outlives the call and has
    // to be cleared.
    static std::string ran;
    ran.clear();
    Platform::Current().Device().Info.AppVersion = version;
    MigrationManager manager({
        {1'001'000,
         []() -> Task<> {
           ran += "1.1 ";
           co_return;
         }},
        {1'002'000,
         []() -> Task<> {
           // Fails only on an update straight from 1.1.5, whose code is 1'001'005.
           if (Prefs::LastMigrationRunVersionCode.Get() == 1'001'005)
             throw std::runtime_error("full");
           ran += "1.2 ";
           co_return;
         }},
        {1'003'000,
         []() -> Task<> {
           ran += "1.3 ";
           co_return;
         }},
    });
    const Task<> run = manager.MigrateIfNeededAsync();
    IsFailed = run.Status() == TaskStatus::Failed;
    if (IsFailed) EXPECT_THROW(run.Result(), std::runtime_error);
    return ran;
  }
  bool IsFailed = false;
  std::int32_t Stored() { return Prefs::LastMigrationRunVersionCode.Get(); }
};

TEST_F(MigrationTest, EachUpdateRunsWhatLiesBetweenOnce) {
  EXPECT_EQ(StartVersion("1.0.0"), "");
  EXPECT_EQ(StartVersion("1.2"), "1.1 1.2 ");
  EXPECT_EQ(StartVersion("1.2.0"), "");
  EXPECT_EQ(StartVersion("1.1.0"), "");
  EXPECT_EQ(Stored(), 1'002'000);
  EXPECT_EQ(StartVersion("1.4.0"), "1.3 ");
  // What is stored is the app's own version, not the 1'003'000 of the last migration.
  EXPECT_EQ(Stored(), 1'004'000);
}

TEST_F(MigrationTest, AFailedOneIsTriedAgain) {
  StartVersion("1.1.5");
  // Nothing after the failed one runs either, or 1.3 would be listed.
  EXPECT_EQ(StartVersion("1.3.0"), "");
  EXPECT_TRUE(IsFailed);
  EXPECT_EQ(Stored(), 1'001'005);
}

}  // namespace
}  // namespace Zorvan
