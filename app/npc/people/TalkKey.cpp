/*
 * Lets a key press begin a talk with something in reach, or press a button of a talk already open.
 * OnEachFrame gathers the targets in reach, has _choice pick one and starts BeginAsync, whose
 * answer goes back into _choice. The static functions share one rest time: Press and PressNext
 * move it on, and Begins refuses until it has passed.
 */
#include "app/npc/people/TalkKey.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/input/PlayerHold.h"
#include "app/ui/gestures/WorldKey.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/interactables/ITalkKeyTarget.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneManager.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/TakesTaps.h"

namespace Zorvan {

namespace {

constexpr double RestSeconds = 0.7;
const AppStatic<double> RestsUntil;

double TalkTime() {
  return App::Current().Time().UnscaledTime();
}

ITalkKeyTarget& TargetIn(const Ref<Component>& component) {
  // The cast to a reference throws std::bad_cast for a component that is no ITalkKeyTarget.
  return dynamic_cast<ITalkKeyTarget&>(*component);
}

}  // namespace

bool TalkKey::WentDown() { return WorldKeyWentDown(Key::E); }

bool TalkKey::Begins() {
  return WentDown() && !PlayerHold::IsAny() && !IsResting();
}

// Called at 10.0, it rests until 10.7: E at 10.5 begins nothing, at 10.8 it may.
void TalkKey::GoesOn() { *RestsUntil = TalkTime() + RestSeconds; }

bool TalkKey::IsResting() { return TalkTime() < *RestsUntil; }

void TalkKey::Press(Button& button) {
  if (!WentDown()) return;
  // Counts even when the button is covered, so the rest starts there too.
  GoesOn();
  if (TakesTaps(*button.Owner())) button.Click();
}

bool TalkKey::LeadsOn() { return WentDown() || WorldKeyWentDown(Key::Enter); }

void TalkKey::PressNext(Button& next) {
  if (!LeadsOn()) return;
  GoesOn();
  if (!TakesTaps(*next.Owner())) return;
  // Else it would open the chat as well.
  Input::Current().Take(Key::Enter);
  next.Click();
}

void TalkKey::OnEachFrame() {
  // Done before the key is looked at, so a target is forgotten in the frame it goes out of reach.
  // The null test comes first, as TargetIn dereferences.
  _choice.ForgetIf([](const Ref<Component>& one) { return !one || !TargetIn(one).IsInReach(); });
  if (!Begins()) return;
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  if (!player || MainSystem::Instance()->ViewManager->TakesWorldTaps()) return;
  std::vector<Ref<Component>> near;
  for (ITalkKeyTarget* one : App::Current().Scenes().FindAll<ITalkKeyTarget>()) {
    if (one->IsInReach()) near.push_back(dynamic_cast<Component*>(one));
  }
  if (!near.empty())
    BeginAsync(_choice.NextOf(near, player->Owner()->Position())).Forget();
}

Task<> TalkKey::BeginAsync(Ref<Component> target) {
  const bool isYes = co_await TargetIn(target).BeginByKeyAsync();
  isYes ? _choice.Forget() : _choice.Refuse(target);
}

}  // namespace Zorvan
