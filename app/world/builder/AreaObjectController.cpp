/*
 * Places an object and ties its presence to its data. One that is visible at once is shown and
 * later destroyed; one that is not yet due stays hidden until its time comes. Both waits hold the
 * data by shared pointer and end with the component's life.
 */
#include "app/world/builder/AreaObjectController.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void AreaObjectControllerBase::Place(std::shared_ptr<const IAreaObjectData> data) {
  Owner()->SetPosition(data->Position());
  Owner()->SetRotation(data->Rotation());
  if (!data->IsVisible()) return ShowWhenDueAsync(data).Forget();
  DestroyWhenOverAsync(data).Forget();
  OnVisible();
}

Task<> AreaObjectControllerBase::DestroyWhenOverAsync(std::shared_ptr<const IAreaObjectData> data) {
  co_await WaitUntil([data] { return !data->IsVisible(); }, LifeToken());
  Destroy(Owner());
}

Task<> AreaObjectControllerBase::ShowWhenDueAsync(std::shared_ptr<const IAreaObjectData> data) {
  SetPresent(false);
  co_await WaitUntil([data] { return data->IsVisible(); }, LifeToken());
  // In this order: an object without a look hides its renderer again.
  SetPresent(true);
  OnVisible();
}

void AreaObjectControllerBase::SetPresent(bool isPresent) {
  // The assigned collider goes before one found on the object; having neither is fine.
  if (Collider* collider = _collider ? _collider.Get() : Get<Collider>())
    collider->SetEnabled(isPresent);
  if (SceneObject* renderer = Renderer()) renderer->SetActive(isPresent);
}

}  // namespace Zorvan
