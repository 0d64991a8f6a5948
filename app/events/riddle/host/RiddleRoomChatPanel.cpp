/*
 * Shows the talk as rows in a sheet that slides in and out. SetOpen only notes what is wanted, and
 * a single running FollowAsync moves the panel until its active state agrees. A question first
 * appears in temporary rows, which the owner removes before UpdateChat adds the lasting ones.
 */
#include "app/events/riddle/host/RiddleRoomChatPanel.h"

#include "app/core/MainSystem.h"
#include "app/events/riddle/host/RiddleRoomChatPanelSwipeController.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void RiddleRoomChatPanel::OnCreate() {
  SlidingPanel::OnCreate();
  SceneObject* sheet = GetInChildren<UISlideAnimation>(true)->Owner();
  _layout = Owner()->Add<RiddleRoomChatPanelLayout>();
  _layout->Init(_chatToggle, _lineObj, sheet);
  _layout->OnLayoutUpdate().Subscribe(this, [this] {
    _chatScroll->CancelScroll();
    _chatScroll->Refresh(_chatScroll->Rows());
  });
  _dragHandle->Add<RiddleRoomChatPanelSwipeController>()->Init(*this, RectTransform::Of(sheet));
  _chatScroll->Icon = PictureSource::Asset(_aiHostSprite);
  _touchArea->OnClick.AddListener([this] { SetOpen(false); });
}

// --- Opening and closing.

void RiddleRoomChatPanel::SetOpen(bool isOpen) {
  _isOpen = isOpen;
  if (!_isMoving) FollowAsync().Forget();
}

Task<> RiddleRoomChatPanel::FollowAsync() {
  _isMoving = true;
  const AtEnd stands([this] { _isMoving = false; });
  // A SetOpen(false) during the slide in starts no second loop: when ShowAsync ends, the panel is
  // active while _isOpen is false, so the next round hides it.
  while (!IsDestroyed() && _isOpen != Owner()->IsActiveSelf()) {
    co_await (_isOpen ? ShowAsync(LifeToken()) : HideAsync(LifeToken()));
    // Somebody else may be closing it, and neither of the two waits for that.
    co_await NextFrame(LifeToken());
  }
}

Task<> RiddleRoomChatPanel::ShowInternalAsync(CancelToken token) {
  // Keeps the wish in step when somebody shows the panel without SetOpen; a stale false would let
  // a running FollowAsync hide it again.
  _isOpen = true;
  _layout->Show();
  co_await SlideInAsync(token);
}

Task<> RiddleRoomChatPanel::HideInternalAsync(CancelToken token) {
  _isOpen = false;
  _chatScroll->CancelScroll();
  co_await SlideOutAsync(token);
}

// --- The lines.

void RiddleRoomChatPanel::AddTemporaryChat(const std::string& question,
                                           const AIFlashAnswerData& randomAnswer) {
  HideLastTalkLabel();
  _chatScroll->Add(
      {.Chat = {ChatRole::User, question}, .IsTemporaryChat = true, .IsLastTalk = true});
  if (!randomAnswer.Message.empty()) AddOnlyAITemporaryChat(randomAnswer.Message);
  _chatScroll->Add(
      {.Chat = {ChatRole::Assistant, "....."}, .IsTemporaryChat = true, .IsPlayTextAnim = true});
}

void RiddleRoomChatPanel::AddOnlyAITemporaryChat(const std::string& message) {
  _chatScroll->Add({.Chat = {ChatRole::Assistant, message}, .IsTemporaryChat = true});
}

void RiddleRoomChatPanel::UpdateChat(const std::vector<AiHostChatData>& receivedChatLogs) {
  HideLastTalkLabel();
  // _shownLogs counts the rows made so far, so with 4 shown and 6 received only entries 4 and 5
  // are added. The list passed in must therefore only grow at its end.
  for (; _shownLogs < receivedChatLogs.size(); ++_shownLogs) {
    const AiHostChatData& chat = receivedChatLogs[_shownLogs];
    _chatScroll->Add({.Chat = chat, .IsLastTalk = chat.Role == ChatRole::User});
  }
}

}  // namespace Zorvan
