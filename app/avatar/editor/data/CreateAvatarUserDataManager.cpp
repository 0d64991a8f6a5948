/*
 * Keeps the user's choices in two lists, one entry per slot and one per flick, by removing the old
 * entry before adding the new one. Putting on and taking off tell the listeners; changes to
 * colours, motions and purchase marks do so silently.
 */
#include "app/avatar/editor/data/CreateAvatarUserDataManager.h"

#include <algorithm>

namespace Zorvan {

void CreateAvatarUserDataManager::SetEquipData(const CreateMenuData& item,
                                               const CreateAvatarEquipItem& equip) {
  // Copied before Remove, because the arguments may refer to the very entry that is about to be
  // erased.
  CreateAvatarUserData selection{item, equip};
  Remove(equip.MenuCategory);
  UserDatas.push_back(std::move(selection));
  _onChangedSubject.Publish();
}

void CreateAvatarUserDataManager::DeleteEquipData(const CreateAvatarEquipItem& equip) {
  // Stays quiet when the slot was empty already.
  if (Remove(equip.MenuCategory)) _onChangedSubject.Publish();
}

// The number of erased entries becomes the answer: true if there was one.
bool CreateAvatarUserDataManager::Remove(EnumMenuCategory slot) {
  return std::erase_if(UserDatas,
                       [slot](const auto& one) { return one.Equip.MenuCategory == slot; });
}

// Does nothing for an empty slot.
void CreateAvatarUserDataManager::SetColorData(EnumMenuCategory slot, std::int32_t colorIndex) {
  for (CreateAvatarUserData& selection : UserDatas) {
    if (selection.Equip.MenuCategory == slot) selection.Equip.ColorIndex = colorIndex;
  }
}

// The pointer leads into UserDatas and is good only until entries are added or removed.
const CreateAvatarUserData* CreateAvatarUserDataManager::Find(EnumMenuCategory slot) const {
  for (const CreateAvatarUserData& selection : UserDatas) {
    if (selection.Equip.MenuCategory == slot) return &selection;
  }
  return nullptr;
}

// A key "a1_body" gives "a1". Without a "_" the whole key is returned, as find then yields npos;
// without a body the result is empty.
std::string CreateAvatarUserDataManager::BodyPrefix() const {
  const CreateAvatarUserData* body = Find(EnumMenuCategory::Character);
  return body ? body->Equip.DataPath.substr(0, body->Equip.DataPath.find('_')) : "";
}

void CreateAvatarUserDataManager::SetEquipMotion(EnumMotionTrigger trigger,
                                                 const CreateMenuData& item) {
  DeleteEquipMotion(trigger);
  Motions.emplace_back().SetDataInCreateMenuData(item, trigger);
}

void CreateAvatarUserDataManager::DeleteEquipMotion(EnumMotionTrigger trigger) {
  std::erase_if(Motions, [trigger](const auto& motion) { return motion.Trigger == trigger; });
}

CreateAvatarEquipMotion CreateAvatarUserDataManager::GetEquipMotion(
    EnumMotionTrigger trigger) const {
  const auto found = std::ranges::find(Motions, trigger, &CreateAvatarEquipMotion::Trigger);
  return found == Motions.end() ? CreateAvatarEquipMotion() : *found;
}

std::vector<CreateMenuData> CreateAvatarUserDataManager::GetShopList() const {
  std::vector<CreateMenuData> list;
  for (const auto& [item, equip] : UserDatas) {
    // Items are compared by PartsID, so one item worn in two slots is listed once, while
    // GetShopListCount gives 2.
    if (item.IsPurchased && std::ranges::find(list, item) == list.end()) list.push_back(item);
  }
  return list;
}

int CreateAvatarUserDataManager::GetShopListCount() const {
  return std::ranges::count_if(UserDatas, [](const auto& one) { return one.Item.IsPurchased; });
}

void CreateAvatarUserDataManager::ClearAllIsShop() {
  for (CreateAvatarUserData& selection : UserDatas) selection.Item.IsPurchased = false;
}

void CreateAvatarUserDataManager::ClearIsShop(std::int32_t partsId) {
  for (CreateAvatarUserData& selection : UserDatas) {
    if (selection.Item.PartsID == partsId) selection.Item.IsPurchased = false;
  }
}

}  // namespace Zorvan
