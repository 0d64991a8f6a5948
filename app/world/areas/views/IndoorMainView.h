#pragma once

#include "app/ui/views/SceneViewBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class LiverCustomRoomDetail;

// The main view of indoor scenes. In a performer's own room it has a button that leads out.
class IndoorMainView : public SceneViewBase {
 public:
  using ExitAction = std::function<Task<>()>;
  using RoomDetail = std::shared_ptr<const LiverCustomRoomDetail>;

  // The user is asked before the action runs; the button rests until the question is answered.
  void SetExitButtonEnable(ExitAction onExit);
  // As the button does, for whoever walks to the room's door.
  void AskToLeave();
  // The room's next layout, once the user has been told of it.
  static Task<RoomDetail> WaitForCustomRoomUpdateAsync(RoomDetail detail, CancelToken token);

  Task<> OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) override;
  void Format() override;

 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  Task<> OpenExitConfirmAsync();

  ELEMENT(Button, _exitButton);
  ELEMENT(Text, _exitText);
  ExitAction _onExit;
};

}  // namespace Zorvan
