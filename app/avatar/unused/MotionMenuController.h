#pragma once

#include <array>
#include <optional>

#include "app/avatar/unused/CreateMenuBase.h"
#include "app/avatar/unused/MotionPartsMenu.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// The page on which each of the four flicks gets a motion: a button for each, and behind them one
// list. Its template is "Create/MotionMenu".
class MotionMenuController : public CreateMenuBase {
 public:
  enum class MotionMenuType { MotionSelect, FlickUp, FlickDown, FlickLeft, FlickRight };

  void Init() override;
  void SelectReset() override { _motionMenu->SelectReset(); }
  // For each flick whose list has been open: its type, and the place that was chosen.
  std::vector<std::any> GetData() const override;
  void SetCurrentMenuType(MotionMenuType next);

 private:
  void UpdateButtonThumbnail();

  ELEMENT(SceneObject, _motionTypeMenu);
  ELEMENT_LIST(Button, _typeButton, 4);
  ELEMENT_LIST(Image, _thumbnail, 4);
  ELEMENT(SceneObject, _listPage);
  ELEMENT(SceneObject, _list);
  ELEMENT(Button, _listBackButton);

  Ref<MotionPartsMenu> _motionMenu;
  std::array<std::optional<int>, 4> _indexSelect;
};

}  // namespace Zorvan
