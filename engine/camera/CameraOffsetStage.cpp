/*
 * Turns `Offset` by the shot's rotation before adding it to the position.
 */
#include "engine/camera/CameraOffsetStage.h"

namespace Zorvan {

void CameraOffsetStage::Apply(CameraShot& shot) {
  shot.Position += shot.Rotation * Offset;
}

}  // namespace Zorvan
