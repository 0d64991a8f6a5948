#pragma once

namespace Zorvan {

class MainSystem;

// What moderators can do, and what it does to others; after the realtime feature.
void AddModerationFeature(MainSystem& mainSystem);

}  // namespace Zorvan
