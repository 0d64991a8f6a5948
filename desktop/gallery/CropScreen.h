#pragma once

#include <functional>
#include <memory>

#include "desktop/gallery/CropFrame.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"

namespace Zorvan {

// Lets the user choose the part of a picture that the app takes.
class CropScreen : public Component {
 public:
  // None: the user cancelled.
  std::function<void(std::shared_ptr<Texture> part)> OnLeave;

  void Open(std::shared_ptr<Texture> picture, Vector2 size, bool isRound);

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  ELEMENT(CropFrame, _frame);
  ELEMENT(Slider, _zoomSlider);
  ELEMENT(Button, _closeButton);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
