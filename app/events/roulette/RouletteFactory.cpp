/*
 * Builds a roulette for each talk theme row of an area and waits for all of them together.
 * CreateAsync does the work for one row and also serves callers that need a single roulette.
 */
#include "app/events/roulette/RouletteFactory.h"

#include <stdexcept>

#include "app/events/roulette/InteractableRoulette.h"
#include "app/masterdata/controllers/MasterTalkThemeController.h"
#include "app/world/interactables/InteractableFactory.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

Task<> RouletteFactory::BuildAsync(AreaHandlerPtr handler, CancelToken token) {
  std::vector<Task<Ref<InteractableRoulette>>> roulettes;
  for (const MasterTalkTheme* row : handler->GetTalkThemes())
    roulettes.push_back(OrNone(CreateAsync(row, token), token));
  co_await WhenAll(std::move(roulettes));
}

Task<Ref<InteractableRoulette>> RouletteFactory::CreateAsync(const MasterTalkTheme* talkTheme,
                                                             CancelToken token) {
  const std::string key = talkTheme->AssetId;
  const TransformPoint place(Placement::Position(*talkTheme), Placement::Rotation(*talkTheme));
  const Ref<SceneObject> object =
      co_await InteractableFactory::PlaceAsync(key, talkTheme->Id, place, token);
  auto* roulette = object->Get<InteractableRoulette>();
  // The asset is named by data, so it may turn out to be some other object; the error names its
  // key.
  if (!roulette) throw std::invalid_argument(key + " is no roulette");
  // Only here does the roulette get its row, so it must happen before anyone else receives it.
  roulette->Initialize(*talkTheme);
  co_return roulette;
}

}  // namespace Zorvan
