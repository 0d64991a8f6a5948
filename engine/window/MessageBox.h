#pragma once

#include <string>

namespace Zorvan {

// Tells something before there is an app to tell it, or when it can't run. Returns when the user has
// read it. False without a display.
bool ShowMessageBox(const std::string& title, const std::string& text);

}  // namespace Zorvan
