#pragma once

#include <string>

namespace Zorvan {

// Tells something before there is an app to tell it, or when it can't run. Returns when the user has
// read it. False when no window opens.
// The desktop's own boxes lack the letters of many languages, or programs that they need.
bool ShowMessageBox(const std::string& title, const std::string& text);

}  // namespace Zorvan
