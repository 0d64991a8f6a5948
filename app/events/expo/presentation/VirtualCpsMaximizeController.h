#pragma once

#include <memory>

#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

// A picture or a film as large as the screen allows: on an upright one it lies on its side.
class VirtualCpsMaximizeController : public Component {
 public:
  void Show(std::shared_ptr<const Sprite> sprite);
  void Show(std::shared_ptr<Texture> film);
  void Minimize();

 protected:
  void OnCreate() override;

 private:
  void Fill(Graphic* shown, float aspect);
  // Also when the screen turns.
  void Fit();

  Ref<Graphic> _shown;
  float _aspect = 1;

  ELEMENT(SceneObject, _sizeRef);
  ELEMENT(Image, _largeImage);
  ELEMENT(RawImage, _largeFilm);
  ELEMENT(Button, _minimizeButton);
};

}  // namespace Zorvan
