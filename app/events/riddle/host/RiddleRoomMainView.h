#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "app/events/riddle/host/AIFlashAnswerVoices.h"
#include "app/events/riddle/host/AiHostRecordController.h"
#include "app/events/riddle/host/RiddleRoomChatPanel.h"
#include "app/events/riddle/room/RiddleRoomMainViewLayout.h"
#include "app/masterdata/tables/RiddleRoomTables.h"
#include "app/ui/views/SceneViewBase.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

class CameraControl;
class RiddleRoomFailedResult;
class RiddleRoomSuccessResult;
class ScreenRotateButton;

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

  // Not behind photos, the help or a question.
  bool IsInFront() const;
  bool IsPOVMode() const { return _isPOVMode; }
  // The close-up shows a film.
  bool IsLookAtMonitor = false;

  void OnPOVActive(bool active);
  void SetActiveSkipButton(bool active);
  void SetActiveSpeakEffect(bool active, bool isVideoPlay);
  void PlaySuccessAnim();
  void OnGameFailed();
  void OnScreenRotated(bool isLandscape);
  void OnGroupUpdate();

  void BeginView() override;
  Task<> EndViewAsync(CancelToken token) override;
  void Format() override;

 protected:
  void OnCreate() override;
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  using FlashAnswers = std::shared_ptr<AIFlashAnswerCollection>;

  void AddButtons();
  // In the user's language; none when they are missing.
  Task<FlashAnswers> LoadLinesAsync(std::string key, CancelToken token);
  void ShowButtons();
  void FollowBackKey();
  void OnBackKey();
  void OnExitPOVButton();
  void OnTapSkipButton();
  Task<> OnTapGiveUpButton();

  void OnReceivedQuestion(const std::string& question);
  void OnSendQuestError(const std::string& errorMessage, bool isSilent);
  void OnReceivedAnswer(const RiddleRoomAskResponse& response);
  Task<> SayFlashAnswerAsync(std::string voiceAsset, CancelToken token);
  // Also one whose voice is still on its way: an answer, an error or a new question has come.
  void EndFlashAnswer();
  // Something was said that the user may not have heard.
  void MarkUnread(bool isUnread);
  Task<> WaitForPresentResultAsync(bool success, CancelToken token);

  MasterRiddleRoomEvent _riddleRoomEvent;
  bool _landscapeViewAllowed = false;
  bool _isPOVMode = false;
  // The riddle is solved, or there are no questions left.
  bool _isOver = false;
  Subject<Unit> _onClickHelpButton;

  std::vector<AiHostChatData> _chatLogs;
  FlashAnswers _flashAnswerCollection;
  AIFlashAnswerVoices _flashAnswerVoices;
  CancelSource _flashAnswerCts;
  // Ends when the room is left.
  CancelSource _stay;

  Ref<CameraControl> _chatMenuButton, _helpButton, _giveUpButton;
  Ref<ScreenRotateButton> _rotateButton;
  Ref<RiddleRoomSuccessResult> _successResult;
  Ref<RiddleRoomFailedResult> _failedResult;

  ELEMENT(RiddleRoomMainViewLayout, _riddleLayout);
  ELEMENT(SceneObject, _buttonGridLayoutGroup);
  ELEMENT(Button, _exitPOVButton);
  ELEMENT(Text, _exitText);
  ELEMENT(Button, _tutorialSkipButton);
  ELEMENT(Text, _skipText);
  ELEMENT(RiddleRoomChatPanel, _chatPanel);
  ELEMENT(AiHostRecordController, _recordController);
};

}  // namespace Zorvan
