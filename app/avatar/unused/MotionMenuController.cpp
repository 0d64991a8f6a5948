#include "app/avatar/unused/MotionMenuController.h"

#include <algorithm>

#include "app/avatar/assembly/LoadFor.h"
#include "app/avatar/editor/CreateAvatarManager.h"

namespace Zorvan {

void MotionMenuController::Init() {
  _motionMenu = PartsMenuBase::Create<MotionPartsMenu>(EnumMenuCategory::Character, _list);
  _motionMenu->Init();
  for (int flick = 0; flick < std::ssize(_typeButton); ++flick) {
    _typeButton[flick]->OnClick.AddListener(
        [this, flick] { SetCurrentMenuType(static_cast<MotionMenuType>(flick + 1)); });
  }
  _listBackButton->OnClick.AddListener(
      [this] { SetCurrentMenuType(MotionMenuType::MotionSelect); });
}

void MotionMenuController::SetCurrentMenuType(MotionMenuType next) {
  const int left = std::exchange(_motionMenu->CurrentType, static_cast<int>(next));
  if (left > 0) _indexSelect[left - 1] = _motionMenu->ChosenPlace();
  const bool isList = next != MotionMenuType::MotionSelect;
  _motionTypeMenu->SetActive(!isList);
  _listPage->SetActive(isList);
  if (isList) {
    _motionMenu->SetFirstCursorPosition(_indexSelect[static_cast<int>(next) - 1].value_or(0));
    _motionMenu->Show();
  } else {
    _motionMenu->Hide();
    UpdateButtonThumbnail();
  }
}

void MotionMenuController::UpdateButtonThumbnail() {
  const CreateAvatarManager& editor = *CreateAvatarManager::Instance();
  const auto& motions = editor.MotionDatas->CreateAvatarMotionDatas;
  for (int flick = 0; flick < std::ssize(_thumbnail); ++flick) {
    const auto bound = editor.UserDataManager.GetEquipMotion(static_cast<EnumMotionTrigger>(flick));
    const auto motion = std::ranges::find(motions, bound.PartsID, &CreateAvatarMotionData::PartsID);
    if (motion == motions.end() || motion->ThumbnailPath.empty()) continue;
    _thumbnail[flick]->SetSprite(LoadFor<Sprite>(*Owner(), motion->ThumbnailPath));
  }
}

std::vector<std::any> MotionMenuController::GetData() const {
  std::vector<std::any> data;
  for (int flick = 0; flick < std::ssize(_indexSelect); ++flick) {
    if (_indexSelect[flick]) data.insert(data.end(), {flick + 1, *_indexSelect[flick]});
  }
  return data;
}

}  // namespace Zorvan
