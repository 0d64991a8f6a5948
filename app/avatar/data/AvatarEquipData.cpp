/*
 * Reduces a list of worn parts to what the model is built from. The parts are taken in order, a
 * later one replacing an earlier one of its category, and ids without master data are skipped. An
 * all-in-one or a set then overrules what it covers.
 */
#include "app/avatar/data/AvatarEquipData.h"

#include "app/core/MainSystem.h"
#include "app/core/util/StringExtensions.h"
#include "app/user/MasterAvatarPartManager.h"

namespace Zorvan {

namespace {

using Category = EnumAvatarPartCategory;

// What a set stands in for.
constexpr auto CostumePartMask =
    BitMask::GetLongMask({Category::Tops, Category::Bottoms, Category::Socks});

}  // namespace

AvatarEquipData::AvatarEquipData(const std::vector<AvatarPart>& parts, bool isAdult)
    : BodyAssetPath(isAdult ? ADULT_AVATAR_BODY : CHILD_AVATAR_BODY) {
  const MasterAvatarPartManager& index = *MainSystem::Instance()->MasterAvatarPartManager;
  for (const AvatarPart& worn : parts) {
    const MasterAvatarPartData* part = index.TryGetMasterAvatarPartData(worn.MasterItemId);
    if (!part) continue;
    if (part->AvatarPartCategory == Category::AllInOne) {
      // Drops what was collected and ends the loop, so the place of the all-in-one in the list
      // does not matter.
      BodyAssetPath = part->AssetId;
      Skin.reset();
      EquipItems.clear();
      return;
    }
    if (part->AvatarPartCategory == Category::Skin) {
      Skin = *part;
    } else {
      Wear({*part, worn.ItemDetails});
    }
  }
  if (!Find(Category::Set)) return;
  // Done after the loop, so that order does not count: Tops, Set, Bottoms leaves just the Set.
  std::erase_if(EquipItems, [](const Equip& equip) {
    return BitMask::Contain(CostumePartMask, equip.Part.AvatarPartCategory);
  });
}

void AvatarEquipData::Wear(Equip equip) {
  if (Equip* earlier = Find(equip.Part.AvatarPartCategory)) {
    *earlier = std::move(equip);
  } else {
    EquipItems.push_back(std::move(equip));
  }
}

AvatarEquipData::Equip* AvatarEquipData::Find(Category category) {
  for (Equip& equip : EquipItems) {
    if (equip.Part.AvatarPartCategory == category) return &equip;
  }
  return nullptr;
}

}  // namespace Zorvan
