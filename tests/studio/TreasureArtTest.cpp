/*
 * Gathers the asset keys that the city's master data, shop packages and currency packs refer to,
 * and looks each one up among the keys of the Android bundle catalogs. Both sides are sets, so a
 * key that several rows share is checked once.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "app/masterdata/AllMasterdata.h"
#include "engine/assets/Catalog.h"
#include "engine/json/Json.h"
#include "engine/platform/InProject.h"
#include "engine/store/ReadFile.h"
#include "tests/support/TestCityOptions.h"

namespace Zorvan {
namespace {

std::set<std::string> Downloads() {
  std::set<std::string> keys;
  for (const auto& file : std::filesystem::directory_iterator(InBundles("/Default/Android"))) {
    // Only .json files lying directly in the folder count as catalogs; the iterator does not enter
    // subfolders.
    if (file.path().extension() != ".json") continue;
    for (const CatalogAsset& asset : FromJson<Catalog>(ReadFile(file.path()).value()).Assets) {
      keys.insert(asset.Key);
    }
  }
  return keys;
}

TEST(TreasureArtTest, EveryPictureThatTheCityNamesCanBeDownloaded) {
  const auto content = CityContent::Load(InProject("/city"));
  const AllMasterdata& master = content->Master();
  std::set<std::string> named;
  for (const auto& row : master.MasterItems) named.insert({row.AddressS, row.AddressSEn});
  for (const auto& row : master.MasterBadges) named.insert({row.AssetId, row.AssetIdEn});
  for (const auto& row : master.MasterLoginBonusPages) {
    named.insert({row.AssetId, row.AssetIdEn, row.BackgroundAssetId});
  }
  for (const auto& row : master.MasterStampCards) named.insert(row.BackgroundAssetId);
  for (const auto& row : master.MasterStampCardPages) {
    named.insert({row.UnreceivedAssetId, row.ReceivedAssetId});
  }
  for (const auto& row : content->ShopPackages) named.insert(row.ResourceId);
  for (const auto& row : content->CurrencyPacks) named.insert(row.ThumbnailAddress);
  named.erase("");

  // Guards against content that loaded nearly empty: with no names, the loop below would pass
  // without checking anything.
  EXPECT_GT(named.size(), 100u);
  const std::set<std::string> downloads = Downloads();
  // EXPECT rather than ASSERT, so one run lists every missing key.
  for (const std::string& key : named) EXPECT_TRUE(downloads.contains(key)) << key;
}

}  // namespace
}  // namespace Zorvan
