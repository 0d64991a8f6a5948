/*
 * Registers the sound player and the visualizer under the names by which scenes can create them.
 */
#include "app/audio/AudioFeature.h"

#include "app/audio/world/AudioVisualizer.h"
#include "app/audio/world/FieldSoundPlayer.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddAudioFeature() {
  ComponentKinds::Add<FieldSoundPlayer>("FieldSoundPlayer");
  ComponentKinds::Add<AudioVisualizer>("AudioVisualizer");
}

}  // namespace Zorvan
