#pragma once

#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Scene {
 public:
  explicit Scene(std::string name) : _name(std::move(name)) {}
  const std::string& Name() const { return _name; }
  const std::vector<SceneObject*>& Roots() const { return _roots; }

 private:
  friend class SceneManager;
  friend class SceneObject;
  std::string _name;
  std::vector<SceneObject*> _roots;
};

enum class SceneMode { Single, Additive };

class SceneError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The loaded scenes and the hooks of their components.
class SceneManager {
 public:
  SceneManager();
  ~SceneManager();

  // How a scene of this name is filled. One that nobody registered can't be loaded.
  void Register(const std::string& name, std::function<void()> fill);
  bool IsRegistered(const std::string& name) const { return _fillers.contains(name); }

  // Where scenes come from that nobody registered, such as files. The source fetches what the scene
  // needs and tells how it is filled, or throws.
  using Source = std::function<Task<std::function<void()>>(std::string key)>;
  void SetSource(Source source) { _source = std::move(source); }
  // "Scenes/Plaza.scene" is loaded as "Plaza".
  static std::string NameOfKey(std::string_view key);

  // A single scene replaces all others; what is kept across scenes stays.
  Task<> LoadAsync(std::string key, SceneMode mode = SceneMode::Single,
                   std::function<void(float)> progress = nullptr);
  // At once. A scene whose filling fails is gone again.
  Scene* Open(std::string name, SceneMode mode, const std::function<void()>& fill);
  Task<> UnloadAsync(std::string name);

  Scene* Active() const { return _active; }
  void SetActive(Scene* scene) { _active = scene; }
  Scene* Find(const std::string& name) const;
  bool IsLoaded(const std::string& name) const { return Find(name) != nullptr; }
  // In the order in which they were loaded.
  std::vector<Scene*> Loaded() const;
  void KeepAcrossScenes(SceneObject* object);
  // To the top of the scene, with its local values.
  void MoveToScene(SceneObject* object, Scene* scene);
  // A scene has been loaded and its objects are there.
  Subject<Scene*>& OnLoaded() { return _onLoaded; }

  // Search all loaded scenes, in their order, depth first.
  template <class T>
  T* FindFirst(bool includeInactive = false) const {
    for (const auto& scene : _scenes) {
      for (SceneObject* root : scene->Roots()) {
        if (T* found = root->GetInChildren<T>(includeInactive)) return found;
      }
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> FindAll(bool includeInactive = false) const {
    std::vector<T*> found;
    for (const auto& scene : _scenes) {
      for (SceneObject* root : scene->Roots()) root->Collect(found, includeInactive);
    }
    return found;
  }

  void RunFirstFrames();
  void RunPhysicsStep();
  void RunEachFrame();
  void RunEndOfUpdate();
  void RunLateFrame();
  void DestroyMarked();
  void NotifyPaused(bool paused);
  void NotifyFocused(bool focused);
  void NotifyQuitting();
  void Close();

 private:
  friend class Component;
  friend class SceneObject;
  friend void Destroy(SceneObject* object);
  friend void Destroy(Component* component);

  struct HookList {
    Component::Hook Hook;
    void (Component::*Call)();
    std::vector<Component*> Components;
  };

  void AddToHooks(Component* component);
  void Run(HookList& list);
  void UnloadNow(Scene* scene);
  template <class F>
  void Notify(F notice);

  std::map<std::string, std::function<void()>> _fillers;
  std::vector<std::unique_ptr<Scene>> _scenes;
  Scene* _active = nullptr;
  Scene* _resident = nullptr;
  Source _source;
  Subject<Scene*> _onLoaded;
  HookList _physicsStep, _eachFrame, _endOfUpdate, _lateFrame;
  std::vector<Component*> _firstFrames;
  std::vector<SceneObject*> _markedObjects;
  std::vector<Component*> _markedComponents;
};

}  // namespace Zorvan
