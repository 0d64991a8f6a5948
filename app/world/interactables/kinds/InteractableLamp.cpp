/*
 * Switches a lamp's glow and its light objects, with a user who stands at arm's length. The
 * interaction places the user, waits for the hand and then calls Switch; the look follows from the
 * subscription to State, whoever changed it.
 */
#include "app/world/interactables/kinds/InteractableLamp.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/world/WorldTexts.h"
#include "engine/core/Wait.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

namespace {

constexpr const char* EmissionColor = "_EmissionColor";
constexpr float ArmsLength = 0.8f;
// Until the hand of the motion is at the switch.
constexpr double SwitchSeconds = 2.7;

}  // namespace

void InteractableLamp::AddKind() {
  InteractableObject::AddKind<InteractableLamp>("InteractableLamp")
      .Field("lampLightRenderer", &InteractableLamp::_lampLightRenderer)
      .Field("lightSources", &InteractableLamp::_lightSources);
}

std::string InteractableLamp::ConfirmMessage() const {
  return IsOn() ? Texts::TurnOffTheLightsText() : Texts::TurnOnTheLightsText();
}

void InteractableLamp::OnFirstFrame() {
  // Read before subscribing, since OnStateChanged computes its colours from _glow.
  _glow = _lampLightRenderer->OwnMaterial()->GetColor(EmissionColor);
  State.Subscribe(this, [this] { OnStateChanged(); });
}

void InteractableLamp::OnStateChanged() {
  // Scaled from the kept colour, not the present one, so repeated switching doesn't fade it: a red
  // of 2 becomes 0.2 when off and 2 again when on.
  const float share = IsOn() ? 1 : 0.1f;
  _lampLightRenderer->OwnMaterial()->SetColor(
      EmissionColor, {_glow.R * share, _glow.G * share, _glow.B * share, _glow.A * share});
  for (const Ref<SceneObject>& light : _lightSources) light->SetActive(IsOn());
}

// A lamp may stand on a table; the user stays upright and on the floor.
Task<> InteractableLamp::InteractInternalAsync(Ref<CharacterBase> character, CancelToken token) {
  _lampActivator->SetActive(!IsInUse());
  SceneObject* user = character->Owner();
  Vector3 lamp = Owner()->Position();
  lamp.Y = user->Position().Y;
  user->LookAt(lamp);
  // The user keeps their side of the lamp: with the lamp at x 0 and the user at x 2, they end at x
  // 0.8.
  user->SetPosition(lamp - (lamp - user->Position()).Normalized() * ArmsLength);

  // Settled before the wait, so a state that arrives meanwhile doesn't reverse what the user asked
  // for.
  const bool isOn = !IsOn();
  co_await Delay(SwitchSeconds, token, TimeKind::Unscaled);
  Switch(character, isOn);
}

void InteractableLamp::OnInteractFinish() {
  InteractableObject::OnInteractFinish();
  if (_lampActivator) _lampActivator->SetActive(true);
}

}  // namespace Zorvan
