/*
 * Builds a view's template key, leaving the choice to TemplateForScreen when the view supports
 * landscape.
 */
#include "app/ui/views/ViewClass.h"

#include "app/ui/layout/TemplateForScreen.h"

namespace Zorvan {

std::string ViewClass::TemplateKey() const {
  return _info->IsLandscapeSupported ? TemplateForScreen("View/", _info->Name)
                                     : "View/" + _info->Name;
}

}  // namespace Zorvan
