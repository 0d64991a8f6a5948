/*
 * Shows one user as a row that can be ticked and writes the tick back to the row's data, whose
 * copies in the dialog see it too.
 */
#include "app/world/moderation/UserInfoScrollItemObject.h"

#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

// The search is for a part of the name or id and minds upper and lower case: "an" finds "Hanna"
// but not "Anna". An empty keyword finds everybody.
bool UserInfoScrollItemDataBase::IsMatch(std::string_view keyword) const {
  return IsSelected() || UserName.find(keyword) != std::string::npos ||
         UserId.find(keyword) != std::string::npos;
}

void UserInfoScrollItemObject::OnCreate() {
  // The whole row is the switch; its box lies at the right.
  RectTransform::Of(_toggle->Mark()->Owner()->Parent())->Pin({1, 0.5f}, {-32, 0}, {60, 60});
  _toggle->OnValueChanged.AddListener([this](bool isOn) { OnToggleValueChanged(isOn); });
}

void UserInfoScrollItemObject::OnUpdateItemData(const UserInfoScrollItemDataBase& data) {
  PictureSlot::Show(_icon, PictureSource::Url(data.UserThumbnailAddress));
  _userNameText->SetPlainText(data.UserName);
  _userIdText->SetPlainText(data.UserId);
  _toggle->SetActive(data.HasTick);
  // Filling a row is not a choice by the user, so it must not play the sound or write the tick.
  _toggle->SetIsOnWithoutNotify(data.IsSelected());
  Paint(data.IsSelected());
}

void UserInfoScrollItemObject::OnToggleValueChanged(bool isOn) {
  PlaySe(Se::Ok);
  Paint(isOn);
  if (Row()) Row()->SetIsSelected(isOn);
}

void UserInfoScrollItemObject::Paint(bool isSelected) {
  _background->SetColor(isSelected ? *_selectedColor : Color::White());
}

}  // namespace Zorvan
