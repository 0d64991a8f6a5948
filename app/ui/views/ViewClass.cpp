#include "app/ui/views/ViewClass.h"

#include "engine/window/Screen.h"

namespace Zorvan {

std::string ViewClass::TemplateKey() const {
  constexpr std::string_view landscape = "Landscape";
  std::string name = _info->Name;
  if (!_info->IsLandscapeSupported) return "View/" + name;
  // Some have a class for each way, of the same two templates.
  if (name.starts_with(landscape)) name.erase(0, landscape.size());
  return (Screen::Current().IsLandscape() ? "View/Landscape" : "View/") + name;
}

}  // namespace Zorvan
