#pragma once

#include <memory>

#include "app/ui/lists/LoopList.h"
#include "engine/core/Stream.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// A user who can be ticked. Copies share the tick.
struct UserInfoScrollItemDataBase {
  std::string UserName;
  std::string UserId;
  std::string UserThumbnailAddress;
  // Off for a list that only shows who was chosen.
  bool HasTick = true;
  std::shared_ptr<ObservableValue<bool>> Tick = std::make_shared<ObservableValue<bool>>();

  bool IsSelected() const { return Tick->Value(); }
  void SetIsSelected(bool isSelected) const { Tick->Set(isSelected); }
  Stream<bool>& IsSelectedObservable() const { return *Tick; }
  // A ticked row matches everything.
  bool IsMatch(std::string_view keyword) const;

  bool operator==(const UserInfoScrollItemDataBase&) const = default;
};

class UserInfoScrollItemObject : public ScrollItemBase<UserInfoScrollItemDataBase> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const UserInfoScrollItemDataBase& data) override;

 private:
  void OnToggleValueChanged(bool isOn);
  void Paint(bool isSelected);

  TUNED(Color, _selectedColor, Color(103 / 255.f, 190 / 255.f, 201 / 255.f, 0.25f));
  ELEMENT(Image, _background);
  ELEMENT(Toggle, _toggle);
  ELEMENT(RawImage, _icon);
  ELEMENT(Text, _userNameText);
  ELEMENT(Text, _userIdText);
};

using UserInfoLoopList = LoopList<UserInfoScrollItemObject>;

}  // namespace Zorvan
