/*
 * Runs the cat that brings presents, from its appearance to its leaving. Appearance stores the
 * notification labels, stacks the parcels and fades everything in; the labels then decide whether
 * the door's opening makes the cat touchable. A tap or the talk key ends in TapCatAsync, which
 * reports the labels as received, clears them, asks whether to open the item box and then sends
 * the cat away. Cat and boxes fade separately through Dissolve, each with a tween of its own.
 */
#include "app/room/myroom/DeliveryCatController.h"

#include <algorithm>

#include "app/api/facade/NetworkClientPresent.h"
#include "app/api/ops/present/PresentBox.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/room/RoomTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "app/world/interactables/kinds/InteractableCurtains.h"
#include "app/world/interactables/kinds/InteractableSlidingDoor.h"
#include "engine/core/Needed.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

namespace {

constexpr Vector3 Place{-0.25f, 0, -3.5f};
// The step from one parcel to the next: of three, they stand 0, 0.25 and 0.5 above the place of
// _deliveryBox.
constexpr float ParcelHeight = 0.25f;
// Counted from the last tap that was let through: with one at 5.0, a tap at 5.1 is dropped and one
// at 5.3 passes.
constexpr double TOUCH_TIME = 0.2;
constexpr float TouchReach = 10;

// A present whose item has no master row is left out of the count.
int CountNftPresents() {
  const auto& box = SignedIn::Character().PresentInventory;
  return static_cast<int>(std::ranges::count_if(box.Presents(), [](const PresentBox& present) {
    const MasterItem* item =
        MasterDataManager::Current().Item->GetRecord(present.AttachedItem->MasterItemId);
    return item && item->IsNft;
  }));
}

// Does nothing where no curtains are found.
void TellCurtains(bool isCatReady, int parcels) {
  if (auto* curtains = App::Current().Scenes().FindFirst<InteractableCurtains>())
    curtains->SwitchOnOffCat(isCatReady, parcels);
}

}  // namespace

void DeliveryCatController::AddKind() {
  ComponentKinds::Add<DeliveryCatController>("DeliveryCatController")
      .Field("catCollider", &DeliveryCatController::_catCollider)
      .Field("catRenderers", &DeliveryCatController::_catRenderers)
      .Field("boxRenderers", &DeliveryCatController::_boxRenderers);
}

Task<Ref<DeliveryCatController>> DeliveryCatController::CreateAsync(CancelToken token) {
  const Ref<SceneObject> object = co_await assets().InstantiateAsync(
      "Models/Rooms/RoomCommon/DeliveryCat", TransformPoint(Place, {}), nullptr, token);
  // The model has to carry this component already, since it is fetched here and not added.
  const Ref<DeliveryCatController> cat = object->Get<DeliveryCatController>();
  cat->Hide();
  co_return cat;
}

void DeliveryCatController::OnCreate() {
  SetCollider(false);
  // IsInReach and TapCatAsync both ask this zone whether the player is near, so it must be there
  // before either is called.
  Owner()->GetOrAdd<PlayerZone>();
  // An opening door makes the cat touchable only while labels wait; a closing one always ends it.
  InteractableSlidingDoor::SwitchedObservable().Subscribe(
      this, [this](bool isOpen) { SetCollider(IsDeliveryLabel() && isOpen); });
  GlobalUIManager::Current().OnControlBackPanelClickedObservable().Subscribe(
      this, [this](const PointerEvent& tap) {
        // Taps are left alone while the views claim them or the cat is not active.
        if (!IsActiveAndEnabled() || viewManager().TakesWorldTaps()) return;
        CheckTouchCat(tap.Position);
      });
}

// The enabled collider doubles as the sign that the cat can be touched, so the key is bound by it
// just as a tap is.
bool DeliveryCatController::IsInReach() const {
  return _catCollider->IsEnabled() && Needed(*this, Get<PlayerZone>()).IsPlayerInside();
}

// Answers true even when TapCatAsync found nothing to do.
Task<bool> DeliveryCatController::BeginByKeyAsync() {
  co_await TapCatAsync();
  co_return true;
}

void DeliveryCatController::Appearance(std::vector<std::string> labelList) {
  _delivery.Cancel();
  _notificationLabelList = std::move(labelList);
  const int parcels = CountNftPresents();
  // Must come before DisplayBox, which gathers the renderers of the parcels that stand at that
  // moment.
  StackParcels(parcels);

  const auto* door = App::Current().Scenes().FindFirst<InteractableSlidingDoor>();
  // A door that opened while no label waited left the collider off, so the door's state is read
  // again now that there are labels.
  if (door && IsDeliveryLabel()) SetCollider(door->IsOpen());
  DisplayBox(true, true);
  Owner()->SetLocalRotation({});
  DisplayCat(true, true);
  TellCurtains(true, parcels);
}

void DeliveryCatController::SetCollider(bool isEnabled) {
  _catCollider->SetEnabled(isEnabled);
}

void DeliveryCatController::Hide() {
  DisplayCat(false, false);
  DisplayBox(false, false);
  SetCollider(false);
  TellCurtains(false, 1);
}

