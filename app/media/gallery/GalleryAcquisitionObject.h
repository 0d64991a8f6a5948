#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A piece of the gallery in the dialog that sells it.
class GalleryAcquisitionObject : public Component {
 public:
  void SetData(std::int32_t itemId);

 private:
  ELEMENT(Image, _image);
  ELEMENT(Text, _text);
};

}  // namespace Zorvan
