#pragma once

namespace Zorvan {

class Camera;

// So many metres, one metre before the camera, look as large as a unit of the screen's controls.
float ScreenUnitAtOneMetre(const Camera& camera);

}  // namespace Zorvan
