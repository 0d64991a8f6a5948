#pragma once

#include "app/avatar/editor/menus/PartsMenuBase.h"

namespace Zorvan {

// The list in which a motion is chosen for one flick.
class MotionPartsMenu : public PartsMenuBase {
 public:
  // The flick that it is open for, counted from 1; anything else stands for the first.
  int CurrentType = 0;

  void Init() override;
  void Show() override;
  // CurrentType and ChosenPlace.
  std::vector<std::any> GetData() const override { return {CurrentType, ChosenPlace()}; }

  // The tile that shows as chosen when it opens; that chooses nothing.
  void SetFirstCursorPosition(int cursor) { _firstPos = cursor; }
  // Past the last tile when none is on.
  int ChosenPlace() const;

 protected:
  std::vector<CreateMenuData> RegistItems() const override;

 private:
  void OnClickToggle(bool isOn, const CreateMenuData& entry);

  int _firstPos = 0;
};

}  // namespace Zorvan
