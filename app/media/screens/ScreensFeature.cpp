/*
 * Registers the screen components under the names by which scene files create them. The players
 * for pictures, films and floating objects aren't among them, because OOHPlayer adds those itself
 * when a promotion opens.
 */
#include "app/media/screens/ScreensFeature.h"

#include "app/media/screens/Afloat.h"
#include "app/media/screens/DisplayController.h"
#include "app/media/screens/OOHPlayer.h"
#include "app/media/screens/VideoPlayerController.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/render/Renderer.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

void AddScreensFeature(MainSystem&) {
  ComponentKinds::Add<Afloat>("Afloat");
  ComponentKinds::Add<OOHPlayer>("OOHPlayer");
  ComponentKinds::Add<DisplayController>("DisplayController");
  ComponentKinds::Add<VideoPlayerController>("VideoPlayerController");
}

}  // namespace Zorvan
