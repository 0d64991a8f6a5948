/*
 * Runs a division's film and effects. SetActive starts or stops both together; OnEachFrame
 * compares the film's state with the player's place and holds or frees the music through _quiet.
 * IsPlayerHere serves both that and the rule that keeps labels off the screen.
 */
#include "app/events/expo/DivisionFendra.h"

#include "app/audio/SoundLevels.h"
#include "app/audio/SoundManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/PlayerDataManager.h"
#include "app/ui/global/nameplates/LabelRow.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/physics/Collider.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

void DivisionFendra::OnFirstFrame() {
  // The callback handed over below may be called after this division is gone, so it holds a Ref
  // and checks it first.
  auto* screen = _videoPlayer ? _videoPlayer->Get<Renderer>() : nullptr;
  // From outside, the hall's walls hide it.
  if (screen)
    LabelRow::KeepClear(*screen, [hall = Ref(this)] { return hall && hall->IsPlayerHere(); });
  if (!_videoPlayer || !_videoPlayer->Emitter()) return;
  SoundManager::Current().RegisterMediaAudioSource(
      _videoPlayer->Emitter()->Source().shared_from_this());
}

// The film goes on when the player leaves, until they enter another division.
void DivisionFendra::OnEachFrame() {
  // With the media volume at 0 the film can't be heard, and the music of the place is not held
  // back for it.
  const bool isHeard = _videoPlayer && _videoPlayer->IsPlaying() && IsPlayerHere() &&
                       SoundLevels::Current()[SoundKind::Media].Volume() > 0;
  // Holding the object is what keeps the pause. The check on _quiet makes one when the film
  // becomes audible, instead of a new one in every frame.
  if (isHeard && !_quiet) _quiet = std::make_unique<MusicPause>(MusicPause::Options{.FadeIn = 1});
  if (!isHeard) _quiet.reset();
}

bool DivisionFendra::IsPlayerHere() const {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  const auto* reach = Get<Collider>();
  if (!player || !reach) return false;
  const Vector3 chest = player->Owner()->Position() + Vector3::Up();
  // A point inside the collider is its own closest point, so a distance of about zero means that
  // the player is within; the 0.01 leaves room for rounding.
  return Vector3::Distance(reach->ClosestPoint(chest), chest) < 0.01f;
}

void DivisionFendra::SetActive(bool isActive) {
  SetEnableVideo(isActive);
  SetEnableInteractive(isActive);
}

void DivisionFendra::SetEnableVideo(bool isEnabled) {
  if (!_videoPlayer) return;
  isEnabled ? _videoPlayer->Play() : _videoPlayer->Stop();
}

void DivisionFendra::SetEnableInteractive(bool isEnabled) {
  if (!_interactiveRoot) return;
  // Switched on before the loop, so that the effects start under an active root.
  _interactiveRoot->SetActive(isEnabled);
  if (!isEnabled) return;
  for (ParticleSystem* effect : _interactiveRoot->AllInChildren<ParticleSystem>()) {
    effect->Play(false);
  }
}

}  // namespace Zorvan
