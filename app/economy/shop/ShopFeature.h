#pragma once

namespace Zorvan {

class MainSystem;

// The shop, its preview, and packs of eL.
void AddShopFeature(MainSystem& mainSystem);

}  // namespace Zorvan
