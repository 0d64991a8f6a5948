#pragma once

#include <functional>

#include "app/ui/global/RoundControl.h"

namespace Zorvan {

// A round button of the camera's screen, with the look of the shared controls. Of all of them one
// acts at a time, and the taps right after it are lost.
class CameraControl : public RoundControl {
 public:
  static CameraControl* Create(const std::string& name, const std::string& icon,
                               LocalizedText::CatalogueText caption, SceneObject* parent,
                               std::function<void()> onClick);

  using RoundControl::SetHighlighted;
  using RoundControl::SetLook;

  Task<> OnClickInternal() override;

 private:
  std::function<void()> _onClick;
};

}  // namespace Zorvan
