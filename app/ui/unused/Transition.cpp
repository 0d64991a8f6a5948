/*
 * Shows a control's look through the effects that its type flags turn on. Pointer events lead to
 * Show, which uses the look as an index into the names, sprites and colours, and a click adds
 * Burst, which clones the particle object and removes the clone after a delay.
 */
#include "app/ui/unused/Transition.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"
#include "engine/scene/Thing.h"
#include "engine/ui/Image.h"

namespace Zorvan {

namespace {

constexpr double BurstSeconds = 5;

Task<> RemoveLaterAsync(Ref<SceneObject> object) {
  co_await Delay(BurstSeconds, object->LifeToken());
  Destroy(object.Get());
}

}  // namespace

void Transition::RegistEvent() {
  // exchange returns the old flag, so only the first call copies Type.
  if (!std::exchange(_registed, true)) _type = Type;
}

bool Transition::Has(TransitionType kind) {
  RegistEvent();
  // With a type of 6, SpriteSwap gives 6 & 4 = 4, but Animation gives 6 & 1 = 0.
  return _type & kind;
}

void Transition::PointerClickTransition() {
  Show(IconLook::Selected);
  Burst();
}

void Transition::InteractableTransition(bool interactable) {
  RegistEvent();
  if (!interactable) Show(IconLook::Disabled);
}

void Transition::Show(IconLook look) {
  const auto index = static_cast<std::size_t>(look);
  if (Has(Animation) && Animator) Animator->Play(StateNames[index]);
  auto* image = dynamic_cast<Image*>(TargetGraphicIcon.Get());
  if (Has(SpriteSwap) && image && Sprites[index]) image->SetSprite(Sprites[index]);
  if (Has(ColorTint) && TargetGraphicIcon) TargetGraphicIcon->SetTint(Colors[index]);
}

void Transition::Burst() {
  if (!Has(ParticleSystem) || !ClickedParticle) return;
  SceneObject* copy = Clone(*ClickedParticle, nullptr);
  copy->SetPosition(ClickedParticle->Position());
  copy->SetActive(true);
  RemoveLaterAsync(copy).Forget();
}

}  // namespace Zorvan
