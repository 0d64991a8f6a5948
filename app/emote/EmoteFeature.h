#pragma once

namespace Zorvan {

class MainSystem;

// After the global UI, which it gives its buttons and panels.
void AddEmoteFeature(MainSystem& mainSystem);

}  // namespace Zorvan
