/*
 * Makes wireframe shapes at an interval, moves them and destroys them when their life ends.
 * OnFirstFrame starts the beat, and each beat makes EmitNum shapes through InstansingNext, which
 * places a copy from CreateNext and adds it to _instanceList. OnEachFrame works on that list: it
 * drops what is gone, then moves the rest.
 */
#include "app/core/effects/WireframeObjectEmitter.h"

#include <algorithm>

#include "app/core/util/TaskUtils.h"
#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Random.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

namespace {

constexpr float LongestInterval = 3600;

float RandomUpTo(float most) {
  return Random::Range(-most, most);
}

}  // namespace

// The jitter is at most 0.05 seconds either way, and the clamp keeps the interval above zero: 0
// becomes 0.05.
void WireframeObjectEmitter::OnFirstFrame() {
  // Emitters that stand side by side must not beat in time.
  EmitIntervalSec = std::clamp(EmitIntervalSec + RandomUpTo(0.05f), 0.05f, LongestInterval);
  TaskUtils::Interval([this](CancelToken) { return EmitAsync(); },
                      TimeSpan::FromSeconds(EmitIntervalSec), LifeToken());
}

Task<> WireframeObjectEmitter::EmitAsync() {
  for (int i = 0; i < EmitNum; ++i) InstansingNext();
  co_return;
}

void WireframeObjectEmitter::OnEachFrame() {
  std::erase_if(_instanceList, [](const Ref<WireframeObject>& shape) {
    if (shape && shape->IsDead()) Destroy(shape->Owner());
    return !shape;
  });
  const Vector3 way = Speed * App::Current().Time().Delta();
  // The pass above has erased the empty refs, so none is checked here.
  for (const Ref<WireframeObject>& shape : _instanceList) {
    shape->Owner()->SetPosition(shape->Owner()->Position() + way);
  }
}

// Every shape comes once before any comes again.
WireframeObject* WireframeObjectEmitter::CreateNext() {
  // The queue is a shuffled copy, so BuildingPrefs keeps its order; a shape can still come twice
  // in a row where two rounds meet.
  if (_createQueue.empty()) {
    _createQueue = BuildingPrefs;
    std::ranges::shuffle(_createQueue, App::Current().Random());
  }
  const Template next = std::move(_createQueue.back());
  _createQueue.pop_back();
  SceneObject* copy = Needed(next).Instantiate();
  auto* shape = copy->Get<WireframeObject>();
  if (shape) return shape;
  Destroy(copy);
  throw TemplateError("\"" + next->Name() + "\" is no wireframe object");
}

void WireframeObjectEmitter::InstansingNext() {
  // CreateNext takes the back of the refilled queue and so needs at least one template.
  if (BuildingPrefs.empty()) return;
  WireframeObject* shape = CreateNext();
  shape->Initialize(InstanceLifeTime, ColorTop, ColorBottom);
  const Vector3 size = shape->GlobalSize();

  SceneObject& object = *shape->Owner();
  object.SetLocalScale(object.WorldScale() * (ScaleBias + RandomUpTo(ScaleRange)));
  object.SetParent(Owner(), false);
  // A width of 4 with an AlignDirection.X of 1 adds 2 to the random place; the height has only the
  // random part.
  object.SetLocalPosition({RandomUpTo(PositionRange.X) + size.X / 2 * AlignDirection.X,
                           RandomUpTo(PositionRange.Y),
                           RandomUpTo(PositionRange.Z) + size.Z / 2 * AlignDirection.Z});
  object.SetLocalRotation(object.LocalRotation() * Quaternion::FromEuler(Rotation));
  _instanceList.push_back(shape);
}

void WireframeObjectEmitter::DrawGizmos(Gizmos& gizmos) const {
  const Vector3 here = Owner()->Position();
  gizmos.Box(Matrix4::TRS(here, {}, Vector3::One() * 0.1f), Gizmos::Yellow);
  // The line shows where shapes drift, not how fast.
  gizmos.Line(here, here + Speed.Normalized(), Gizmos::Yellow);
}

}  // namespace Zorvan
