/*
 * Has a gift message painted and hangs the result on the boards below its owner that bear the
 * right name and have a material of their own.
 */
#include "app/live/flowerstand/FlowerStandMessageBoardMessageSetter.h"

#include "app/core/MainSystem.h"
#include "app/live/flowerstand/FlowerStandMessageBoardRenderer.h"
#include "engine/core/SceneObject.h"
#include "engine/graphics/Texture.h"
#include "engine/render/MeshRenderer.h"

namespace Zorvan::UI {

void FlowerStandMessageBoardMessageSetter::SetGiftMessageInfo(
    const GiftMessageInfo& giftMessageInfo) {
  std::shared_ptr<Texture> picture;
  for (MeshRenderer* board : Owner()->AllInChildren<MeshRenderer>(true)) {
    if (board->Owner()->Name() != MessageBoardObjName || !board->OwnMaterial()) continue;
    // Painted at the first fitting board, so a stand without one costs no painting, and further
    // boards share the texture.
    if (!picture) {
      picture = MainSystem::Instance()->FlowerStandMessageBoardRenderer->GetMessageBoardTexture(
          giftMessageInfo);
    }
    board->OwnMaterial()->SetMainTexture(picture);
  }
}

}  // namespace Zorvan::UI
