#pragma once

#include <functional>

#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class Animator;

// On the first visit a navigator tells, in three windows, what the editor is for.
class AvatarCreateTutorialController : public Component {
 public:
  // Ends when the user has read it all and the avatar has been loaded, or has failed to.
  Task<> StartTutorialAvatar(std::function<Task<>()> avatarLoadTask);
  bool IsRun() const { return _parentObj->IsActiveSelf(); }

  void NextProc() { _isNext = true; }
  // Each state plays once.
  void EmotePlay(const char* emote, int state);
  // Moves the navigator's lips for a time, until the user goes on.
  Task<> PlayBlendShape(int num, float time);

 protected:
  void OnCreate() override;

 private:
  Task<> CreateNavigatorAsync();
  Task<> ShowWindowAsync(int index, const char* emote);
  void SetMouth(float weight);

  ELEMENT(SceneObject, _parentObj);
  ELEMENT(CanvasGroup, _bgCanvas);
  ELEMENT_LIST(CanvasGroup, _window, 3);
  ELEMENT_LIST(Text, _ibuText, 3);
  ELEMENT(Text, _avatarCreateTutorialText1);
  ELEMENT(Text, _avatarCreateTutorialText2);
  ELEMENT(Text, _avatarCreateTutorialText3);
  ELEMENT(Text, _avatarCreateTutorialText4);
  ELEMENT(Button, _nextTapButton);
  ELEMENT(Button, _okButton);
  ELEMENT(SceneObject, _loadingShield);

  Ref<Animator> _tutorialCharacterAnimator;
  int _tutorialState = 0;
  bool _isNext = false;
};

}  // namespace Zorvan
