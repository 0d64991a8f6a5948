#pragma once

#include "app/avatar/editor/modes/MenuControllerBase.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Browsing the bodies, each in the clothes of its preset, and deciding on one.
class SelectCharacterController : public MenuControllerBase {
 public:
  void Init() override;
  void Show() override { ShowInner().Forget(); }
  void Hide() override;

  Task<> OnClickLeft() { return BrowseAsync(-1); }
  Task<> OnClickRight() { return BrowseAsync(1); }
  Task<> OnClickSelect();

 private:
  Task<> ShowInner();
  Task<> BrowseAsync(int step);
  void ShowMarks();

  ELEMENT(Button, _leftButton);
  ELEMENT(Button, _rightButton);
  ELEMENT(Button, _selectButton);
  ELEMENT(SceneObject, _pageMarks);
  bool _isChangingPage = false;
};

}  // namespace Zorvan
