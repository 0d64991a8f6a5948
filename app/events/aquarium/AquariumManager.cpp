/*
 * Loads the shared records, then lets the constructors under each root make their fish, one after
 * another, and collects the results. It also makes the labels and keeps the name labels in step
 * with the nameplate mode. The flag _showsNames joins the two: it holds the latest choice for
 * labels that are made later, while the fish are still arriving.
 */
#include "app/events/aquarium/AquariumManager.h"

#include "app/events/aquarium/AquariumAssetPool.h"
#include "app/events/aquarium/FishPreplacedConstructor.h"
#include "app/events/aquarium/FishSpawner.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/nameplates/PlayerNameSwitcher.h"
#include "engine/assets/AssetLoader.h"

namespace Zorvan {

void AquariumManager::OnFirstFrame() {
  // Without a switcher the names stay shown, as _showsNames starts out true.
  if (PlayerNameSwitcher* switcher = GlobalUIManager::Current().PlayerNameSwitcher()) {
    using enum PlayerNameSwitcher::ShowMode;
    switcher->Mode.Subscribe(this, [this](PlayerNameSwitcher::ShowMode mode) {
      SetActiveFishName(mode == ON || mode == OFFICIAL_ME);
    });
  }
  SpawnFishes().Forget();
}

Task<> AquariumManager::SpawnFishes() {
  co_await AquariumAssetPool::Instance().Initialize();
  // The scene may have been left during the load; going on would then use the members of a manager
  // that is gone.
  LifeToken().ThrowIfCanceled();
  // Works on a copy of weak references, because a root can vanish while a constructor is awaited.
  // That is why it is checked before each pass. Within a root, the preplaced fish come before the
  // spawned ones.
  for (const Ref<SceneObject>& root : std::vector<Ref<SceneObject>>(
           _fishConstructorRootList.begin(), _fishConstructorRootList.end())) {
    if (root) co_await ExecuteAll<FishPreplacedConstructor>(root);
    if (root) co_await ExecuteAll<FishSpawner>(root);
  }
}

template <class T>
Task<> AquariumManager::ExecuteAll(Ref<SceneObject> root) {
  // The children are gathered before the first wait, so fish added during Execute can't disturb
  // the walk.
  std::vector<Ref<T>> constructors;
  for (T* constructor : root->AllInChildren<T>()) constructors.push_back(constructor);
  for (const Ref<T>& constructor : constructors) {
    const auto fishes = co_await constructor->Execute(*this);
    _currentFishes.insert(_currentFishes.end(), fishes.begin(), fishes.end());
  }
}

void AquariumManager::SetActiveFishName(bool isShown) {
  _showsNames = isShown;
  // Labels destroyed with their fish compare equal to null and are dropped before the loop touches
  // them.
  std::erase(_nameLabelList, nullptr);
  for (const Ref<FishNamePresenter>& label : _nameLabelList) label->SetActive(isShown);
}

template <class T>
T* AquariumManager::CreateLabel(const std::shared_ptr<Thing>& thing) {
  return Needed(thing).Instantiate(Owner())->Get<T>();
}

FishNamePresenter* AquariumManager::CreateNameLabel() {
  auto* label = CreateLabel<FishNamePresenter>(*_namePrefs);
  // A label made after the last change of mode has missed it, so it takes the stored choice.
  label->SetActive(_showsNames);
  _nameLabelList.push_back(label);
  return label;
}

FishCaptionPresenter* AquariumManager::CreateCaption() {
  auto* caption = CreateLabel<FishCaptionPresenter>(*_captionPrefs);
  _captionList.push_back(caption);
  return caption;
}

}  // namespace Zorvan
