#pragma once

#include "app/core/Constants.h"
#include "app/world/areas/AreaControlSceneBase.h"
#include "app/world/areas/AreaSceneParams.h"

namespace Zorvan {

// Base of the scenes whose area is a row of the master data: tips, the reports of a visit, and the
// way out when the area closes. A scene goes on from its InitializeAsync:
//   const auto params = ParamsAs<SceneParams>(param);
//   co_await MasterAreaControlSceneBase::InitializeAsync(params, token);
//   co_await EnterSessionAsync(params->SpawnPoint, token);
class MasterAreaControlSceneBase : public AreaControlSceneBase {
 public:
  const MasterArea& AreaRecord() const { return *_areaRecord; }
  std::int32_t AreaId() const { return _areaRecord ? _areaRecord->Id : 0; }

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  void OnInitialized() override;
  void OnFormatted() override;

 protected:
  // Before InitializeAsync: it shows once, ahead of the area's tips.
  void SetTutorialType(Constants::TutorialType type) { _checkTutorialType = type; }
  void InitializeNetworkAvatar(LiveCharacter& liveCharacter,
                               NetworkAvatarController& avatarController,
                               CharacterCameraOptions cameraOptions) override;

 private:
  Task<> ShowTutorialAsync();
  Task<> ShowAreaTipsAsync();
  Task<> ReportConnectionsAsync();
  Task<> WatchClosingAsync();
  void LeaveClosedArea();

  Box<MasterArea> _areaRecord;
  Constants::TutorialType _checkTutorialType = Constants::TutorialType::None;
  // Of a visit with a session.
  std::optional<DateTime> _eventInUtcTime;
  bool _hasNpcData = false;
};

}  // namespace Zorvan
