/*
 * Follows the user's simplify setting: while it is on, far level-of-detail objects are hidden and
 * a box stands in for each one whose body can be copied. A pass at the first frame applies the
 * present value, and the subscription repeats it at each change. A box is made once, remembered by
 * its body, and from then on switched opposite to the original.
 */
#include "app/world/effects/post/MapObjectQualityController.h"

#include <algorithm>

#include "app/ui/settings/quality/QualityManager.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/LODGroup.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

namespace {

bool IsNamed(const SceneObject* object, const std::string& part) {
  // The text may stand anywhere in the name, not just at its end: "Tower_far_2" holds "_far" too.
  return object->Name().find(part) != std::string::npos;
}

}  // namespace

void MapObjectQualityController::OnFirstFrame() {
  SimplifySetting& simplify = QualityManager::Current().SimplifySetting;
  // The setting may not have been applied yet, and then has nothing to tell.
  SetActive(*_suffixFarObj, !simplify.IsOn());
  simplify.IsOnObservable().Subscribe(this,
                                      [this](bool isOn) { SetActive(*_suffixFarObj, !isOn); });
}

void MapObjectQualityController::SetActive(const std::string& targetSuffix, bool active) {
  for (SceneObject* object : Owner()->Descendants(true)) {
    if (!IsNamed(object, targetSuffix) || !object->Get<LODGroup>()) continue;
    object->SetActive(active);
    ReplaceDummyObject(*object, active);
  }
}

void MapObjectQualityController::ReplaceDummyObject(SceneObject& target, bool originActive) {
  const std::vector<SceneObject*> parts = target.Descendants(true);
  const auto body = std::ranges::find_if(
      parts, [this](const SceneObject* part) { return IsNamed(part, *_suffixBuildingBody); });
  if (body == parts.end()) return;
  const auto known = std::ranges::find_if(
      _controlObjectDict, [&body](const auto& entry) { return entry.first == *body; });
  // A known body is not copied again, even if its box is gone; the reference is then empty and
  // nothing is switched.
  SceneObject* dummy =
      known == _controlObjectDict.end() ? MakeDummy(target, **body) : known->second.Get();
  if (!dummy) return;
  // A failed attempt is not recorded, so the next change of the setting tries again.
  if (known == _controlObjectDict.end()) _controlObjectDict.emplace_back(*body, dummy);
  dummy->SetActive(!originActive);
}

SceneObject* MapObjectQualityController::MakeDummy(const SceneObject& target,
                                                   const SceneObject& body) const {
  const auto* renderer = body.Get<Renderer>();
  const auto* box = body.Get<BoxCollider>();
  if (!renderer || !box || !*_dummyObjectPref) return nullptr;
  SceneObject* dummy = (*_dummyObjectPref)->Instantiate(Owner());
  dummy->SetLocalScale(Vector3::Scale(box->Size, *_dummySizeRatio));
  // X and Z come from the target but the height from the middle of the drawn body, as the target's
  // origin need not lie at half its height.
  dummy->SetLocalPosition(target.LocalPosition().WithY(renderer->WorldBounds().Center.Y));
  dummy->SetLocalRotation(target.LocalRotation());
  dummy->SetName(body.Name() + "_Dummy");
  return dummy;
}

}  // namespace Zorvan
