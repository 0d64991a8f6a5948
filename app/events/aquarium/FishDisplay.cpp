/*
 * Turns a fish on its stand and shows its caption while a player is in the zone on the same
 * object. The zone's events only switch the label that Init has bound and placed.
 */
#include "app/events/aquarium/FishDisplay.h"

#include "app/avatar/character/PlayerZone.h"
#include "engine/core/App.h"

namespace Zorvan {

void FishDisplay::OnCreate() {
  auto* zone = Owner()->GetOrAdd<PlayerZone>();
  zone->OnArrived.Subscribe(this, [this] { ShowCaption(true); });
  zone->OnExited.Subscribe(this, [this] { ShowCaption(false); });
}

Task<> FishDisplay::Init(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
                         FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup) {
  // This moves data away, so nothing below may read it.
  Bind(std::move(data), movement, infoLabel, indexInGroup, totalInGroup);
  _anchor->SetLocalScale(Vector3::One() * Scale());
  infoLabel->Owner()->SetParent(_infoLabelTrans ? _infoLabelTrans.Get() : Owner());
  infoLabel->Owner()->SetPosition(NameLabelPos());
  co_return;
}

void FishDisplay::UpdateMovement() {
  _anchor->Rotate(*_rotateAxis * (*_rotateSpeed * App::Current().Time().Delta()));
}

void FishDisplay::ShowCaption(bool isShown) {
  // The zone is subscribed to in OnCreate, before Init hands over a label, so there may be none
  // yet.
  if (_infoLabel) _infoLabel->SetAppear(isShown);
}

}  // namespace Zorvan
