/*
 * Keeps the pieces that the player has come to in a list, the latest at the back, and plays the
 * cleaning motion at the newest one that still exists. SetTarget keeps that list up to date,
 * Active turns to its last piece and holds the character during the base motion, and
 * OnCheckCleanRubbish empties it.
 */
#include "app/events/halloween/player/SkillCleanRubbish.h"

#include <algorithm>
#include <limits>

#include "app/events/halloween/level/HalloweenItem.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

SkillCleanRubbish::SkillCleanRubbish(MiniGamePlayerController& controller)
    : SkillBase(controller, "CleanRubbish", true) {}

Task<> SkillCleanRubbish::Active(CancelToken token) {
  const Ref<HalloweenItem> target = GetLastTarget();
  // Asked here as well as in the base, because turning and holding come before the base gets to
  // refuse.
  if (!CanBegin() || !target) co_return;
  TurnTo(*target);
  HoldCharacter();
  if (HalloweenGadget* gadget = Gadget()) gadget->PlayInhaleDust();
  co_await SkillBase::Active(token);
  ReleaseCharacter();
}

void SkillCleanRubbish::SetTarget(Ref<HalloweenItem> item, std::shared_ptr<ItemData> data) {
  // Drops vanished pieces and any older entry of this one, so none is listed twice. With A, B in
  // the list, coming to A again gives B, A; leaving A gives B.
  std::erase_if(_targets,
                [&](const Target& target) { return !target.Item || target.Item == item; });
  if (item && data->IsTrigger) _targets.push_back({item, std::move(data)});
}

Ref<HalloweenItem> SkillCleanRubbish::GetLastTarget() const {
  const auto last =
      std::ranges::find_if(_targets.rbegin(), _targets.rend(),
                           [](const Target& target) { return target.Item != nullptr; });
  return last == _targets.rend() ? nullptr : last->Item;
}

Ref<HalloweenItem> SkillCleanRubbish::GetNearestRubbish() const {
  Ref<HalloweenItem> nearest;
  float best = std::numeric_limits<float>::max();
  for (HalloweenItem* item : App::Current().Scenes().FindAll<HalloweenItem>()) {
    const float distance = CalDistanceToTarget(*item);
    // An equal distance passes, so of two pieces equally near the one found later wins.
    if (distance > best) continue;
    best = distance;
    nearest = item;
  }
  return nearest;
}

float SkillCleanRubbish::CalDistanceToTarget(const HalloweenItem& target) const {
  return CalDistanceTo(target);
}

// What lies in a heap is offered again when the player moves on.
void SkillCleanRubbish::OnCheckCleanRubbish() {
  ResetTarget();
}

void SkillCleanRubbish::OnPlayCleanRubbishSound() {
  if (HalloweenGadget* gadget = Gadget()) gadget->PlayInhaleDustSound();
}

void SkillCleanRubbish::OnPlayCleanRubbishFx(bool active) {
  if (HalloweenGadget* gadget = Gadget()) gadget->PlayInhaleDustFx(active);
}

}  // namespace Zorvan
