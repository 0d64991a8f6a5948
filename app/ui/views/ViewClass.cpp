#include "app/ui/views/ViewClass.h"

#include "engine/window/Screen.h"

namespace Zorvan {

std::string ViewClass::TemplateKey() const {
  const bool isLandscape = _info->IsLandscapeSupported && Screen::Current().IsLandscape();
  return (isLandscape ? "View/Landscape" : "View/") + _info->Name;
}

}  // namespace Zorvan
