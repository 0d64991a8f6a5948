#pragma once

#include "app/avatar/editor/data/CreateAvatarMotion.h"
#include "app/avatar/editor/data/CreateMenuData.h"
#include "engine/core/Stream.h"

namespace Zorvan {

struct CreateAvatarUserData {
  CreateMenuData Item;
  CreateAvatarEquipItem Equip;
};

// What the user has chosen in the editor: one thing for each slot, one motion for each flick.
class CreateAvatarUserDataManager {
 public:
  // In the order in which they were last set.
  std::vector<CreateAvatarUserData> UserDatas;
  std::vector<CreateAvatarEquipMotion> Motions;

  // Something was put on or taken off.
  Stream<Unit>& OnChangedObservable() { return _onChangedSubject; }
  void SetEquipData(const CreateMenuData& item, const CreateAvatarEquipItem& equip);
  // Empties the record's slot, whatever is in it.
  void DeleteEquipData(const CreateAvatarEquipItem& equip);
  void SetEyeColorData(std::int32_t index) { SetColorData(EnumMenuCategory::Eye, index); }
  void SetHairColorData(std::int32_t index) { SetColorData(EnumMenuCategory::Hair, index); }
  void SetColorData(EnumMenuCategory slot, std::int32_t colorIndex);
  const CreateAvatarUserData* Find(EnumMenuCategory slot) const;
  // The key of the chosen body up to its first "_". Parts that have it in theirs are that body's.
  std::string BodyPrefix() const;

  void SetEquipMotion(EnumMotionTrigger trigger, const CreateMenuData& item);
  void DeleteEquipMotion(EnumMotionTrigger trigger);
  CreateAvatarEquipMotion GetEquipMotion(EnumMotionTrigger trigger) const;

  // What is chosen and still to be bought. The list has each item once; the count has each slot.
  std::vector<CreateMenuData> GetShopList() const;
  int GetShopListCount() const;
  void ClearAllIsShop();
  void ClearIsShop(std::int32_t partsId);

 private:
  bool Remove(EnumMenuCategory slot);

  Subject<> _onChangedSubject;
};

}  // namespace Zorvan
