#pragma once

#include <functional>
#include <string>

#include "app/core/SceneMainBase.h"
#include "app/ui/global/RoundControl.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// A button with the area's own picture. The AreaMotionMenuControl says whether it shows.
class AreaMotionMenuButton : public RoundControl {
 public:
  // Answers whether the button may be used again.
  using Action = std::function<Task<bool>()>;

  void Show(const std::string& iconAssetPath, Action onClick);
  void Hide() { SetActive(false); }

  void Activate(SceneMainBase*) override {}
  Task<> OnClickInternal() override;
  void SetInteractable(bool isInteractable) override {
    RoundControl::SetInteractable(isInteractable && !_isSpent);
  }

 protected:
  void OnCreate() override;

 private:
  Action _onClick;
  bool _isSpent = false;
  ELEMENT(Image, _picture);
};

}  // namespace Zorvan
