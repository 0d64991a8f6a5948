/*
 * A list row for one area, with one button for the press and two texts for name and id. The button
 * cannot be pressed when the area has no default spawn point.
 */
#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "app/world/move/transfer/AreaInfoScrollItemDataBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class AreaInfoScrollItemObject : public ScrollItemBase<AreaInfoScrollItemDataBase> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const AreaInfoScrollItemDataBase& data) override;

 private:
  ELEMENT(Button, _thisButton);
  ELEMENT(Text, _areaNameText);
  ELEMENT(Text, _areaIdText);
};

}  // namespace Zorvan
