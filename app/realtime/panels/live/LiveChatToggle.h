#pragma once

#include "app/realtime/panels/UnreadLines.h"
#include "app/ui/global/RoundControl.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// Unfolds the comments, and counts those that come while they are folded. It shows only where the
// session has a text chat.
class LiveChatToggle : public RoundControl {
 public:
  ObservableValue<bool> IsOn;

  void CountUnread(ChatSessionManager& chat);
  void Activate(SceneMainBase* sceneBase) override { SetDisplayed(sceneBase, true); }
  void Deactivate() override { SetDisplayed(nullptr, false); }
  // Each of the three folds the comments.
  void SetDisplayed(SceneMainBase* sceneBase, bool isDisplayed) override;
  Task<> OnClickInternal() override;

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  UnreadLines _unread;
};

}  // namespace Zorvan
