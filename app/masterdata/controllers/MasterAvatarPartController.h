#pragma once

#include <string>
#include <vector>

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AvatarPartTables.h"

namespace Zorvan {

// What the four tables of wearable things are asked about one of their rows.
struct MasterAvatarPartExtensions {
  template <class TRow>
  static bool IsInitial(const TRow& row) {
    return IsInitialItem(row.ItemId);
  }
  template <class TRow>
  static std::vector<String> GetAssetKeys(const TRow& row) {
    return {row.AssetId, row.AssetThumbnail};
  }
  static std::vector<String> GetAssetKeys(const MasterAvatarFaceType& row) { return {row.AssetId}; }

  // Of costumes and accessories.
  template <class TRow>
  static std::vector<std::string> ExclusionBodyIds(const TRow& row) {
    return SplitIds(row.ExclusionBodyId);
  }
  template <class TRow>
  static std::vector<std::string> ExclusionCostumeCategoryIds(const TRow& row) {
    return SplitIds(row.ExclusionCostumeCateroryId);
  }
  template <class TRow>
  static std::vector<std::string> ExclusionAccessoryCategoryIds(const TRow& row) {
    return SplitIds(row.ExclusionAccessoryCategoryId);
  }

  // At "#". Empty pieces stay, but an empty column has none.
  static std::vector<std::string> SplitIds(std::string_view column);

 private:
  static bool IsInitialItem(std::int32_t itemId);
};

// A table of wearable things. Anybody may wear any of them, so all come at the start.
template <class TRow>
class MasterAvatarPartController : public MasterController<TRow> {
 public:
  using MasterController<TRow>::MasterController;

  const TRow* GetRecordByItemId(std::int32_t itemId) const {
    return this->Data().FirstOrNone(&TRow::ItemId, itemId);
  }
  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
  Rows<String> GetAllAssetKeys() const override {
    return this->Data().SelectMany(
        [](const TRow* row) { return MasterAvatarPartExtensions::GetAssetKeys(*row); });
  }
};

}  // namespace Zorvan
