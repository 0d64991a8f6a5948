#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// The same piece as large as the screen, until it is closed.
class GalleryPreviewObject : public Component {
 public:
  void SetData(std::int32_t itemId);

 protected:
  void OnCreate() override;

 private:
  ELEMENT(Image, _image);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
