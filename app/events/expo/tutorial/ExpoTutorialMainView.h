#pragma once

#include "app/events/expo/tutorial/UIHighlightController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/ui/views/SceneViewBase.h"
#include "engine/record/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The screen of the guided tour: the place's title, a way out, and the light for what is to be
// pressed. It stays when other views lie over it.
class ExpoTutorialMainView : public SceneViewBase {
 public:
  struct ViewParams {
    Box<Zorvan::MasterArea> MasterArea;
  };
  using Params = ViewParams;

  // Nothing lies over the world.
  bool IsFocus() const { return _isFocus; }
  UIHighlightController& HighlightController() const { return *_highlightController; }

  // The binder stays open as long as it is held. The button that closes it is none without one.
  void HoldBinder(bool isHeld);
  Ref<Button> BinderBackButton() const;

  Task<> OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) override;
  Task<> EndViewAsync(CancelToken token) override;

 protected:
  Task<> InitAsync(const ViewParams& params, CancelToken token);
  void OnDestroyed() override;

 private:
  void OnBackKey();
  Task<> AskToLeaveAsync();

  bool _isFocus = true;

  ELEMENT(Image, _titleImage);
  ELEMENT(Button, _leaveButton);
  ELEMENT(Text, _leaveText);
  ELEMENT(UIHighlightController, _highlightController);
};

}  // namespace Zorvan
