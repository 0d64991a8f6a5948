/*
 * Makes the avatar editor known to the engine. Component types are entered under names in text,
 * and a screen is tied to a scene.
 */
#include "app/avatar/AvatarFeature.h"

#include "app/avatar/camera/Spectacle.h"
#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/avatar/editor/CreateAvatarScreen.h"
#include "app/avatar/editor/preview/AvatarModelLoader.h"
#include "app/avatar/editor/preview/AvatarViewManager.h"
#include "app/avatar/editor/preview/PreviewLens.h"
#include "app/avatar/editor/preview/SelectCharacterManager.h"
#include "app/ui/SceneScreen.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddAvatarFeature() {
  ComponentKinds::Add<AvatarModelLoader>("AvatarModelLoader");
  ComponentKinds::Add<AvatarViewManager>("AvatarViewManager");
  ComponentKinds::Add<PreviewLens>("PreviewLens");
  ComponentKinds::Add<SelectCharacterManager>("SelectCharacterManager");
  ComponentKinds::Add<Spectacle>("Spectacle");
  // The scene's name comes from CreateAvatarManager, so that it is written in one place and the
  // screen can't drift away from it.
  RegisterSceneScreen<CreateAvatarScreen>(CreateAvatarManager::SceneName);
}

}  // namespace Zorvan
