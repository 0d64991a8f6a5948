/*
 * Keeps the enabled environments in a list of the current RenderWorld, in the order they were
 * enabled, and picks the ruling mood from it.
 */
#include "engine/render/Environment.h"

#include "engine/render/PostVolume.h"
#include "engine/render/frame/RenderWorld.h"

namespace Zorvan {

Environment::Environment(Zorvan::Mood mood) : Mood(std::move(mood)) {}

Mood& Environment::CurrentMood() {
  RenderWorld& world = RenderWorld::Current();
  // From the back, since the latest stands there; one already destroyed but still listed is passed
  // over.
  for (auto each = world.Environments.rbegin(); each != world.Environments.rend(); ++each) {
    if (!(*each)->IsDestroyed()) return (*each)->Mood;
  }
  return world.OwnMood;
}

void Environment::OnCreate() {
  Owner()->GetOrAdd<PostVolume>();
}

void Environment::OnEnabled() {
  RenderWorld::Current().Environments.push_back(this);
}

void Environment::OnDisabled() {
  std::erase(RenderWorld::Current().Environments, this);
}

}  // namespace Zorvan
