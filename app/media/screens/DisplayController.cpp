/*
 * Hands the chosen display item to one operator for pictures and one for films. Item ids come from
 * each NetworkDisplayModel, and the id is looked up in the master data. The operator whose target
 * matches the record's type gets the record, while the other gets null and clears.
 */
#include "app/media/screens/DisplayController.h"

#include <utility>

#include "app/masterdata/MasterDataManager.h"
#include "app/media/screens/ImageDisplayOperator.h"
#include "app/media/screens/VideoDisplayOperator.h"
#include "app/world/moderation/display/NetworkDisplayModel.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/core/SceneManager.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

void DisplayController::OnCreate() {
  DisplayOperators.push_back(std::make_unique<ImageDisplayOperator>(*_imageRenderer));
  DisplayOperators.push_back(std::make_unique<VideoDisplayOperator>(*_videoPlayer, *_audioSource));
  // Differs from the initial -1, so it gets past the check for repeats and brings the operators to
  // a defined start.
  OnDisplayItemIdChanged(0);
  // Models that have spawned already are picked up here; the subscription below covers those still
  // to come.
  for (auto* model : App::Current().Scenes().FindAll<NetworkDisplayModel>()) {
    if (model->IsSpawned()) OnNetworkDisplayModelSpawned(*model);
  }
  NetworkDisplayModel::OnSpawned().Subscribe(this, [this](const Ref<NetworkDisplayModel>& model) {
    OnNetworkDisplayModelSpawned(*model);
  });
}

void DisplayController::OnNetworkDisplayModelSpawned(NetworkDisplayModel& model) {
  model.DisplayItemIdObservable().Subscribe(
      this, [this](std::int32_t itemId) { OnDisplayItemIdChanged(itemId); });
}

void DisplayController::OnDisplayItemIdChanged(std::int32_t itemId) {
  // For whoever comes back into a lost session no film begins again.
  if (std::exchange(_itemId, itemId) == itemId) return;
  const auto* record = MasterDataManager::Current().EventRoomDisplaySetting->GetRecordById(itemId);
  for (const auto& each : DisplayOperators) {
    // An unknown id has no record, so it clears both operators.
    const bool isIts = record && static_cast<std::int32_t>(each->Target()) == record->Type;
    each->Display(isIts ? record : nullptr);
  }
}

void DisplayController::OnDestroyed() {
  // The operators' destructor gives back no asset, so each is stopped before it goes.
  for (const auto& each : DisplayOperators) each->Stop();
  DisplayOperators.clear();
}

}  // namespace Zorvan
