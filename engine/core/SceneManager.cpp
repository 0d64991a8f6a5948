/*
 * Holds the loaded scenes, calls the hooks of their components and frees what was destroyed. A
 * scene is active while its filler runs, so objects created without a parent land in it.
 * Components come in through AddToHooks, and Run passes over those that are off or haven't had
 * their first frame. Destroy only marks; DestroyMarked later buries what is marked, takes the
 * trees apart and releases the memory. The resident scene comes first in the list and isn't among
 * Loaded(), so a single load leaves it alone.
 */
#include "engine/core/SceneManager.h"

#include <algorithm>

#include "engine/core/Guard.h"
#include "engine/core/LivingObjects.h"
#include "engine/core/PlaceStock.h"
#include "engine/core/Wait.h"

namespace Zorvan {

SceneManager::SceneManager()
    : _physicsStep{Component::PhysicsStepHook, &Component::OnPhysicsStep, {}},
      _eachFrame{Component::EachFrameHook, &Component::OnEachFrame, {}},
      _endOfUpdate{Component::EndOfUpdateHook, &Component::OnEndOfUpdate, {}},
      _lateFrame{Component::LateFrameHook, &Component::OnLateFrame, {}} {
  _scenes.push_back(std::make_unique<Scene>("Resident"));
  _resident = _scenes.back().get();
  _active = _resident;
}

SceneManager::~SceneManager() = default;

void SceneManager::Register(const std::string& name, std::function<void()> fill) {
  _fillers[name] = std::move(fill);
}

std::string SceneManager::NameOfKey(std::string_view key) {
  // Without a slash rfind gives npos, and npos + 1 wraps to 0, so nothing is cut. The folder goes
  // first, so a dot in it doesn't count: "v1.2/Plaza" gives "Plaza".
  key.remove_prefix(key.rfind('/') + 1);
  return std::string(key.substr(0, key.rfind('.')));
}

Task<> SceneManager::LoadAsync(std::string key, SceneMode mode,
                               std::function<void(float)> progress) {
  const bool isRegistered = IsRegistered(key);
  if (!isRegistered && !_source) throw SceneError("no scene is named \"" + key + "\"");
  std::function<void()> fill;
  if (isRegistered) {
    // A copy, since Register may replace the entry during the wait below.
    fill = _fillers[key];
  } else {
    fill = co_await _source(key);
  }
  if (progress) progress(0);
  co_await NextFrame();
  Open(isRegistered ? key : NameOfKey(key), mode, fill);
  if (progress) progress(1);
}

Scene* SceneManager::Open(std::string name, SceneMode mode, const std::function<void()>& fill) {
  if (mode == SceneMode::Single) {
    for (Scene* scene : Loaded()) UnloadNow(scene);
    // Raised before the filler runs, so that a PlaceStock it asks for sees the new number and
    // hands out a fresh stock.
    ++*OpenedPlaces;
  }
  _scenes.push_back(std::make_unique<Scene>(std::move(name)));
  Scene* scene = _scenes.back().get();
  Scene* previous = std::exchange(_active, scene);
  try {
    fill();
  } catch (...) {
    // Put back first, or UnloadNow would choose the active scene itself. After a single load this
    // is the resident scene, because UnloadNow has moved _active off each scene it erased.
    _active = previous;
    UnloadNow(scene);
    throw;
  }
  if (mode == SceneMode::Additive) _active = previous;
  _onLoaded.Publish(scene);
  return scene;
}

Task<> SceneManager::UnloadAsync(std::string name) {
  Scene* scene = Find(name);
  if (!scene) throw SceneError("no scene named \"" + name + "\" is loaded");
  UnloadNow(scene);
  co_await NextFrame();
}

void SceneManager::UnloadNow(Scene* scene) {
  // A copy, since Destroy takes each root off the scene's list. The marked roots stay allocated
  // until DestroyMarked, so the second loop may still use them.
  const std::vector<SceneObject*> roots = scene->_roots;
  for (SceneObject* root : roots) Destroy(root);
  // What hooks ask of a marked object's scene must not outlive it.
  for (SceneObject* root : roots) root->MoveToScene(_resident);
  const bool wasActive = _active == scene;
  std::erase_if(_scenes, [scene](const auto& held) { return held.get() == scene; });
  // The resident scene is still in the list, so back() is valid even when no other is left.
  if (wasActive) _active = _scenes.back().get();
}

Scene* SceneManager::Find(const std::string& name) const {
  for (const auto& scene : _scenes) {
    if (scene.get() != _resident && scene->Name() == name) return scene.get();
  }
  return nullptr;
}

std::vector<Scene*> SceneManager::Loaded() const {
  std::vector<Scene*> loaded;
  for (const auto& scene : _scenes) {
    if (scene.get() != _resident) loaded.push_back(scene.get());
  }
  return loaded;
}

void SceneManager::KeepAcrossScenes(SceneObject* object) {
  MoveToScene(object, _resident);
}

void SceneManager::MoveToScene(SceneObject* object, Scene* scene) {
  if (object->IsDestroyed()) return;
  object->Detach();
  scene->_roots.push_back(object);
  object->MoveToScene(scene);
}

void SceneManager::AddToHooks(Component* component) {
  // May be listed twice if it comes here again before its first frame; _started lets only one call
  // through.
  if (!component->_started) _firstFrames.push_back(component);
  for (HookList* list : {&_physicsStep, &_eachFrame, &_endOfUpdate, &_lateFrame}) {
    if (!(component->_hooks & list->Hook) || (component->_listed & list->Hook)) continue;
    component->_listed |= list->Hook;
    list->Components.push_back(component);
  }
}

void SceneManager::RunFirstFrames() {
  // Hooks may activate more components, which then begin in this frame too.
  for (std::size_t i = 0; i < _firstFrames.size(); ++i) {
    Component* component = _firstFrames[i];
    // One that is off now is lost at the clear below, and gets its first frame only after
    // AddToHooks lists it again.
    if (component->IsDestroyed() || component->_started || !component->_notifiedEnabled) continue;
    component->_started = true;
    RunGuarded([component] { component->OnFirstFrame(); });
  }
  _firstFrames.clear();
}

void SceneManager::Run(HookList& list) {
  bool unused = false;
  // What a hook adds to the list waits for the next run.
  const std::size_t count = list.Components.size();
  for (std::size_t i = 0; i < count; ++i) {
    Component* component = list.Components[i];
    if (component->IsDestroyed() || !component->_started || !component->_notifiedEnabled) continue;
    RunGuarded([&] { (component->*list.Call)(); });
    unused |= !(component->_hooks & list.Hook);
  }
  if (unused) {
    std::erase_if(list.Components,
                  [&list](Component* component) { return !(component->_hooks & list.Hook); });
  }
}

void SceneManager::RunPhysicsStep() {
  Run(_physicsStep);
}
void SceneManager::RunEachFrame() {
  Run(_eachFrame);
}
void SceneManager::RunEndOfUpdate() {
  Run(_endOfUpdate);
}
void SceneManager::RunLateFrame() {
  Run(_lateFrame);
}

void SceneManager::DestroyMarked() {
  if (_markedObjects.empty() && _markedComponents.empty()) return;
  // Last hooks may destroy more.
  std::vector<SceneObject*> objects;
  std::vector<Component*> components;
  while (!_markedObjects.empty() || !_markedComponents.empty()) {
    // Takes the batch out, so that a Destroy during Bury fills a new list instead of the one being
    // walked.
    for (Component* component : std::exchange(_markedComponents, {})) {
      component->Bury();
      components.push_back(component);
    }
    for (SceneObject* object : std::exchange(_markedObjects, {})) {
      object->Bury();
      objects.push_back(object);
    }
  }
  // Something may have been added to them since they were marked.
  for (SceneObject* object : objects) object->MarkDestroyed();
  const auto isDestroyed = [](Component* component) { return component->IsDestroyed(); };
  std::erase_if(_firstFrames, isDestroyed);
  for (HookList* list : {&_physicsStep, &_eachFrame, &_endOfUpdate, &_lateFrame}) {
    std::erase_if(list->Components, isDestroyed);
  }
  // The list grows while it is walked, until whole trees are in it. Nothing gets in twice: Destroy
  // has already taken what it marked off its parent's or owner's list.
  for (std::size_t i = 0; i < objects.size(); ++i) {
    SceneObject* object = objects[i];
    object->_parent = nullptr;
    // Nor does anything come to life that a flow of theirs still adds.
    object->_activeInTree = false;
    const auto children = std::exchange(object->_children, {});
    objects.insert(objects.end(), children.begin(), children.end());
    const auto owned = std::exchange(object->_components, {});
    components.insert(components.end(), owned.begin(), owned.end());
  }
  // By now every object below is counted too: a marked root with two children has made 1 into 3,
  // as many as MarkDestroyed added.
  LivingObjects->Gone -= objects.size();
  // Gives up the keep that each life begins with; a KeepAlive still holding one delays the delete.
  for (Component* component : components) component->Life()->Release();
  for (SceneObject* object : objects) object->Life()->Release();
}

// A notice may destroy components that it has not reached yet.
template <class F>
void SceneManager::Notify(F notice) {
  const std::vector<Component*> components = FindAll<Component>(true);
  for (Component* component : components) {
    if (component->_created && !component->IsDestroyed()) RunGuarded([&] { notice(*component); });
  }
}

void SceneManager::NotifyPaused(bool paused) {
  Notify([paused](Component& component) { component.OnAppPaused(paused); });
}

void SceneManager::NotifyFocused(bool focused) {
  Notify([focused](Component& component) { component.OnAppFocused(focused); });
}

void SceneManager::NotifyQuitting() {
  Notify([](Component& component) { component.OnAppQuitting(); });
}

void SceneManager::Close() {
  for (Scene* scene : Loaded()) UnloadNow(scene);
  // Buries the loaded scenes completely while the resident objects are still alive, so that last
  // hooks can find those.
  DestroyMarked();
  const std::vector<SceneObject*> roots = _resident->_roots;
  for (SceneObject* root : roots) Destroy(root);
  DestroyMarked();
}

}  // namespace Zorvan