void DeliveryCatController::DisplayCat(bool display, bool isAnim) {
  // The earlier fade is stopped first, or two tweens would write to the same renderers.
  _catTransition.Stop();
  _catTransition = Dissolve(_catRenderers, display, isAnim);
}

void DeliveryCatController::DisplayBox(bool display, bool isAnim) {
  // A copy, to which the parcels are added anew on each call because StackParcels replaces them;
  // _boxRenderers itself stays as it was.
  Renderers renderers = _boxRenderers;
  for (const Ref<SceneObject>& parcel : _deliveryBoxList) {
    for (Renderer* renderer : parcel->AllInChildren<Renderer>()) renderers.push_back(renderer);
  }
  _boxTransition.Stop();
  _boxTransition = Dissolve(std::move(renderers), display, isAnim);
}

void DeliveryCatController::StackParcels(int count) {
  // The old stack goes first, so calling again does not pile up parcels, and a count of 0 just
  // clears it.
  for (const Ref<SceneObject>& parcel : std::exchange(_deliveryBoxList, {})) Destroy(parcel.Get());
  for (int i = 0; i < count; ++i) {
    SceneObject* parcel = Clone(*_deliveryBox, Owner(), true);
    parcel->SetActive(true);
    parcel->SetPosition(_deliveryBox->Position() + Vector3::Up() * (i * ParcelHeight));
    _deliveryBoxList.push_back(parcel);
  }
}

Tween DeliveryCatController::Dissolve(Renderers renderers, bool display, bool isAnim) {
  if (renderers.empty()) return {};
  for (const Ref<Renderer>& renderer : renderers) {
    // Both ends are written on each call, so that they match where the markers stand now.
    renderer->Properties().SetVector("_TopPosition", Vector4::From(_transitionTop->Position(), 0));
    renderer->Properties().SetVector("_BottomPosition",
                                     Vector4::From(_transitionBottom->Position(), 0));
  }
  // The first renderer's value speaks for all. A fade broken off at 0.4 goes on from 0.4 instead
  // of jumping, and new parcels join at that value.
  const float now = renderers.front()->Properties().GetFloat("_Transition");
  return Animate(this, now, display ? 1.f : 0.f, isAnim ? *_transitionTime : 0,
                 [renderers](float shown) {
                   for (const Ref<Renderer>& renderer : renderers) {
                     renderer->Properties().SetFloat("_Transition", shown);
                     // At 0 the renderer is switched off altogether; the first value above 0
                     // brings it back.
                     renderer->SetEnabled(shown > 0);
                   }
                 });
}

// The ray passes the open door's own colliders, and the walls that keep the user off the balcony.
void DeliveryCatController::CheckTouchCat(Vector2 screenPoint) {
  const double now = App::Current().Time().Now(TimeKind::Unscaled);
  // A tap dropped here does not touch _pressTime, so quick tapping does not prolong the pause.
  if (now - _pressTime <= TOUCH_TIME || !Camera::Main()) return;
  _pressTime = now;
  const auto hits = Physics::RaycastAll(Camera::Main()->ScreenPointToRay(screenPoint), TouchReach);
  if (std::ranges::count(hits, _catCollider, &RaycastHit::Collider) > 0) TapCatAsync().Forget();
}

Task<> DeliveryCatController::TapCatAsync() {
  // Taps and the key both end up here, so the conditions are checked for both in one place.
  if (!Needed(*this, Get<PlayerZone>()).IsPlayerInside() || !IsDeliveryLabel()) co_return;
  // The labels are kept until this request has come through; if it throws, they still wait and the
  // cat can be tapped again.
  co_await NetworkClientPresent::Current().RequestPresentNotificationReceivedRequest(
      std::vector<String>(_notificationLabelList.begin(), _notificationLabelList.end()));
  // The key may have been pressed twice.
  if (!IsDeliveryLabel()) co_return;
  // Cleared before the dialog opens, so a further tap or key press while it is shown finds no
  // label and does nothing.
  _notificationLabelList.clear();

  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = Texts::NFTItemHasArrivedItemFromItemBoxPleaseAcceptItText(),
       .OKButtonText = Texts::GoToItemBoxText(),
       .CancelButtonText = Texts::CloseText()},
      LifeToken());
  if (answer.SelectOK) SharedScreen<ItemBoxParam>::Open();
  // The cat leaves whichever button was chosen, unless its object went while the dialog was open.
  if (!IsDestroyed()) co_await DeliveryAsync();
}

Task<> DeliveryCatController::DeliveryAsync() {
  // Ends with the component's life or when Appearance cancels it, whichever comes first.
  _delivery = CancelSource::Linked({LifeToken()});
  const CancelToken token = _delivery.Token();
  // Off at once, so that the leaving cat cannot be touched; the boxes start to fade after 1 second
  // and the cat after 3.
  SetCollider(false);
  co_await Delay(1, token);
  DisplayBox(false, true);
  co_await Delay(2, token);
  DisplayCat(false, true);
  TellCurtains(false, 1);
}

}  // namespace Zorvan
