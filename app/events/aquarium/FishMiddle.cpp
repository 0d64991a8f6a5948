/*
 * Swims and bobs a fish that has no animation, and keeps its renderers off until the base's Init
 * is through.
 */
#include "app/events/aquarium/FishMiddle.h"

#include "engine/render/Renderer.h"

namespace Zorvan {

Task<> FishMiddle::Init(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
                        FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup) {
  // If the base's Init throws, the renderers stay off.
  SetRendererActive(false);
  co_await FishBase::Init(data, movement, infoLabel, indexInGroup, totalInGroup);
  SetRendererActive(true);
}

void FishMiddle::SetRendererActive(bool isActive) {
  for (Renderer* renderer : _offsetAnchor->AllInChildren<Renderer>(true))
    renderer->SetEnabled(isActive);
}

void FishMiddle::UpdateMovement() {
  // Swim gets the whole fish and Bob only the anchor, so that the two motions add up.
  Swim(*Owner(), &_overlapCalclator->CurrentInfo());
  Bob(*_offsetAnchor, *_fluctuationRange, *_fluctuationSpeed);
}

}  // namespace Zorvan
