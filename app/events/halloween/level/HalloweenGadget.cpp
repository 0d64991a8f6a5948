/*
 * Plays the cleaner's animations, sounds and effects, skipping optional parts that are not there.
 * The suction effect is created on first use and then kept. When it finishes, the current level is
 * asked to take the piece the player stands at, so the taking follows the effect and not the
 * animation.
 */
#include "app/events/halloween/level/HalloweenGadget.h"

#include "app/audio/SoundLevels.h"
#include "app/events/halloween/game/RubbishGame.h"
#include "app/events/halloween/level/FxVaccumController.h"
#include "app/events/halloween/level/HalloweenItem.h"
#include "app/events/halloween/level/LevelManager.h"
#include "app/events/halloween/level/ObjectSoundPlayer.h"
#include "engine/assets/AssetLoader.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

namespace {

// Null without a game, and the game may have no level either, so callers check the result.
Ref<LevelManager> CurrentLevel() {
  const Ref<RubbishGame> game = RubbishGame::Instance();
  return game ? game->LevelManager() : nullptr;
}

}  // namespace

void HalloweenGadget::OnCreate() {
  _animator = Get<Animator>();
  if (!_soundPlayer) _soundPlayer.Set(Owner()->GetOrAdd<ObjectSoundPlayer>());
  _soundPlayer->Init(SoundKind::Surroundings, ObjectSoundPlayer::DefaultMaxDistance);
}

void HalloweenGadget::OnDestroyed() {
  // The effect was instantiated without a parent, so it would not go together with this gadget.
  if (_fxVacuumController) Destroy(_fxVacuumController->Owner());
}

void HalloweenGadget::PlayInhaleDust() {
  if (_animator) _animator->Play(InhaleDustState);
}

void HalloweenGadget::PlayFightOff() {
  if (_animator) _animator->Play(FightOffState);
}

void HalloweenGadget::PlaySound(const std::string& key) {
  if (_soundPlayer) _soundPlayer->PlayAsync(key).Forget();
}

void HalloweenGadget::StopSound() {
  if (_soundPlayer) _soundPlayer->Stop();
}

void HalloweenGadget::PlayDefault() {
  if (!_animator) return;
  _animator->Play(IdleState);
  StopSound();
  PlayFightOffFx(false);
  if (_fxVacuumController) _fxVacuumController->Cancel();
}

void HalloweenGadget::PlayFightOffFx(bool active) {
  if (!_fxPlayerAttack) return;
  // Switched on before Play and off only after Stop, so both calls meet an active object.
  if (active) _fxPlayerAttack->SetActive(true);
  active ? _fxPlayerAttack->Play() : _fxPlayerAttack->Stop();
  if (!active) _fxPlayerAttack->SetActive(false);
}

SceneObject* HalloweenGadget::InitFxVacuumController() {
  return Needed(*_fxVacuumTemplate).Instantiate(Vector3(), Quaternion());
}

void HalloweenGadget::PlayInhaleDustFx(bool active) {
  if (!_fxVacuumController) {
    _fxVacuumController = InitFxVacuumController()->Get<FxVaccumController>();
    // Subscribed only at creation, so one finish asks for one piece however often the effect has
    // played. The level is looked up when the finish comes, as it may have changed since.
    _fxVacuumController->FxFinishedObservable().Subscribe(this, [] {
      if (const auto level = CurrentLevel()) level->GetItem();
    });
  }
  active ? SuckUpCurrentItem() : _fxVacuumController->Stop();
}

void HalloweenGadget::SuckUpCurrentItem() {
  SceneObject* nozzle = Owner()->FindDescendant("FxAttachPoint");
  const auto level = CurrentLevel();
  const auto item = level ? level->CurrentItemData() : nullptr;
  // The data's HalloweenItem is emptied when the player leaves the zone, so suction starts only
  // while the player stands at a piece.
  if (!nozzle || !item || !item->HalloweenItem) return;
  const auto& effects = item->RubbishData->EffectRendererList;
  // Only the first renderer gives the pieces their look; a kind without one starts no suction.
  if (effects.empty() || !effects.front()) return;
  _fxVacuumController->Play(nozzle, item->HalloweenItem->ModelTrans(), effects.front().Get());
}

}  // namespace Zorvan
