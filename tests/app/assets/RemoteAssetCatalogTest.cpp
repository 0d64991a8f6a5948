/*
 * Checks how the app finds its asset catalogue, waits for the network and notices a newer one.
 * Each test writes source files, publishes them and changes the device or the city in between. The
 * catalogue's address contains the app's version, and its hash file tells whether something has
 * changed.
 */
#include "engine/device/Device.h"
#include "tests/app/assets/AssetTownTest.h"

namespace Zorvan {
namespace {

class RemoteAssetCatalogTest : public AssetTownTest {
 protected:
  RemoteAssetCatalogTest() {
    Write("Basics/ui/star.txt", "a star");
    // Gives the group Basics the label "initial", which becomes a key of its own. The group's
    // folder is not part of an address: the file's key is "ui/star.txt".
    Write("labels.txt", "initial: Basics\n");
  }
};

TEST_F(RemoteAssetCatalogTest, TheCatalogueOfTheAppsVersionSaysWhatThereIs) {
  Platform::Current().Device().Info.AppVersion = "2.3.1";
  EXPECT_EQ(Assets().CatalogURL(),
            "http://city.test/assets/builds/Default/Android/catalog_2.3.1.json");
  EXPECT_EQ(Assets().CatalogHashURL(),
            "http://city.test/assets/builds/Default/Android/catalog_2.3.1.hash");
  Publish();
  // Only version 1.0.0 is published, so 2.3.1 finds no catalogue and no keys are left behind.
  EXPECT_THROW(Finish(Assets().InitializeAsync()), AssetError);
  EXPECT_TRUE(Assets().ValidKeys().empty());

  Platform::Current().Device().Info.AppVersion = "1.0.0";
  Finish(Assets().InitializeAsync());
  EXPECT_EQ(Assets().ValidKeys(), (std::set<std::string>{"initial", "ui/star.txt"}));
  EXPECT_EQ(Assets().AssetNameAddressDict(),
            (std::map<std::string, std::string>{{"star.txt", "ui/star.txt"}}));
}

TEST_F(RemoteAssetCatalogTest, WaitsForTheNetwork) {
  Publish();
  bool& isReachable = Platform::Current().Device().Info.IsNetworkReachable;
  isReachable = false;
  const Task<> setup = Assets().InitializeAsync();
  Step(600);
  // Not one request goes out while the network is missing, however often the app steps.
  EXPECT_EQ(Asked("catalog"), 0);
  isReachable = true;
  Finish(setup);
  EXPECT_FALSE(Assets().ValidKeys().empty());
}

TEST_F(RemoteAssetCatalogTest, ANewCatalogueIsNoticedOnceAndThenUsed) {
  // Before the first setup there is nothing to compare with, so the answer is no.
  EXPECT_FALSE(Finish(Assets().IsNewAssetAvailable()));
  PublishAndSetUp();
  EXPECT_FALSE(Finish(Assets().IsNewAssetAvailable()));
  EXPECT_EQ(Finish(Assets().LoadByKeysAsync<std::string>({"ui/moon.txt"})), nullptr);

  Write("Basics/ui/moon.txt", "a moon");
  Publish();
  EXPECT_TRUE(Finish(Assets().IsNewAssetAvailable()));
  // The second check must answer no without asking for the hash again.
  const int asked = Asked(".hash");
  EXPECT_FALSE(Finish(Assets().IsNewAssetAvailable()));
  EXPECT_EQ(Asked(".hash"), asked);

  Finish(Assets().InitializeAsync());
  // The unknown key is passed over as long as another one is found. Alone, an unknown key gives
  // null, as above.
  EXPECT_EQ(*Finish(Assets().LoadByKeysAsync<std::string>({"ui/sun.txt", "ui/moon.txt"})),
            "a moon");
}

TEST_F(RemoteAssetCatalogTest, ACheckBetweenTwoVisitsToTheTitleAnswersNo) {
  PublishAndSetUp();
  Write("Basics/ui/moon.txt", "a moon");
  Publish();
  Assets().Invalidate();
  // There is a newer catalogue, but after Invalidate the answer is no until the next
  // InitializeAsync.
  EXPECT_FALSE(Finish(Assets().IsNewAssetAvailable()));

  // The title is opened while the answer is still on its way.
  Finish(Assets().InitializeAsync());
  Write("Basics/ui/sun.txt", "a sun");
  Publish();
  // The late answer leaves time for Invalidate to come while the check is still running. Without
  // it the check would find the new catalogue.
  Town.Script().Once("/assets/builds/Default/Android/catalog_1.0.0.hash", CityScript::Late(5));
  const Task<bool> check = Assets().IsNewAssetAvailable();
  Assets().Invalidate();
  EXPECT_FALSE(Finish(check));
}

}  // namespace
}  // namespace Zorvan
