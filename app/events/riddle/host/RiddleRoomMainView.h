#pragma once

#include <functional>

#include "app/masterdata/tables/RiddleRoomTables.h"
#include "app/ui/views/SceneViewBase.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

// The screen of a riddle room: one asks the host, and looks at things from close by.
class RiddleRoomMainView : public SceneViewBase {
 public:
  struct Params {
    MasterRiddleRoomEvent RiddleRoomEvent;
    std::int32_t Remaining = 0;
    bool LandscapeViewAllowed = false;
    bool IsCleared = false;
  };

  // One handler each, the scene's.
  std::function<void()> OnExitPOV;
  std::function<void()> OnSkipVideo;
  std::function<void()> OnGameSuccess;
  Stream<Unit>& OnClickHelpButton() { return _onClickHelpButton; }

  bool IsPOVMode() const { return _isPOVMode; }
  // The close-up shows a film.
  bool IsLookAtMonitor = false;

  void OnPOVActive(bool active);
  void SetActiveSkipButton(bool active);
  void SetActiveSpeakEffect(bool active, bool isVideoPlay);
  void PlaySuccessAnim();
  void OnScreenRotated(bool isLandscape);
  void OnGroupUpdate();

 protected:
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  bool _isPOVMode = false;
  Subject<Unit> _onClickHelpButton;
};

}  // namespace Zorvan
