/*
 * Turns addresses into objects, views and scenes, and takes them down again. An address that
 * resolves to a Thing is loaded as a counted asset, and its instance carries the component that
 * gives the use back; other addresses are built from templates and hold no count. A parent can
 * vanish during a wait, so it is kept as a Ref and checked again before use. Opened scenes are
 * recorded by key in _sceneInstances, which loading and unloading share.
 */
#include <stdexcept>

#include "app/assets/RemoteAssetInstanceAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/ui/views/ViewBase.h"
#include "engine/assets/Template.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/scene/Thing.h"
#include "engine/ui/RectTransform.h"

// Objects, views and scenes.
namespace Zorvan {

namespace {

SceneObject* BuildTemplate(const std::string& address, SceneObject* parent,
                           const std::optional<TransformPoint>& place) {
  if (!Template::IsAuthored(address)) throw AssetError("there is no template \"" + address + "\"");
  SceneObject* object = CreateUi(SceneManager::NameOfKey(address) + "(Clone)", parent);
  // Stays inactive until it is built and placed, so it never becomes active half made. If the
  // build throws, the object is destroyed instead of being left under the parent.
  object->SetActive(false);
  try {
    Template::Build(address, object);
  } catch (...) {
    Destroy(object);
    throw;
  }
  if (place) place->Apply(*object);
  object->SetActive(true);
  return object;
}

}  // namespace

Task<Ref<SceneObject>> RemoteAssetManager::InstantiateAtAsync(std::string address,
                                                              std::optional<TransformPoint> place,
                                                              SceneObject* parent, bool autoRelease,
                                                              CancelToken token) {
  const Ref<SceneObject> above = parent;
  // Remembers that a parent was asked for: an empty Ref alone could not tell one that has gone,
  // which cancels, from none at all, which is allowed.
  const bool hasParent = parent != nullptr;
  token.ThrowIfCanceled();
  if (!AssetLoader::Current().Resolve<Thing>(address)) {
    co_await AssetLoader::Current().FetchAsync(address, ".ui", token);
    if (hasParent && !above) throw Canceled();
    co_return BuildTemplate(address, above, place);
  }
  const auto thing = co_await LoadAssetAsync<Thing>(address, token);
  // From here a use is held. Until the component has taken it over, every way out by exception, a
  // cancelled frame wait included, has to give it back.
  try {
    while (!Thing::IsTimeLeft()) co_await NextFrame(token);
    if (hasParent && !above) throw Canceled();
    SceneObject* object = place ? thing->Instantiate(place->Position, place->Rotation, above)
                                : thing->Instantiate(above);
    // The pointer is weak, so instances that live on do not keep the manager alive.
    object->Add<RemoteAssetInstanceAutoRelease>(weak_from_this(), address, autoRelease);
    co_return object;
  } catch (...) {
    ReleaseAsset(address);
    throw;
  }
}

void RemoteAssetManager::ReleaseInstance(SceneObject* instance) {
  if (!instance) return;
  // Released explicitly because without automatic release the destruction would not do it. With
  // it, OnDestroyed finds the pointer already empty. Objects built from templates lack the
  // component and are just destroyed.
  if (auto* user = instance->Get<RemoteAssetInstanceAutoRelease>()) user->Release();
  Destroy(instance);
}

Task<Ref<ViewBase>> RemoteAssetManager::InstantiateViewAsync(ViewClass view, SceneObject* parent,
                                                             CancelToken token) {
  const Ref<SceneObject> above = parent;
  const bool hasParent = parent != nullptr;
  co_await AssetLoader::Current().FetchAsync(view.TemplateKey(), ".ui", token);
  if (hasParent && !above) throw Canceled();
  co_return view.Instantiate(above);
}

void RemoteAssetManager::ReleaseView(ViewBase* view) {
  ReleaseInstance(view->Owner());
}

Scene* RemoteAssetManager::FindScene(const std::string& key) const {
  // It may have been replaced by another scene meanwhile.
  const auto stored = _sceneInstances.find(key);
  // An entry whose scene is no longer open gives null, so LoadSceneAsync loads that key again.
  return stored == _sceneInstances.end() ? nullptr
                                         : App::Current().Scenes().Find(stored->second.Name);
}

Task<RemoteAssetManager::SceneResult> RemoteAssetManager::LoadSceneAsync(std::string key,
                                                                         SceneMode mode,
                                                                         CancelToken token) {
  token.ThrowIfCanceled();
  if (Scene* known = FindScene(key)) co_return SceneResult{true, known};
  StoredScene stored{.Name = key};
  try {
    if (App::Current().Scenes().IsRegistered(key)) {
      co_await AssetLoader::Current().FetchAsync(key, {}, token);
      co_await App::Current().Scenes().LoadAsync(key, mode);
    } else {
      stored = {SceneManager::NameOfKey(key), co_await Thing::LoadSceneAsync(key, token)};
      co_await NextFrame(token);
      // Somebody else may have asked for it at the same time.
      if (Scene* known = FindScene(key)) co_return SceneResult{true, known};
      App::Current().Scenes().Open(stored.Name, mode, [&] { stored.Content->FillScene(); });
    }
  } catch (const std::runtime_error& error) {
    // The caller goes on without it, and would never tell why.
    App::Current().ReportFailure(std::make_exception_ptr(
        std::runtime_error("the scene \"" + key + "\" failed to load: " + error.what())));
    co_return SceneResult{};
  }
  // Recorded before the token is checked, since UnloadSceneAsync finds the scene through this
  // entry. A cancellation that comes this late closes the new scene again.
  _sceneInstances[key] = stored;
  if (token.IsCanceled()) {
    UnloadSceneAsync(key).Forget();
    throw Canceled();
  }
  co_return SceneResult{true, FindScene(key)};
}

Task<> RemoteAssetManager::UnloadSceneAsync(std::string key) {
  // Has to come before the erase, or the name would be lost and the scene stay open. The key is a
  // copy, as ReleaseAllAsync passes the very one that is erased here.
  const Scene* scene = FindScene(key);
  _sceneInstances.erase(key);
  if (scene) co_await App::Current().Scenes().UnloadAsync(scene->Name());
}

Task<> RemoteAssetManager::UnloadScenesAsync(Keys keys) {
  std::vector<Task<>> tasks;
  for (const std::string& key : keys) tasks.push_back(UnloadSceneAsync(key));
  return WhenAll(std::move(tasks));
}

}  // namespace Zorvan
