#pragma once

#include <memory>
#include <vector>

#include "app/audio/MusicPause.h"
#include "app/core/input/PlayerHold.h"
#include "app/core/scene/EndsWhenLeft.h"
#include "app/world/areas/AreaArrivalParams.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

class LookAtObjectCameraController;
class RiddleDisplayController;
class RiddleRoomMainView;
class VideoClip;
struct MasterRiddleRoomEvent;
enum class RiddleRoomResponseCode : std::int32_t;
struct RiddleRoomDetail;

// A room with a riddle, which the player has for themselves. The host opens it with a film, and
// another one shows when it is solved; in between one walks about, looks at things from close by,
// and asks. The city says when it is solved.
class RiddleRoomScene : public MasterAreaControlSceneBase, public EndsWhenLeft {
 public:
  struct SceneParams : AreaArrivalParams {
    SceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint,
                const MasterRiddleRoomEvent* event, bool isCleared)
        : AreaArrivalParams(std::move(area), spawnPoint),
          RiddleRoomEvent(event),
          IsCleared(isCleared) {}

    const MasterRiddleRoomEvent* const RiddleRoomEvent;
    // Before.
    const bool IsCleared;
  };

  // Why the player may not enter.
  static std::string GetCanNotEnterErrorMessage(RiddleRoomResponseCode code);
  static std::string GetCanNotEnterErrorMessage(const Box<RiddleRoomDetail>& riddleRoom);

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  void OnInitialized() override;
  void OnFormatted() override;
  // Solved by now, or without questions left.
  bool IsOver() const override;

 protected:
  void OnEachFrame() override;
  GlobalUISetting CreateGlobalUISetting() override {
    return {.EnableOnScreenControl = true,
            .Control = ControlType::Motion | ControlType::Camera | ControlType::HUD |
                       ControlType::FPPCamera};
  }

 private:
  Task<std::int32_t> EnterAsync(CancelToken token);
  void SetUpRoom();
  // None for a film that is missing.
  Task<std::shared_ptr<VideoClip>> LoadVideoAsync(std::string key, CancelToken token);

  Task<> PlayTutorialVideAsync(CancelToken token);
  Task<> PlayGameSuccessVideoAsync(CancelToken token);
  Task<> PlayVideoAsync(std::shared_ptr<VideoClip> clip, CancelToken token);
  // Of the film that begins now.
  CancelToken BeginVideo();
  void OnSkipVideo();
  void ShowTutorialTips(bool forcedOpen);

  void OnColliderEnter(SceneObject* lookAtObject);
  void OnPOVCamaraEnable(SceneObject* lookAtObject, float transitionDuration);
  void OnPOVCamaraDisable();
  void ChangeCamera(SceneObject* lookAt);
  void RefreshCamera();
  void OnScreenRotated();

  Ref<LookAtObjectCameraController> _lookAtObjectCameraCtrl;
  Ref<RiddleRoomMainView> _mainView;
  std::vector<Ref<RiddleDisplayController>> _displayControllers;
  std::shared_ptr<VideoClip> _tutorialVideo;
  // Until that is over.
  std::unique_ptr<MusicPause> _quiet;
  const MasterRiddleRoomEvent* _riddleRoomEvent = nullptr;
  // When the player came.
  DateTime _lastClearedAt;
  CancelSource _playLookAtVideoCts;
  // While one looks at a thing, or at a film.
  PlayerHold _hold;
  // Width by height. A close-up must fit any window.
  float _screenShape = 0;
};

}  // namespace Zorvan
