#pragma once

namespace Zorvan {

class MainSystem;

// The people who live in the city, and what they do when they are tapped.
void AddNpcFeature(MainSystem& mainSystem);

}  // namespace Zorvan
