/*
 * Drives the parts menus of one mode as a group: makes one for each category, then initialises,
 * resets, restores or deletes them in turn. A restore first resets the menus and then hands each
 * of them the whole saved list. CreateMenus has to come before Init, as the other methods work on
 * _menuList.
 */
#include "app/avatar/editor/modes/PartsMenusController.h"

#include <algorithm>

#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/avatar/editor/menus/PartsItemComponent.h"
#include "app/avatar/editor/menus/PartsMenu.h"

namespace Zorvan {

void PartsMenusController::CreateMenus() {
  for (const EnumMenuCategory category : _categories) {
    _menuList.emplace_back(PartsMenuBase::Create<PartsMenu>(category, _categoryParent));
  }
}

PartsMenuBase* PartsMenusController::FindMenu(EnumMenuCategory category) const {
  for (const Ref<PartsMenuBase>& menu : _menuList) {
    if (menu->MenuType() == category) return menu;
  }
  return nullptr;
}

void PartsMenusController::Init() {
  for (const Ref<PartsMenuBase>& menu : _menuList) menu->Init();
  _categoryButtons->Init(_menuList);
  SelectReset();
}

void PartsMenusController::SelectReset() {
  for (const Ref<PartsMenuBase>& menu : _menuList) SelectDefault(*menu);
}

// After the menu's own reset, switches on the first tile whose DataPath contains the body's
// prefix. Without such a tile the menu stays as its reset left it.
void PartsMenusController::SelectDefault(PartsMenuBase& menu) {
  menu.SelectReset();
  // All their entries are the body's own, and nobody should begin with one.
  const EnumMenuCategory type = menu.MenuType();
  if (type == EnumMenuCategory::Freckles || type == EnumMenuCategory::Ear) return;
  const std::string prefix = CreateAvatarManager::Instance()->UserDataManager.BodyPrefix();
  // An empty string is found in every path, so without this return the first tile of each menu
  // would be switched on.
  if (prefix.empty()) return;
  for (const Ref<PartsItemComponent>& row : menu.ToggleList()) {
    if (row->MenuData().DataPath.find(prefix) == std::string::npos) continue;
    return row->PartsToggle().SetIsOn(true);
  }
}

void PartsMenusController::ResetBeforeRestoring() {
  for (const Ref<PartsMenuBase>& menu : _menuList) menu->SelectReset();
}

// The skin comes last, so that it reaches every face part, and so does a set, which wins in the
// city.
PartsMenusController::Menus PartsMenusController::InRestoringOrder() const {
  Menus menus = _menuList;
  // Works on a copy, so _menuList keeps its order. Being stable, it turns Hair, Skin, Eye into
  // Hair, Eye, Skin.
  std::ranges::stable_partition(menus, [](const auto& menu) {
    return menu->MenuType() != EnumMenuCategory::Skin && menu->MenuType() != EnumMenuCategory::Set;
  });
  return menus;
}

void PartsMenusController::SetEquipData(const EquipItems& saved) {
  ResetBeforeRestoring();
  for (const Ref<PartsMenuBase>& menu : InRestoringOrder()) menu->SetEquipData(saved);
}

Task<> PartsMenusController::SetEquipDataAsync(EquipItems saved) {
  ResetBeforeRestoring();
  // Each menu is awaited before the next begins; started together, the skin could go on before the
  // parts it has to reach.
  for (const Ref<PartsMenuBase>& menu : InRestoringOrder()) co_await menu->SetEquipDataAsync(saved);
}

void PartsMenusController::UpdateExclusionDisp() {
  for (const Ref<PartsMenuBase>& menu : _menuList) {
    menu->ClearExclusionDisable();
    menu->SetExclusionDisable();
  }
}

void PartsMenusController::Delete() {
  for (const Ref<PartsMenuBase>& menu : _menuList) {
    if (menu) menu->Delete();
  }
}

}  // namespace Zorvan
