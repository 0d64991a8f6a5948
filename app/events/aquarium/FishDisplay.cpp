#include "app/events/aquarium/FishDisplay.h"

#include "app/realtime/avatars/NetworkAvatarController.h"
#include "engine/core/App.h"

namespace Zorvan {

Task<> FishDisplay::Init(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
                         FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup) {
  Bind(std::move(data), movement, infoLabel, indexInGroup, totalInGroup);
  _anchor->SetLocalScale(Vector3::One() * Scale());
  infoLabel->Owner()->SetParent(_infoLabelTrans ? _infoLabelTrans.Get() : Owner());
  infoLabel->Owner()->SetPosition(NameLabelPos());
  co_return;
}

void FishDisplay::UpdateMovement() {
  _anchor->Rotate(*_rotateAxis * (*_rotateSpeed * App::Current().Time().Delta()));
}

void FishDisplay::ShowCaptionTo(const Collider& visitor, bool isShown) {
  if (!_infoLabel || visitor.Owner()->Tag != *_playerTag) return;
  const auto* avatar = visitor.Get<NetworkAvatarController>();
  if (avatar && avatar->IsLocal) _infoLabel->SetAppear(isShown);
}

}  // namespace Zorvan
