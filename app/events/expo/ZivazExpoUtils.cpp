/*
 * Answers the app's questions about the Expo and sends the player into it, mostly by way of ids
 * from the master data, which has to be loaded before Settings() is used. Progress in the tour
 * makes a round trip: SaveExpoTutorialProgressAsync sends the text's id with the character's
 * place, and TryGotoExpoTutorialArea takes such a place from a response and enters the tour there.
 */
#include "app/events/expo/ZivazExpoUtils.h"

#include "app/api/facade/NetworkClientExpo.h"
#include "app/api/ops/expo/ExpoRecords.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneMainBase.h"
#include "app/core/SceneTransitionManager.h"
#include "app/events/expo/ExpoTutorialSceneParams.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/masterdata/controllers/MasterStampCardController.h"
#include "app/social/links/DeeplinkNavigator.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

namespace {

const MasterExpoBasicController& Settings() {
  return *MasterDataManager::Current().ExpoBasic;
}

}  // namespace

bool ZivazExpoUtils::IsExpoOpen() {
  return Settings().GetOpenTerm().IsOpen();
}

bool ZivazExpoUtils::IsTutorialScene() {
  const auto* main = App::Current().Scenes().FindFirst<SceneMainBase>();
  // Goes by the scene that holds the scene main; while there is none, the answer is false.
  return main && main->Owner()->GetScene()->Name() == ExpoTutorialSceneParams::SceneName;
}

std::int32_t ZivazExpoUtils::GetMasterStampCardId() {
  const MasterStampCard* card = TryGetMasterStampCard();
  return card ? card->Id : 0;
}

const MasterStampCard* ZivazExpoUtils::TryGetMasterStampCard() {
  // The settings name an item, not the card itself, so the card is looked up through its item.
  return MasterDataManager::Current().StampCard->TryGetRecordByItemId(
      Settings().GetExpoTutorialStampCardItemId());
}

void ZivazExpoUtils::GoToExpoArea(GoToOptions options) {
  // The options go along with the warp only; the way home below starts without them.
  if (const auto warp = WarpParamsBuilder::TryBuildWarpParam(Settings().GetExpoSpawnPointId())) {
    return warp->Go(std::move(options));
  }
  MainSystem::Instance()->SceneTransition->GoTo("MyRoom");
}

bool ZivazExpoUtils::TryGotoExpoTutorialArea(const ZivazExpoTutorialProgressShowResponse& response,
                                             const MasterArea& expoTutorialArea,
                                             GoToOptions options) {
  TransformPoint place;
  // It takes both the text and the point to resume. If either is missing, the place is the start
  // point from the master data.
  if (response.MasterExpoTutorialTextId && response.LocationPoint) {
    place = ToTransformPoint(*response.LocationPoint);
  } else {
    const MasterSpawnPoint* start = MasterDataManager::Current().SpawnPoint->GetRecordById(
        Settings().GetExpoTutorialStartSpawnPointId());
    // Leaves before anything has changed: the scene stays, and a deeplink request on hold is kept.
    if (!start) return false;
    place = MasterSpawnPointExtensions::TransformPoint(*start);
  }
  // The last argument is IsReplay, so a tour entered this way is not marked as a replay.
  const auto params = std::make_shared<ExpoTutorialSceneParams>(
      expoTutorialArea, place, response.MasterExpoTutorialTextId, false);
  // Dropped only now that the place is known and the change of scene is certain to be asked for.
  DeeplinkNavigator::ClearOnHoldRequest();
  MainSystem::Instance()->SceneTransition->GoTo(ExpoTutorialSceneParams::SceneName, params,
                                                std::move(options));
  return true;
}

TransformPoint ZivazExpoUtils::ToTransformPoint(
    const ZivazExpoTutorialProgressShowResponseLocationPoint& locationPoint) {
  const auto whole = [](std::int32_t x, std::int32_t y, std::int32_t z) {
    // The response holds whole thousandths: 1500 becomes 1.5, and an angle of 90000 becomes 90.
    // The divisor is a float because whole numbers would lose the fraction, making 1500 into 1.
    return Vector3{x / 1000.f, y / 1000.f, z / 1000.f};
  };
  return {
      whole(locationPoint.X, locationPoint.Y, locationPoint.Z),
      Quaternion::FromEuler(whole(locationPoint.ViewX, locationPoint.ViewY, locationPoint.ViewZ))};
}

Task<> ZivazExpoUtils::SaveExpoTutorialProgressAsync(const MasterExpoTutorialText& tutorialText,
                                                     CancelToken token) {
  const auto character = PlayerDataManager::Current().PlayerCharacter;
  // Without a character there is no place to save, so no request is sent.
  if (!character) co_return;
  // Taken once before the request, so position and angles belong to the same moment.
  const TransformPoint place(*character->Owner());
  co_await NetworkClientExpo::Current().RequestSaveExpoTutorialProgress(
      tutorialText.Id, place.Position, place.Rotation.ToEuler(), RequestLevel::Silent, token);
}

}  // namespace Zorvan
