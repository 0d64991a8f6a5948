/*
 * Registers the emitter and the listener as component kinds, each under its own class name.
 */
#include "engine/audio/AudioEmitter.h"
#include "engine/audio/AudioListener.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/EngineKinds.h"

namespace Zorvan {

void AddAudioKinds() {
  ComponentKinds::Add<AudioEmitter>("AudioEmitter");
  ComponentKinds::Add<AudioListener>("AudioListener");
}

}  // namespace Zorvan
