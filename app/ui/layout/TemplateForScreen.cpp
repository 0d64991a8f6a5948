/*
 * Picks the lying template only if the screen lies and that template is authored; otherwise the
 * plain key serves.
 */
#include "app/ui/layout/TemplateForScreen.h"

#include "engine/assets/Template.h"
#include "engine/window/Screen.h"

namespace Zorvan {

std::string TemplateForScreen(const std::string& folder, const std::string& name) {
  const std::string lying = folder + "Landscape" + name;
  return Screen::Current().IsLandscape() && Template::IsAuthored(lying) ? lying : folder + name;
}

}  // namespace Zorvan
