#pragma once

#include "engine/assets/Element.h"
#include "engine/render/Light.h"

namespace Zorvan {

// In the hall's scene: what its programmes may use of the hall.
//   LiveGlobalObject mainDirectionalLight=sun
class LiveGlobalObject : public Component {
 public:
  Light* MainDirectionalLight() const { return _mainDirectionalLight; }

 private:
  ELEMENT(Light, _mainDirectionalLight);
};

}  // namespace Zorvan
