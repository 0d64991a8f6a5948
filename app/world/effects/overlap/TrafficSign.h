/*
 * Declares a trigger listener that keeps the player's collider and a flag between physics steps,
 * so that a player who vanishes inside is noticed as well as one who walks out.
 */
#pragma once

#include "app/world/effects/overlap/OverlapAreaBase.h"
#include "engine/assets/Element.h"
#include "engine/core/Tween.h"
#include "engine/math/Curve.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"

namespace Zorvan {

// A lit band of running arrows that changes colour and comes to rest while the player is near.
class TrafficSign : public Component, public ITriggerListener {
 public:
  void InitializeMaterial();
  void SetOverlapRatio(float ratio);

  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 protected:
  void OnFirstFrame() override { InitializeMaterial(); }
  void OnPhysicsStep() override;

 private:
  void Calm();

  ELEMENT(MeshRenderer, _renderer);
  OPTIONAL_ELEMENT(OverlapAreaBase, _overlapArea);
  TUNED(float, _texRepeatScale, 3);
  TUNED(Color, _colorDefault, Color::White());
  TUNED(Color, _colorClosely, Color::White());
  TUNED(float, _hueShiftDefault, 0);
  TUNED(float, _hueShiftClosely, 0);
  // Turns the progress of the entering animation into closeness; SetOverlapRatio clamps results
  // outside 0 to 1.
  TUNED(Curve, _enterAnimCurve, Curve::Linear(0, 0, 1, 1));
  TUNED(std::string, _playerTag, "Player");
  Tween _closeness;
  Ref<Collider> _player;
  // Kept beside the reference, since an empty reference alone cannot tell a vanished player from
  // one who was not there.
  bool _isPlayerNear = false;
};

}  // namespace Zorvan
