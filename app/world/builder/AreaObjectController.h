#pragma once

#include <memory>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/math/Quaternion.h"
#include "engine/physics/Collider.h"

namespace Zorvan {

class IAreaObjectData {
 public:
  virtual ~IAreaObjectData() = default;

  virtual Vector3 Position() const = 0;
  virtual Quaternion Rotation() const = 0;
  // Asked in every frame.
  virtual bool IsVisible() const = 0;
};

// An object that a factory has placed. One whose time has not come waits unseen; one that was there
// from the start goes when its time is over.
class AreaObjectControllerBase : public Component {
 protected:
  // What shows the object; none for one that is never seen.
  virtual SceneObject* Renderer() const = 0;
  virtual void OnVisible() = 0;

  void Place(std::shared_ptr<const IAreaObjectData> data);

  OPTIONAL_ELEMENT(Collider, _collider);

 private:
  Task<> DestroyWhenOverAsync(std::shared_ptr<const IAreaObjectData> data);
  Task<> ShowWhenDueAsync(std::shared_ptr<const IAreaObjectData> data);
  void SetPresent(bool isPresent);
};

template <class T>
class AreaObjectController : public AreaObjectControllerBase {
 public:
  // Ends at once, unless an override has more to do.
  virtual Task<> InitializeAsync(std::shared_ptr<T> data) {
    Data = data;
    Place(data);
    co_return;
  }

  std::shared_ptr<T> Data;
};

}  // namespace Zorvan
