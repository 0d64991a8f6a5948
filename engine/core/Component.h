#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Cancel.h"
#include "engine/core/Object.h"

namespace Zorvan {

class ElementBase;
class SceneObject;

// Behaviour attached to a scene object. The hooks run in the order in which they stand here; one
// that is not overridden costs nothing. An override calls that of its own base class, if there is
// one, but never those of this class, which switch the hook off.
class Component : public Object {
 public:
  Component();
  ~Component() override;

  SceneObject* Owner() const { return _owner; }
  const std::string& Name() const;
  // Of the whole object.
  void SetActive(bool active);
  bool IsActive() const;

  bool IsEnabled() const { return _enabled; }
  void SetEnabled(bool enabled);
  // Enabled, on an object that is active with all its parents.
  bool IsActiveAndEnabled() const { return _notifiedEnabled; }

  // Cancelled when the component is destroyed, not when it is hidden.
  CancelToken LifeToken();

  template <class T>
  T* Get() const;
  template <class T>
  T* GetInChildren(bool includeInactive = false) const;
  template <class T>
  T* GetInParents() const;

  // The parts of its template that the component declares.
  const std::vector<ElementBase*>& Elements() const { return _elements; }

 protected:
  // Once, when the object is first active; everything it refers to is linked by then.
  virtual void OnCreate() {}
  virtual void OnEnabled() {}
  // Once, before the component's first frame.
  virtual void OnFirstFrame() {}
  virtual void OnPhysicsStep() { _hooks &= ~PhysicsStepHook; }
  virtual void OnEachFrame() { _hooks &= ~EachFrameHook; }
  // After all frame hooks and waits, before the animators.
  virtual void OnEndOfUpdate() { _hooks &= ~EndOfUpdateHook; }
  virtual void OnLateFrame() { _hooks &= ~LateFrameHook; }
  virtual void OnAppPaused(bool paused) {}
  virtual void OnAppFocused(bool focused) {}
  virtual void OnAppQuitting() {}
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}
  // The children of the component's object changed, inside the call that changed them.
  virtual void OnChildrenChanged() {}
  // Its own object has another parent, inside the call that gave it one.
  virtual void OnParentChanged() {}

 private:
  friend class ElementBase;
  friend class SceneManager;
  friend class SceneObject;
  friend void Destroy(Component* component);

  enum Hook : std::uint8_t {
    PhysicsStepHook = 1,
    EachFrameHook = 2,
    EndOfUpdateHook = 4,
    LateFrameHook = 8
  };

  void UpdateActivation(bool objectActive);
  void Bury();

  SceneObject* _owner = nullptr;
  std::vector<ElementBase*> _elements;
  std::unique_ptr<CancelSource> _lifeSource;
  std::uint8_t _hooks = PhysicsStepHook | EachFrameHook | EndOfUpdateHook | LateFrameHook;
  std::uint8_t _listed = 0;
  bool _enabled = true;
  bool _created = false;
  bool _notifiedEnabled = false;
  bool _started = false;
};

}  // namespace Zorvan
