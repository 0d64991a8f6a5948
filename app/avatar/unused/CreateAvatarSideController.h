#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Stream.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// A panel that slides in from the left edge, for a button or a toggle.
class CreateAvatarSideController : public Component {
 public:
  enum class SideMenuButtonType {
    SaveAvatar,
    SaveCostume,
    ResetAvatar,
    ResetCostume,
    EditGendar,
    EditBody,
    EditAvatar,
    EditCostume,
    EditMotion,
    EditBG,
    ReturnMyRoom
  };

  // The open button has slid away; the panel has.
  Subject<> OnOpened;
  Subject<> OnClosed;

  bool IsOpen() const { return _isOpen; }
  // On, while it is open, closes it too.
  void OnToggleChange(bool isOn) { (isOn && !IsOpen() ? OpenAsync() : CloseAsync()).Forget(); }
  // Both do nothing while it slides.
  Task<> OpenAsync();
  Task<> CloseAsync();

 protected:
  void OnCreate() override;

 private:
  Task<> PressOpenButtonAsync();
  Task<> SlideAsync(Ref<RectTransform> rect, float x, double seconds, Ease ease = Ease::Default);

  ELEMENT(Button, _openButton);
  ELEMENT(RectTransform, _viewPortRect);
  OPTIONAL_ELEMENT(Toggle, _toggle);
  TUNED(bool, _isOpen, false);
  bool _isPlaying = false;
};

}  // namespace Zorvan
