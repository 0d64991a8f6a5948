/*
 * Describes a filter as a row and the toggle that shows it; the row brings its own callback.
 */
#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

struct UserFilterData {
  std::int32_t Id = 0;
  std::string Name;
  bool IsOn = false;
  // May be empty. It gets the state that the toggle has just taken.
  std::function<void(bool isOn)> OnChanged;
};

class KaraokeFilterListItem : public ScrollItemBase<UserFilterData> {
 protected:
  void OnCreate() override;

 private:
  void OnUpdateItemData(const UserFilterData& row) override;
  void ShowChoice();

  ELEMENT(Toggle, _filterToggle);
  ELEMENT(SceneObject, _chosenGround);
  ELEMENT(Text, _filterText);
};

}  // namespace Zorvan
