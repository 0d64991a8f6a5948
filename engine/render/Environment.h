#pragma once

#include "engine/core/SceneObject.h"
#include "engine/render/Mood.h"

namespace Zorvan {

// Gives the world its mood while it is enabled; of several, the one enabled last. It brings a
// PostVolume along, so that its bloom can be switched off.
//   Environment mood=dusk fogDensity=0.004 skyMoon=1   (in a scene; `mood` comes first)
//   place->Add<Environment>(Mood::Night());
//   Environment::CurrentMood().Sky = nightSky;
class Environment final : public Component {
 public:
  explicit Environment(Zorvan::Mood mood = Mood::Day());

  // That of the ruling environment, or the app's own without one. It may be changed.
  static Zorvan::Mood& CurrentMood();

  Zorvan::Mood Mood;

 private:
  void OnCreate() override;
  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace Zorvan
