#include "app/ui/views/ViewClass.h"

#include "engine/window/Screen.h"

namespace Zorvan {

std::string ViewClass::TemplateKey() const {
  const bool isLying = _info->IsLandscapeSupported && Screen::Current().IsLandscape();
  return (isLying ? "View/Landscape" : "View/") + _info->Name;
}

}  // namespace Zorvan
