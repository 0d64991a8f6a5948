/*
 * Changes the sign's material as the player's collider enters and leaves its trigger. Entering and
 * calming each run a half-second animation that feeds SetOverlapRatio, which turns closeness into
 * colour, hue and scroll speed. The older animation is stopped first, so that two do not write the
 * same properties.
 */
#include "app/world/effects/overlap/TrafficSign.h"

namespace Zorvan {

namespace {

constexpr double ChangeSeconds = 0.5;

}  // namespace

void TrafficSign::InitializeMaterial() {
  // A world scale of 2 along X and a repeat of 3 give a tiling of 6.
  _renderer->Properties().SetVector("_Tilling",
                                    {Owner()->WorldScale().X * *_texRepeatScale, 1, 0, 0});
}

void TrafficSign::SetOverlapRatio(float ratio) {
  const float closeness = Math::Clamp01(ratio);
  MaterialProperties& properties = _renderer->Properties();
  properties.SetColor("_Color", Color::Lerp(*_colorDefault, *_colorClosely, closeness));
  properties.SetFloat("_HueOffset", Math::Lerp(*_hueShiftDefault, *_hueShiftClosely, closeness));
  // At a closeness of 0.25 the speed is 0.75, and at 1 the band stands.
  properties.SetFloat("_ScrollSpeed", 1 - closeness);
}

void TrafficSign::OnTriggerEnter(Collider& other) {
  if (other.Owner()->Tag != *_playerTag) return;
  _player = &other;
  _isPlayerNear = true;
  _closeness.Stop();
  _closeness = Animate(this, ChangeSeconds,
                       [this](float time) { SetOverlapRatio(_enterAnimCurve->Evaluate(time)); },
                       {.Ease = Ease::Linear});
}

void TrafficSign::OnTriggerExit(Collider& other) {
  if (other.Owner()->Tag == *_playerTag) Calm();
}

// Who vanishes leaves without a word.
void TrafficSign::OnPhysicsStep() {
  if (_isPlayerNear && !(_player && _player->IsActiveAndEnabled())) Calm();
}

void TrafficSign::Calm() {
  // Cleared first, or OnPhysicsStep would start the calming anew at each step once the player has
  // vanished.
  _isPlayerNear = false;
  _closeness.Stop();
  _closeness = Animate(this, ChangeSeconds, [this](float way) { SetOverlapRatio(1 - way); },
                       {.Ease = Ease::InOutQuad});
}

}  // namespace Zorvan
