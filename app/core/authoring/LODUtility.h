#pragma once

namespace Zorvan {

class SceneObject;

namespace LODUtility {

// Hides the whole object once it takes less than this part of the screen's height. An object that
// has a group keeps it, and one that shows nothing gets none.
void AddSingleLODGroup(SceneObject& root, float cullRatio, float minimumSize = 0);

}  // namespace LODUtility

}  // namespace Zorvan
