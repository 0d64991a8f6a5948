/*
 * Folds and unfolds the live comments through IsOn and keeps the badge of unread lines.
 * CountUnread ties the badge to a chat session, and each change of IsOn clears it.
 */
#include "app/realtime/panels/live/LiveChatToggle.h"

#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/gestures/WorldKey.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void LiveChatToggle::OnCreate() {
  RoundControl::OnCreate();
  SetLook("chat", Texts::ChatText);
  IsOn.Subscribe(this, [this](bool isOn) { SetHighlighted(isOn); });
}

void LiveChatToggle::CountUnread(ChatSessionManager& chat) {
  _unread.Begin(chat, *_noticeBadge);
  IsOn.SubscribeChanges(this, [this] { _unread.Clear(); });
  chat.OnChatUpdateStream().Subscribe(this, [this](const ChatSessionManager::Line& line) {
    if (!IsOn.Value() && !line.Payload.InvalidChat) _unread.Add(line.UserId);
  });
  chat.OnLinesForgotten().Subscribe(this, [this] { _unread.Forget(); });
}

void LiveChatToggle::SetDisplayed(SceneMainBase*, bool isDisplayed) {
  // Folds on showing as well as on hiding, so the comments start closed either way.
  IsOn.Set(false);
  SetActive(isDisplayed && LiveSessionManager::Instance()->Chat().ChatAllowed.Value());
}

void LiveChatToggle::OnEachFrame() {
  // Enter only unfolds here; with the comments open it is left to their field.
  if (!IsOn.Value() && WorldKeyPresses(Key::Enter, *_button)) OnClickInternal().Forget();
}

Task<> LiveChatToggle::OnClickInternal() {
  PlaySe(Se::Ok);
  IsOn.Set(!IsOn.Value());
  co_return;
}

}  // namespace Zorvan
