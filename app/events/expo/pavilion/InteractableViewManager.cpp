/*
 * Turns taps and the talk key into uses of the pavilion's things. A tap sends a ray into the scene
 * and tries what it hits from near to far; the key first moves on an open panel, and without one
 * in sight it looks for the nearest thing in reach. Both ways end in TryBeginInteract, which
 * refuses while the player isn't free, so a tap or key press may well do nothing.
 */
#include "app/events/expo/pavilion/InteractableViewManager.h"

#include <algorithm>

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/events/expo/pavilion/PanelView.h"
#include "app/npc/people/TalkKey.h"
#include "app/realtime/avatars/LiveCharacterTapController.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Living.h"
#include "engine/core/SceneManager.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

constexpr float TapMetres = 20;
constexpr std::size_t MostTapped = 10;

// Searched anew on each call, since panels don't sign up with the manager. Use the pointers at
// once and don't keep them.
std::vector<PanelView*> OpenPanels() {
  std::vector<PanelView*> panels = App::Current().Scenes().FindAll<PanelView>(true);
  std::erase_if(panels, [](const PanelView* panel) { return !panel->IsOpen(); });
  return panels;
}

}  // namespace

// The second tap of a double one is a tap like any other.
void InteractableViewManager::OnFirstFrame() {
  GlobalUIManager::Current().OnControlBackPanelClickedObservable().Subscribe(
      this, [this](const PointerEvent& event) { Clicked(event.Position); });
}

Ref<CharacterBase> InteractableViewManager::MyPlayerCharacter() const {
  return PlayerDataManager::Current().PlayerCharacter;
}

void InteractableViewManager::Clicked(Vector2 screenPoint) {
  const Ref<CharacterBase> player = MyPlayerCharacter();
  if (!player || player->IsObjectInteracting() || !Camera::Main()) return;
  auto hits = Physics::RaycastAll(Camera::Main()->ScreenPointToRay(screenPoint), TapMetres,
                                  ZorvanLayers::InteractionObjectMask);
  // Sorted before the cut, so that the farthest hits are the ones that fall away: of 12 hits, the
  // two most distant are ignored. A hit that belongs to no usable thing is passed over, and the
  // next one behind it gets its turn.
  std::ranges::sort(hits, {}, &RaycastHit::Distance);
  hits.resize(std::min(hits.size(), MostTapped));
  for (const RaycastHit& hit : hits) {
    for (InteractableViewObject* object : Living(_interactableObjects)) {
      if (!object->CanInteract(hit.Collider->Owner())) continue;
      if (object->TakesQuickTaps) {
        LiveCharacterTapController::TakeTap();
        return TryBeginInteract(*object);
      }
      // The use may come later than the tap, so the thing is held by a Ref and asked for again
      // before it is touched.
      const auto use = [this, thing = Ref(object)] {
        if (thing) TryBeginInteract(*thing);
      };
      return LiveCharacterTapController::TapThingAsync(hit.Distance, screenPoint, false, use,
                                                       LifeToken())
          .Forget();
    }
  }
}

void InteractableViewManager::TryBeginInteract(InteractableViewObject& object) {
  const Ref<CharacterBase> player = MyPlayerCharacter();
  if (viewManager().TakesWorldTaps() || !player) return;
  const Ref<MotionController> motions = player->MotionController();
  // A player in the middle of another motion can't begin; the request is dropped, not kept for
  // later.
  if (motions && motions->IsDefaultState()) object.Interact(player.Get());
}

void InteractableViewManager::OnEachFrame() {
  if (!TalkKey::LeadsOn()) return;
  std::vector<PanelView*> panels = OpenPanels();
  // A panel that is open but covered is not moved on by the key.
  std::erase_if(panels, [](const PanelView* panel) { return !panel->IsInSight(); });
  if (!panels.empty()) {
    Input::Current().Take(Key::Enter);
    // The key is dealt with before GoOn, because GoOn may close the panel and so run whatever
    // waits for that.
    TalkKey::GoesOn();
    return panels.back()->GoOn();
  }
  if (!TalkKey::Begins()) return;
  const Ref<CharacterBase> player = MyPlayerCharacter();
  if (!player || player->IsObjectInteracting()) return;
  if (InteractableViewObject* nearest = FindNearest()) TryBeginInteract(*nearest);
}

// Needs a player character, which OnEachFrame has checked. The search starts at 20 metres, so a
// thing farther away is left out even if its own reach is larger. With things at 6 and then 4
// metres, least goes from 20 to 6 to 4; of two equally near ones the earlier in the list stays.
InteractableViewObject* InteractableViewManager::FindNearest() const {
  const Vector3 here = MyPlayerCharacter()->Owner()->Position();
  InteractableViewObject* nearest = nullptr;
  float least = TapMetres;
  for (InteractableViewObject* object : Living(_interactableObjects)) {
    const float away = Vector3::Distance(object->Owner()->Position(), here);
    if (away >= least || !object->IsInReach()) continue;
    least = away;
    nearest = object;
  }
  return nearest;
}

void InteractableViewManager::ClosePanels() {
  for (PanelView* panel : OpenPanels()) {
    // Asked again, because closing one panel runs its listeners, and these may have closed another
    // from the list.
    if (panel->IsOpen()) panel->GoBack();
  }
}

}  // namespace Zorvan
