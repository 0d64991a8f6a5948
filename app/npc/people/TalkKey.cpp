#include "app/npc/people/TalkKey.h"

#include <algorithm>

#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/input/PlayerHold.h"
#include "app/npc/people/INPCController.h"
#include "app/ui/gestures/WorldKey.h"
#include "app/ui/views/ViewManager.h"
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

}  // namespace

bool TalkKey::WentDown() { return WorldKeyWentDown(Key::E); }

bool TalkKey::Begins() {
  return WentDown() && !PlayerHold::IsAny() && !IsResting();
}

void TalkKey::GoesOn() { *RestsUntil = TalkTime() + RestSeconds; }

bool TalkKey::IsResting() { return TalkTime() < *RestsUntil; }

void TalkKey::Press(Button& next) {
  if (!WentDown()) return;
  GoesOn();
  if (TakesTaps(*next.Owner())) next.Click();
}

void TalkKey::OnEachFrame() {
  if (!Begins()) return;
  const MainSystem* system = MainSystem::Instance();
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  if (!player || system->ViewManager->TakesWorldTaps()) return;
  std::vector<INPCController*> near = App::Current().Scenes().FindAll<INPCController>();
  std::erase_if(near, [](const INPCController* npc) { return !npc->IsInReach(); });
  const auto nearest = std::ranges::min_element(near, {}, [&](const INPCController* npc) {
    const SceneObject* body = dynamic_cast<const Component*>(npc)->Owner();
    return Vector3::Distance(body->Position(), player->Owner()->Position());
  });
  if (nearest != near.end()) (*nearest)->TryBeginInteract();
}

}  // namespace Zorvan
