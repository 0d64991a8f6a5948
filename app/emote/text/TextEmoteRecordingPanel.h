#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/audio/recording/VoiceTake.h"
#include "engine/assets/Element.h"
#include "engine/core/Cancel.h"
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class TextEmotePanel;
struct Text2EmoteListResponse;

// Takes a new phrase from the user, spoken after a countdown or typed, and sees it saved.
class TextEmoteRecordingPanel : public Component {
 public:
  std::function<void()> onClickBack;
  std::function<void(const Text2EmoteListResponse&)> onFinishRecording;
  // The phrase that waits for a place in a full list.
  std::string toSaveText;

  void SetPanel(TextEmotePanel* panel);
  // Shows the page with the start button.
  void Setup();
  Task<> StartRecordingAsync();
  Task<> AddTextEmoteByTextInputAsync(std::string defaultText = {});
  void OnHidden();

 protected:
  void OnCreate() override;
  void OnDestroyed() override { OnHidden(); }

 private:
  void ShowSign(SceneObject* sign);
  Task<std::shared_ptr<AudioClip>> StartRecordAsync(CancelToken token);
  // These three are true when the user wants to try again.
  Task<bool> TranscribeAndSaveAsync(std::shared_ptr<AudioClip> said, CancelToken token);
  Task<bool> TextEmoteSaveOrOverwriteAsync(std::string textEmoteText);
  Task<bool> TextEmoteSaveFlowAsync(std::string textEmoteText);

  Ref<TextEmotePanel> _textEmotePanel;
  VoiceTake _take;
  CancelSource _cts;

  ELEMENT(SceneObject, _startContainer);
  ELEMENT(Button, _recordBackButton);
  ELEMENT(Button, _startButton);
  ELEMENT(Text, _recordGuideText);
  ELEMENT(SceneObject, _recordingContainer);
  ELEMENT(Text, _countdownText);
  ELEMENT(SceneObject, _pleaseSpeakObj);
  ELEMENT(Text, _pleaseSpeakText);
  ELEMENT(Image, _recordingGauge);
  ELEMENT(SceneObject, _inTranscribeObj);
  ELEMENT(Text, _inTranscribeText);
};

}  // namespace Zorvan
