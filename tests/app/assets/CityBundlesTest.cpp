/*
 * Checks the bundles that the build has packed, served by the test's city under the address that
 * the app asks. The tests load the pictures and sounds, and check what must be there before the
 * first download and what each download contains.
 */
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAbdlTipController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/user/AvatarData.h"
#include "engine/audio/AudioClip.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/InProject.h"
#include "tests/app/assets/AssetTownTest.h"

namespace Zorvan {
namespace {

// What the build packs for the city's own host.
class CityBundlesTest : public AssetTownTest {
 protected:
  CityBundlesTest() {
    // The folder must be served before InitializeAsync, which looks for the catalogue there.
    Town.Host().AddFolder("/assets/builds/", InBundles());
    Finish(Assets().InitializeAsync());
  }
};

TEST_F(CityBundlesTest, EveryPictureAndSoundCanBeRead) {
  int pictures = 0, sounds = 0;
  for (const std::string& key : Assets().ValidKeys()) {
    SCOPED_TRACE(key);
    if (key.ends_with(".png")) {
      EXPECT_GT(Finish(Assets().LoadAssetAsync<Texture>(key))->Width(), 0);
      ++pictures;
    } else if (key.ends_with(".ogg") || key.ends_with(".wav")) {
      EXPECT_NE(Finish(Assets().LoadAssetAsync<AudioClip>(key)), nullptr);
      ++sounds;
    }
  }
  // Without these floors, a catalogue with no pictures or sounds would pass the loop unnoticed.
  EXPECT_GT(pictures, 100);
  EXPECT_GT(sounds, 10);
}

TEST_F(CityBundlesTest, WhatComesWithoutAQuestionIsSmall) {
  const RemoteAssetManager::Keys keys = {"MasterData/AvatarDataMigration.json",
                                         "MasterData/GuestAvatarData.json"};
  const std::int64_t size = Finish(Assets().CalcNeedDownloadSizeAsync(keys));
  // Zero would mean that these files are already there or unknown, and the upper bound would then
  // say nothing.
  EXPECT_GT(size, 0);
  EXPECT_LT(size, 10'000);
}

// On a slow line it takes minutes, and its own pictures would come among the last.
TEST_F(CityBundlesTest, WhatTheFirstDownloadShowsIsThereBeforeIt) {
  const auto tips = MasterDataManager::Current().AbdlTip->GetOpeningRecordsBySceneType(
      EnumAbdlTipsSceneType::FIRST_DL);
  // Without any tips the loop below would check nothing.
  ASSERT_TRUE(tips.Any());
  for (const MasterAbdlTip* tip : tips) {
    const std::string picture = MasterAbdlTipExtensions::LocalizedImageAddress(*tip).Str();
    // Zero means that nothing is left to fetch. It is asked before the load, so that the load
    // can't influence the answer.
    EXPECT_EQ(Finish(Assets().CalcNeedDownloadSizeAsync({picture})), 0) << picture;
    EXPECT_GT(Finish(Assets().LoadAssetAsync<Sprite>(picture))->NativeSize().X, 0) << picture;
  }
}

TEST_F(CityBundlesTest, TheStartAndEachWorldHaveTheirDownload) {
  for (const MasterArea& area : Master.MasterAreas) {
    // Only the city areas are asked about; indoor and live areas are passed over.
    if (area.Type != EnumAreaType::CITY) continue;
    EXPECT_GT(
        Finish(Assets().CalcNeedDownloadSizeAsync(Assets().GetAssetKeysOnAreaTransition(area))), 0)
        << area.NameEn.Str();
  }
  // The worlds' sizes are asked before this download, which could otherwise make them smaller. The
  // default avatar is loaded after it.
  EXPECT_TRUE(Finish(Assets().DownloadAsync(nullptr, Assets().GetAssetKeysOnInitialize())));
  const AvatarData avatar = Finish(AvatarData::LoadDefaultAsync());
  EXPECT_FALSE(avatar.ItemIds.empty());
  for (const std::int32_t item : avatar.ItemIds) {
    // Each item that a new avatar wears must exist in the master data.
    EXPECT_TRUE(MasterDataManager::Current().Item->HasRecord(item)) << item;
  }
}

}  // namespace
}  // namespace Zorvan
