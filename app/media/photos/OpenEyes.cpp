/*
 * Waits while a character near enough to be seen has shut eyes, by looking at the blend shape
 * weights of their meshes again in each frame. The wait is bounded by BlinkSeconds, and it ends
 * without letting a frame pass if nobody's eyes are shut at the start.
 */
#include "app/media/photos/OpenEyes.h"

#include <algorithm>

#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/LiveCharacter.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"
#include "engine/render/Mesh.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

namespace {

constexpr double BlinkSeconds = 0.25;
constexpr float HardlyShut = 10;
// From further away nobody sees eyes.
constexpr float FarthestFace = 10;

bool HasShutEyes(const LiveCharacter* character) {
  if (!character->HasAvatar()) return false;
  const auto meshes = character->CharacterAvatar->Owner()->AllInChildren<SkinnedMeshRenderer>();
  return std::ranges::any_of(meshes, [](const SkinnedMeshRenderer* mesh) {
    if (!mesh->IsVisible() || mesh->SeenDistance() > FarthestFace) return false;
    // A renderer without a mesh or without a Blink shape gives -1 and counts as open, so that it
    // can't hold up the wait.
    const int blink = mesh->GetMesh() ? mesh->GetMesh()->BlendShapeIndex("Blink") : -1;
    return blink >= 0 && mesh->GetBlendShapeWeight(blink) > HardlyShut;
  });
}

bool AreEyesOpen() {
  return std::ranges::none_of(App::Current().Scenes().FindAll<LiveCharacter>(), HasShutEyes);
}

}  // namespace

Task<> WaitForOpenEyesAsync(CancelToken token) {
  const double end = App::Current().Time().UnscaledTime() + BlinkSeconds;
  while (!AreEyesOpen() && App::Current().Time().UnscaledTime() < end) co_await NextFrame(token);
}

}  // namespace Zorvan
