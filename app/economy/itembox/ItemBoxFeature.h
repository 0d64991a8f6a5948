#pragma once

namespace Zorvan {

class MainSystem;

// What one owns: the item box, giving things away, and badges.
void AddItemBoxFeature(MainSystem& mainSystem);

}  // namespace Zorvan
