#pragma once

namespace Zorvan {

class MainSystem;

// Gifts for performers, flower stands, and what a performer receives.
void AddGiftsFeature(MainSystem& mainSystem);

}  // namespace Zorvan
