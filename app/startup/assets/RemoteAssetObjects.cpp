/*
 * Builds scene objects and views from templates that are downloaded on demand, and loads and
 * unloads scenes by key. Instantiating first awaits FetchTemplateAsync, which puts the template's
 * text into a shared map that Template reads through a registered source, and then builds under
 * the given parent. Scenes loaded here are noted in _sceneInstances, and UnloadSceneAsync acts
 * only on keys in that set.
 */
#include "app/startup/assets/RemoteAssetManager.h"
#include "app/ui/views/ViewBase.h"
#include "engine/assets/Template.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Tasks.h"
#include "engine/ui/RectTransform.h"

// Objects, views and scenes.
namespace Zorvan {

namespace {

// The templates that were downloaded, for all who build from templates.
using Texts = std::map<std::string, std::string, std::less<>>;
// The lookup holds the same shared_ptr as this constant, so a text stored after the source was
// added is found as well. An unknown key gives nullopt, which marks it as not held here.
const AppStatic<std::shared_ptr<Texts>> DownloadedTemplates{[] {
  auto texts = std::make_shared<Texts>();
  Template::AddSource([texts](std::string_view key) -> std::optional<std::string> {
    const auto found = texts->find(key);
    if (found == texts->end()) return std::nullopt;
    return found->second;
  });
  return texts;
}};

}  // namespace

Task<> RemoteAssetManager::FetchTemplateAsync(std::string key, CancelToken token) {
  const std::string file = key + ".ui";
  // A key without a downloadable file is no error here, as InstantiateAsync asks Template
  // afterwards whether the template exists. The key "a/Row" looks for the file "a/Row.ui".
  if (!AllAssetKeys().contains(file)) co_return;
  (**DownloadedTemplates)[key] =
      *co_await AssetLoader::Current().LoadAsync<std::string>(file, token);
}

Task<Ref<SceneObject>> RemoteAssetManager::InstantiateAsync(std::string address,
                                                            SceneObject* parent,
                                                            CancelToken token) {
  // The parent may be destroyed during the download. The Ref notices that while the raw pointer
  // does not, so a pointer that is set beside an empty Ref means that the parent has gone. A
  // parent that was null from the start passes the check.
  const Ref<SceneObject> above = parent;
  co_await FetchTemplateAsync(address, token);
  if (parent && !above) throw Canceled();
  if (!Template::IsAuthored(address)) throw AssetError("there is no template \"" + address + "\"");
  // The object is named after the last part of the address: "a/b/Row" gives "Row". Without a
  // slash, npos + 1 wraps to 0 and the whole address is the name.
  SceneObject* object = CreateUi(address.substr(address.rfind('/') + 1), above);
  // Kept inactive while Build fills it, so that it becomes active as a whole and not half built.
  object->SetActive(false);
  Template::Build(address, object);
  object->SetActive(true);
  co_return object;
}

Task<Ref<SceneObject>> RemoteAssetManager::InstantiateAsync(std::string address,
                                                            TransformPoint place,
                                                            SceneObject* parent,
                                                            CancelToken token) {
  const Ref<SceneObject> object = co_await InstantiateAsync(std::move(address), parent, token);
  place.Apply(*object);
  co_return object;
}

Task<Ref<ViewBase>> RemoteAssetManager::InstantiateViewAsync(ViewClass view, SceneObject* parent,
                                                             CancelToken token) {
  const Ref<SceneObject> above = parent;
  co_await FetchTemplateAsync(view.TemplateKey(), token);
  if (parent && !above) throw Canceled();
  co_return view.Instantiate(above);
}

void RemoteAssetManager::ReleaseView(ViewBase* view) {
  ReleaseInstance(view->Owner());
}

Task<RemoteAssetManager::SceneResult> RemoteAssetManager::LoadSceneAsync(std::string key,
                                                                         SceneMode mode,
                                                                         CancelToken token) {
  SceneManager& scenes = App::Current().Scenes();
  // One that was replaced by another scene meanwhile has to be loaded again.
  Scene* known = _sceneInstances.contains(key) ? scenes.Find(key) : nullptr;
  if (known) co_return SceneResult{true, known};
  try {
    if (AllAssetKeys().contains(key)) {
      co_await AssetLoader::Current().DownloadAsync({key}, nullptr, token);
    }
    co_await scenes.LoadAsync(key, mode);
  } catch (const std::runtime_error&) {
    // A runtime_error becomes an empty result, which the caller has to check. Exceptions of other
    // kinds go on to the caller.
    co_return SceneResult{};
  }
  // Noted only after the load has succeeded, so a failed one leaves no key behind to unload.
  _sceneInstances.insert(key);
  co_return SceneResult{true, scenes.Find(key)};
}

Task<> RemoteAssetManager::UnloadSceneAsync(std::string key) {
  // The key is erased before the first await, so a second call for the same scene finds nothing
  // and ends at once.
  if (!_sceneInstances.erase(key)) co_return;
  SceneManager& scenes = App::Current().Scenes();
  if (scenes.IsLoaded(key)) co_await scenes.UnloadAsync(key);
}

Task<> RemoteAssetManager::UnloadScenesAsync(Keys keys) {
  std::vector<Task<>> tasks;
  // This method is no coroutine, so keys is gone once it returns. Each task has its own copy of
  // its key, because UnloadSceneAsync takes it by value.
  for (const std::string& key : keys) tasks.push_back(UnloadSceneAsync(key));
  return WhenAll(std::move(tasks));
}

}  // namespace Zorvan
