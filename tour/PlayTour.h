#pragma once

#include <string>
#include <string_view>

namespace Zorvan {

// Plays the chapters whose title holds `words` and keeps their pictures in `folder`; false when one
// of them could not go on. They play side by side, each in a copy of this process, so this must be
// called before any thread is started. `byKeyboard` presses the controls with the keys alone.
bool PlayTour(const std::string& folder, std::string_view words = {}, bool byKeyboard = false);

}  // namespace Zorvan
