#pragma once

#include "engine/model/ModelData.h"
#include "studio/kit/Kit.h"

// What is set into a wall at z = 0, with the room towards +z.
namespace Zorvan::Studio {

void FrontDoor(Kit& kit);
// With the balcony behind it. The pane that slides is the part "pane".
void BalconyWindow(Kit& kit);
// The clips "Shut" and "Ajar".
void AddWindowClips(ModelData& model);

}  // namespace Zorvan::Studio
