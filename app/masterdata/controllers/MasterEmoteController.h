#pragma once

#include "app/masterdata/MasterAvatarEmoteRecord.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/EmoteTables.h"

namespace Zorvan {

class MasterEmoteController : public MasterController<MasterEmote> {
 public:
  using MasterController::MasterController;
  using Records = std::vector<MasterAvatarEmoteRecord>;

  // One for each row, made anew by every download: keep a copy, not a pointer.
  Records Emote;

  void SetData(std::shared_ptr<const List<MasterEmote>> data) override;
  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
  Rows<String> GetAllAssetKeys() const override;

  std::vector<const MasterEmote*> GetRecordsByItemId(std::int32_t itemId) const;
  const MasterEmote* TryGetRecordByItemId(std::int32_t itemId) const;
  bool IsItemUsableEmote(std::int32_t itemId) const { return false; }

  const Records& GetAllEmoteList() const { return Emote; }
  const MasterAvatarEmoteRecord* GetEmoteById(std::int32_t id) const;
  // Those of an added tab.
  Records GetCategoryData(Decimal category) const;
  // Those that the place allows and that fit how the player stands or sits. Needs the player.
  Records GetPlayableEmoteList() const;
};

namespace MasterEmoteExtensions {

std::string LocalizedThumbnailAddress(const MasterEmote& emote);
// Of its prop, also when it has none, and of its thumbnail.
std::vector<String> GetAssetKeys(const MasterEmote& emote);

}  // namespace MasterEmoteExtensions

}  // namespace Zorvan
