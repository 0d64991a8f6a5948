/*
 * Fetches a stamp card's own background template and places it, stretched, behind its siblings.
 * The result is null when no template is authored under the card's key.
 */
#include "app/economy/rewards/StampCardBackgroundController.h"

#include "app/masterdata/tables/RewardTables.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/Template.h"

namespace Zorvan {

Task<Ref<StampCardBackgroundController>> StampCardBackgroundController::CreateAsync(
    const MasterStampCard& card, SceneObject* parent, CancelToken token) {
  // The fetch may outlast the parent, so a Ref is tested after it rather than the raw pointer.
  const Ref<SceneObject> above = parent;
  const std::string key = card.BackgroundAssetId.Str();
  co_await AssetLoader::Current().FetchAsync(key, ".ui", token);
  if (!above) throw Canceled();
  if (!Template::IsAuthored(key)) co_return nullptr;
  auto* background = Template::Instantiate<StampCardBackgroundController>(key, above.Get());
  RectTransform::Of(background->Owner())->Stretch();
  background->Owner()->SetSiblingIndex(0);
  co_return background;
}

}  // namespace Zorvan
