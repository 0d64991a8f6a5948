/*
 * Downloads an area with every answer four seconds late and saves a picture of it after six,
 * before letting it finish.
 */
#include "tests/app/startup/assets/AssetTownTest.h"
namespace Zorvan {
struct AssetsScratchTest : AssetTownTest {};
TEST_F(AssetsScratchTest, Look) {
  Town.Host().AddFolder("/assets/builds/", ZORVAN_BUNDLES);
  Finish(Assets().InitializeAsync());
  Town.Script().Always("*", CityScript::Late(4));
  auto t = Assets().DownloadAreaAssetsAsync(Master.MasterAreas[0], "みなも広場", false);
  Step(6);
  SavePicture("/tmp/assets-progress.png");
  Finish(t);
  Step(3);
}
}
