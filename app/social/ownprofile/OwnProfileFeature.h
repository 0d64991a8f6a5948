#pragma once

namespace Zorvan {

class MainSystem;

// The side menu's way to the user's own profile.
void AddOwnProfileFeature(MainSystem& mainSystem);

}  // namespace Zorvan
