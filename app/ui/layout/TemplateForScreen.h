#pragma once

#include <string>

namespace Zorvan {

// The key of a form's template for the screen as it is. One for a screen that lies has "Landscape"
// before its name.
std::string TemplateForScreen(const std::string& folder, const std::string& name);

}  // namespace Zorvan
