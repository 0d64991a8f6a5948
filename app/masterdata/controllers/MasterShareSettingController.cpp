/*
 * Picks the localized word and asset of a share setting.
 */
#include "app/masterdata/controllers/MasterShareSettingController.h"

#include "app/masterdata/Localized.h"

namespace Zorvan::MasterShareSettingExtensions {

// Copies the chosen text into a string, so the caller holds no reference to the setting.
std::string LocalizedShareWord(const MasterShareSetting& setting) {
  return Localized(setting.ShareWord, setting.ShareWordEn).Str();
}

std::string LocalizedShareAsset(const MasterShareSetting& setting) {
  return Localized(setting.ShareAsset, setting.ShareAssetEn).Str();
}

}  // namespace Zorvan::MasterShareSettingExtensions
