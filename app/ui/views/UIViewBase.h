#pragma once

#include "app/ui/views/ViewBase.h"
#include "app/ui/views/ViewOpenCloseAnimationController.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Base of the feature screens: a back button that does what the back key does, and a panel that
// slides in and out.
//   class ShopView : public UIViewBase {
//    protected:
//     Task<> InitAsync(CancelToken token);
//    private:
//     ELEMENT(Text, _titleText);
//   };
class UIViewBase : public ViewBase, public EmptyTransitionView {
 public:
  void DisplayBackButton(bool display);
  // The back button or key has been used and the view is about to close.
  bool IsBackButtonEnter() const { return _isBackButtonEnter; }
  // Closes the view after its animation, and then the top dialog. One at a time; nothing while the
  // screen still opens.
  virtual Task<> BackButtonActionAsync();

 protected:
  void OnCreate() override;

  // While this is on, back actions do nothing.
  bool backButtonStandbyEnter = true;

  // None in a view whose template has no "panel": it is there at once.
  OPTIONAL_ELEMENT(ViewOpenCloseAnimationController, _panel);
  ELEMENT(Button, _backButton);

 private:
  bool _isBackButtonEnter = false;
};

}  // namespace Zorvan
