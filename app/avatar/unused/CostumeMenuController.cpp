#include "app/avatar/unused/CostumeMenuController.h"

#include "app/avatar/editor/menus/PartsMenu.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

void CostumeMenuController::Init() {
  for (const EnumMenuCategory category : *Categories) {
    _costumeMenuList.emplace_back(PartsMenuBase::Create<PartsMenu>(category, _categoryParent))
        ->Init();
  }
  _categoryButtons->Init(_costumeMenuList);
}

std::int32_t CostumeMenuShopController::GetSelectedItemId() const {
  return _costumeMenuList.at(_categoryButtons->ShownIndex())->GetSelectedItemId();
}

void SpecialCostumeMenuController::Init() {
  _costumeMenuList = PartsMenuBase::Create<PartsMenu>(EnumMenuCategory::AllInOne, Owner());
  _costumeMenuList->Init();
  _costumeMenuList->Show();
}

void SpecialCostumeMenuController::OnEachFrame() {
  const Toggle* chosen = _costumeMenuList ? _costumeMenuList->ToggleGroup().FirstOn() : nullptr;
  if (chosen) _specialData = chosen->Owner()->Parent()->SiblingIndex();
}

void SpecialCostumeMenuController::SelectReset() {
  _specialData = 0;
  _costumeMenuList->SelectReset();
}

}  // namespace Zorvan
