#pragma once

#include <string>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The professor's face and the box with what he says, letter by letter.
class DoctorSpeech : public Component {
 public:
  // He himself.
  Ref<SceneObject> Speaker;

  void SetVisible(bool isVisible);
  // First his face, then the box for this line.
  Task<> AppearAsync(std::string key, std::string text, CancelToken token);
  // Nothing of it shows yet. It has the voice of the same key, if there is one.
  void SetLine(const std::string& key, const std::string& text);
  // A tap shows the rest at once. With a next message it waits for another one.
  Task<> DisplayMessageAsync(bool hasNextMessage, CancelToken token);
  Task<> WaitForNextAsync(CancelToken token);

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  std::string _voiceKey;

  ELEMENT(SceneObject, _avatarTransform);
  ELEMENT(Image, _faceImage);
  ELEMENT(Text, _nameText);
  ELEMENT(SceneObject, _messageRoot);
  ELEMENT(Text, _messageText);
  ELEMENT(Image, _arrowImage);
  ELEMENT(Button, _finishMessageButton);
};

}  // namespace Zorvan
