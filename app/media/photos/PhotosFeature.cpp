/*
 * Puts the CameraButton among the global controls, at the bottom, under the control type Camera.
 */
#include "app/media/photos/PhotosFeature.h"

#include "app/core/MainSystem.h"
#include "app/media/photos/CameraButton.h"
#include "app/ui/global/GlobalUIManager.h"

namespace Zorvan {

void AddPhotosFeature(MainSystem& mainSystem) {
  mainSystem.GlobalUIManager->AddControl<CameraButton>(ControlType::Camera, ControlPlace::Bottom);
}

}  // namespace Zorvan
