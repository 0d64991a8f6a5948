#include "app/avatar/unused/MotionPartsMenu.h"

#include <algorithm>

#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/avatar/editor/menus/PartsItemComponent.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

std::vector<CreateMenuData> MotionPartsMenu::RegistItems() const {
  std::vector<CreateMenuData> entries;
  for (const auto& motion : CreateAvatarManager::Instance()->MotionDatas->CreateAvatarMotionDatas) {
    entries.emplace_back().SetDataInMotionData(motion);
  }
  return entries;
}

void MotionPartsMenu::Init() {
  PartsMenuBase::Init();
  for (const Ref<PartsItemComponent>& row : ToggleList()) {
    row->PartsToggle().OnValueChanged.AddListener(
        [this, row](bool isOn) { OnClickToggle(isOn, row->MenuData()); });
  }
  if (!ToggleList().empty()) _selectData = ToggleList().front()->MenuData();
}

void MotionPartsMenu::Show() {
  PartsMenuBase::Show();
  if (_firstPos >= std::ssize(ToggleList())) return ToggleGroup().TurnAllOff(false);
  ToggleList()[_firstPos]->PartsToggle().SetIsOnWithoutNotify(true);
  _selectData = ToggleList()[_firstPos]->MenuData();
}

void MotionPartsMenu::OnClickToggle(bool isOn, const CreateMenuData& entry) {
  const bool isFlick = CurrentType >= 1 && CurrentType <= 4;
  const auto trigger = static_cast<EnumMotionTrigger>(isFlick ? CurrentType - 1 : 0);
  CreateAvatarUserDataManager& selections = CreateAvatarManager::Instance()->UserDataManager;
  if (isOn) {
    _selectData = entry;
    selections.SetEquipMotion(trigger, entry);
  } else {
    selections.DeleteEquipMotion(trigger);
    _selectData.Reset();
  }
}

int MotionPartsMenu::ChosenPlace() const {
  const auto isOn = [](const Ref<PartsItemComponent>& row) { return row->PartsToggle().IsOn(); };
  return std::ranges::find_if(ToggleList(), isOn) - ToggleList().begin();
}

}  // namespace Zorvan
