#pragma once

#include "app/events/expo/presentation/VirtualCpsMaximizeController.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// The picture that the speakers show. One that is missing is left out.
class VirtualCpsImageController : public Component {
 public:
  void SetMaximizeController(VirtualCpsMaximizeController* layer) { _maximizeController = layer; }
  // Ends when the picture is there, while it still fades in.
  Task<> DisplayImageAsync(std::string imageAssetPath, CancelToken token);
  Task<> HideImageAsync(CancelToken token);

 protected:
  void OnCreate() override;

 private:
  Ref<VirtualCpsMaximizeController> _maximizeController;
  Ref<CanvasGroup> _canvasGroup;

  ELEMENT(Image, _image);
  ELEMENT(Button, _maximizeButton);
};

}  // namespace Zorvan
