#include "app/world/areas/scenes/MeetAndGreetScene.h"

#include "app/audio/device/DeviceAudioSettingUtility.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterMeegreeSectionController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/areas/views/AreaMainViews.h"

namespace Zorvan {

MeetAndGreetScene::SceneParams::SceneParams(Box<Zorvan::MasterArea> area,
                                            const MasterSpawnPoint& spawnPoint,
                                            std::int64_t meegreeSectionId)
    : SceneParams(std::move(area), MasterSpawnPointExtensions::TransformPoint(spawnPoint),
                  meegreeSectionId) {}

bool MeetAndGreetScene::SceneParams::IsOver() const {
  const auto* section =
      MasterDataManager::Current().MeegreeSection->GetRecordById(MeegreeSectionId);
  return section && MasterMeegreeSectionExtensions::OpenTerm(*section).IsClose();
}

Task<> MeetAndGreetScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  _sceneParams = ParamsAs<SceneParams>(param);
  co_await MasterAreaControlSceneBase::InitializeAsync(param, token);
  co_await viewManager().ChangeViewAsync<MeetAndGreetMainView>({}, {}, token);
  co_await SetupVRAsync(true);
  co_await EnterSessionAsync(_sceneParams->SpawnPoint, token);
}

void MeetAndGreetScene::OnInitialized() {
  MasterAreaControlSceneBase::OnInitialized();
  DeviceAudioSettingUtility::CheckAndShowMuteNoticeAsync(LifeToken()).Forget();
}

Task<LiveServiceReply> MeetAndGreetScene::JoinSessionAsync(CancelToken token) {
  return GetLiveService()->JoinGreetingAsync(AreaRecord(), _sceneParams->MeegreeSectionId,
                                             ShutdownHandler, token);
}

}  // namespace Zorvan
