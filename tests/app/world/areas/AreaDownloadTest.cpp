/*
 * Checks that an area downloaded beforehand asks for no more bundles once somebody is in it.
 * Download fetches the initial keys and those of the area transition, then wipes the request log,
 * so ExpectNoFurtherDownload sees just what came afterwards. That order matters: any visit has to
 * lie between the two calls.
 */
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {
namespace {

constexpr std::int32_t AtThePier = 13001, TourOfTheExpo = 13101;

// On a slow line whoever has agreed to a download would wait for minutes once more, with no size
// and no way back.
class AreaDownloadTest : public PlaceTest {
 protected:
  AreaDownloadTest() { Out.SetTime(DateTime(2026, 4, 4, 12, 0, 0)); }  // The Expo is open.

  void Download(std::int32_t spawnPointId) {
    const RemoteAssetManager::Keys wanted[] = {
        Assets().GetAssetKeysOnInitialize(),
        Assets().GetAssetKeysOnAreaTransition(
            *MasterDataManager::Current().TryGetAreaRecordBySpawnPointId(spawnPointId))};
    for (const auto& keys : wanted)
      ASSERT_TRUE(Mio.Await([&] { return Assets().DownloadAsync(nullptr, keys); }));
    Town().Script().ForgetRequests();
  }
  void ExpectNoFurtherDownload() {
    // Gives loads that start late the time to show up in the log.
    Mio.Step(3);
    for (const HttpRequest& request : Town().Script().Requests())
      EXPECT_FALSE(request.Url.ends_with(".bundle")) << request.Url;
  }
  static RemoteAssetManager& Assets() { return *MainSystem::Instance()->RemoteAssets; }

  Visitor& Mio = Out.SignIn();
};

// Nobody meets a performer without a ticket.
bool IsOpenToAll(const MasterArea& area) {
  using enum EnumAreaType;
  return area.Type != WAITING_ROOM && area.Type != MEET_AND_GREET && area.Type != GIFTING_ROOM;
}

TEST_F(AreaDownloadTest, EachPlaceComesWhole) {
  const List<MasterArea> areas = Town().Content().Master().MasterAreas;
  for (const MasterArea& area : areas) {
    if (!IsOpenToAll(area)) continue;
    SCOPED_TRACE(area.NameEn.Str());
    // Without this, bundles left from an earlier area could hide a key that this one fails to
    // name.
    Mio.Await([] { return Assets().ClearAllCache(); });
    Download(area.DefaultSpawnPointId);
    Mio.GoTo(area.DefaultSpawnPointId);
    ExpectNoFurtherDownload();
  }
}

TEST_F(AreaDownloadTest, TheTourOfTheExpoComesWithItsFilm) {
  Download(TourOfTheExpo);
  EXPECT_TRUE(Mio.Await([] { return SharedScreen<ExpoTutorialParam>::OpenAsync({AtThePier}); }));
  // The picture has to be there before the check, or the film might not have been asked for yet.
  Mio.WaitFor("ExpoTutorialMovie(Clone)/picture");
  ExpectNoFurtherDownload();
}

}  // namespace
}  // namespace Zorvan
