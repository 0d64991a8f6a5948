/*
 * Shows the time a source has left as a radial fill and a number of seconds, and follows the
 * source on the screen. Initialize has to come first, because DoStep reads the source it stores.
 * New life times arrive through the subscription and end in UpdateUI, while the panel calls
 * DoStep, so a hidden gauge can still be shown again.
 */
#include "app/emote/group/GroupEmoteTimeGuageElement.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/math/Vector3.h"
#include "engine/render/Camera.h"

namespace Zorvan {

void GroupEmoteTimeGuageElement::Initialize(std::shared_ptr<IGroupEmoteSource> source) {
  _source = std::move(source);
  _timeGuageImage->SetFill({.Way = ImageFill::Direction::Radial});
  _source->LifeTimeObservable().Subscribe(
      this, [this](float lifeTime) { UpdateUI(_source->MaxLifeTime() / 1000, lifeTime); });
}

void GroupEmoteTimeGuageElement::UpdateUI(float maxLifeTime, float lifeTime) {
  // The time is another peer's word.
  lifeTime = std::max(0.f, std::min(lifeTime, maxLifeTime));
  // With 3 of 12 seconds gone the fill is 0.75; a maximum of 0 gives 0 instead of a division by
  // zero.
  _timeGuageImage->SetFillAmount(maxLifeTime > 0 ? 1 - lifeTime / maxLifeTime : 0);
  // Both are cut to whole seconds first: 12 and 3.7 leave 9.
  const int left = static_cast<int>(maxLifeTime) - static_cast<int>(lifeTime);
  // Once a number other than 0 is shown, only a smaller one replaces it, so a time that jumps back
  // does not raise the count.
  if (left >= _time && _time != 0) return;
  _time = left;
  _timeText->SetText(std::to_string(left));
}

void GroupEmoteTimeGuageElement::DoStep(const Camera& camera, float maxDistanceSqr) {
  const Vector3 offset = _source->Position() - camera.Owner()->Position();
  // The dot product is positive only for a source in front of the camera.
  const bool isSeen =
      offset.SqrLength() <= maxDistanceSqr && Vector3::Dot(camera.Owner()->Forward(), offset) > 0;
  SetActive(isSeen);
  if (!isSeen) return;
  const Vector3 point = camera.WorldToScreenPoint(_source->Position());
  Owner()->SetPosition({point.X, point.Y, 0});
}

}  // namespace Zorvan
