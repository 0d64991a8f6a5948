#pragma once

namespace Zorvan {

class MainSystem;

// Going live, and finding who is.
void AddStreamsFeature(MainSystem& mainSystem);

}  // namespace Zorvan
