#pragma once

#include <string>
#include <vector>

#include "app/events/expo/presentation/VirtualCpsMessageLog.h"
#include "app/ui/MainServices.h"
#include "engine/assets/Element.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterCps;

// A line of the presentation, by the keys of its texts, picture and voice.
struct CpsMessage {
  std::string AvatarAssetPath;
  std::string AvatarKey;
  std::string MessageKey;
  std::string VoiceKey;
  // None where the speaker is only heard.
  Ref<SceneObject> Speaker;
  bool WaitForInteract = true;
};

// The speaker and what they say, letter by letter and aloud. A tap shows the rest of the line and
// silences the voice, the next one goes on.
class VirtualCpsMessageController : public Component, private MainServices {
 public:
  // Has the speakers' pictures ready.
  Task<> InitializeAsync(const MasterCps& masterCps, CancelToken token);
  Task<> DisplayMessageAsync(CpsMessage message, CancelToken token);
  Task<> HideMessageAsync(CancelToken token);

  // All lines so far, which only become more.
  ObservableValue<std::vector<VirtualCpsMessageLog>>& MessageLogs() { return _messageLogs; }
  // Whether the window is up.
  ObservableValue<bool>& IsAppeared() { return _isAppeared; }

 protected:
  void OnCreate() override;
  void OnEachFrame() override;
  void OnDestroyed() override;

 private:
  Task<> AppearAsync(CancelToken token);
  void AddMessageLog(PictureSource avatarSprite, const std::string& avatarName,
                     const std::string& message);

  ObservableValue<std::vector<VirtualCpsMessageLog>> _messageLogs;
  ObservableValue<bool> _isAppeared{false};

  ELEMENT(SceneObject, _iconGroupRoot);
  ELEMENT(Image, _avatarImage);
  ELEMENT(Text, _avatarNameText);
  ELEMENT(SceneObject, _messageGroupRoot);
  ELEMENT(Text, _messageText);
  ELEMENT(Image, _arrowImage);
  ELEMENT(Button, _nextButton);
};

}  // namespace Zorvan
