#pragma once

namespace Zorvan {

class MainSystem;

// The side menu's way to the operator's notices.
void AddNewsFeature(MainSystem& mainSystem);

}  // namespace Zorvan
