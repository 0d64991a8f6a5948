/*
 * Fixes which categories each mode offers and in what order; the base makes the menus from these
 * lists. SelectAllInOneController keeps the menus of collaborations in a second list, which the
 * base's loops over _menuList do not reach, so it overrides the reset and the deletion to cover
 * both.
 */
#include "app/avatar/editor/modes/SelectControllers.h"

#include "app/avatar/editor/menus/PartsItemComponent.h"
#include "app/avatar/editor/menus/PartsMenu.h"

namespace Zorvan {

using enum EnumMenuCategory;

SelectAvatarController::SelectAvatarController()
    : PartsMenusController({Hair, Skin, Eye, Eyebrow, Nose, Mouth, Freckles}) {}

SelectCostumeController::SelectCostumeController()
    : PartsMenusController({Tops, Bottoms, Set, Socks, Shoes, Covering, AllInOne}) {}

SelectAccessoriesController::SelectAccessoriesController()
    : PartsMenusController({Head, Face, FaceDown, FaceMask, Ear, Neck, Back, Handheld, Hand,
                            LeftHandBack, RightHandBack, Waist, Leg, Floating}) {}

SelectAllInOneController::SelectAllInOneController() : PartsMenusController({AllInOne}) {}

void SelectAvatarController::ChangeEyebrow(std::string_view path) {
  // FindMenu finds a menu here once CreateMenus has run, as Eyebrow is in this mode's list.
  for (const Ref<PartsItemComponent>& row : FindMenu(Eyebrow)->ToggleList()) {
    if (row->MenuData().DataPath == path) return row->PartsToggle().SetIsOn(true);
  }
}

// Ends without the SelectReset of the base, so the start puts no default on.
void SelectAllInOneController::Init() {
  _categoryButtons->Init(_menuList);
  for (const Ref<PartsMenuBase>& menu : _menuList) menu->Init();
}

void SelectAllInOneController::SelectReset() {
  for (const Menus* menus : {&_menuList, &_costumeMenuList}) {
    for (const Ref<PartsMenuBase>& menu : *menus) menu->SelectReset();
  }
}

void SelectAllInOneController::AddList(std::int64_t collaboId) {
  auto* menu = PartsMenuBase::Create<CollaboPartsMenu>(AllInOne, _categoryParent);
  // Set before Init, so that Init can already use it.
  menu->CollaboId = collaboId;
  _categoryButtons->AddToggle(*menu, collaboId);
  menu->Init();
  _costumeMenuList.emplace_back(menu);
}

void SelectAllInOneController::Delete() {
  PartsMenusController::Delete();
  // Unlike the base's menus, these are destroyed with their objects. A menu that is already gone
  // is skipped.
  for (const Ref<PartsMenuBase>& menu : std::exchange(_costumeMenuList, {})) {
    if (menu) Destroy(menu->Owner());
  }
}

}  // namespace Zorvan
