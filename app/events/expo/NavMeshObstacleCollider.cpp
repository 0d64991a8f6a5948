/*
 * Moves two navigation obstacles with the height of the user's character while it is in the zone.
 * OnCreate remembers where they stood, OnEachFrame sets their heights, and Release puts them back;
 * _character links the three, as nothing moves while it is null.
 */
#include "app/events/expo/NavMeshObstacleCollider.h"

#include <algorithm>

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/character/PlayerZone.h"

namespace Zorvan {

void NavMeshObstacleCollider::OnCreate() {
  if (_obstacleUp) _obstacleUpDefaultPos = _obstacleUp->Owner()->Position();
  if (_obstacleDown) _obstacleDownDefaultPos = _obstacleDown->Owner()->Position();
  auto* zone = Owner()->GetOrAdd<PlayerZone>();
  zone->OnArrived.Subscribe(this, [this](const Ref<CharacterBase>& character) {
    // Other characters may arrive too, but the obstacles follow just the one that the user
    // controls.
    if (character->IsUserControl()) _character = character;
  });
  zone->OnExited.Subscribe(this, [this](const auto&) { Release(); });
}

void NavMeshObstacleCollider::OnEachFrame() {
  if (!_character || !_obstacleUp || !_obstacleDown) return;
  const float height = _character->Owner()->Position().Y;
  const auto lift = [](SceneObject* obstacle, float y) {
    obstacle->SetPosition(obstacle->Position().WithY(y));
  };
  // With _down 2 and _max 3, a character at height 4 puts it at 2, and one at 6 puts it at 3
  // instead of 4.
  lift(_obstacleDown->Owner(), std::min(height - _down, _max.Value()));
  lift(_obstacleUp->Owner(), _obstacleUpDefaultPos.Y + height + _up);
}

void NavMeshObstacleCollider::Release() {
  _character = nullptr;
  if (_obstacleUp) _obstacleUp->Owner()->SetPosition(_obstacleUpDefaultPos);
  if (_obstacleDown) _obstacleDown->Owner()->SetPosition(_obstacleDownDefaultPos);
}

}  // namespace Zorvan
