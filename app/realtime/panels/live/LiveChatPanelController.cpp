#include "app/realtime/panels/live/LiveChatPanelController.h"

#include "app/api/facade/NetworkClientContent.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/panels/ChatLines.h"
#include "app/realtime/panels/NewestLine.h"
#include "app/realtime/panels/live/LiveChatPanelLayout.h"
#include "app/realtime/panels/live/LiveChatToggle.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/text/LocalizedText.h"
#include "app/ui/gestures/WorldKey.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

ChatSessionManager& LiveChat() {
  return LiveSessionManager::Instance()->Chat();
}

}  // namespace

void LiveChatPanelController::AddTo(GlobalUIManager& ui, ChatSessionManager& chat) {
  ui.AddControl<LiveChatToggle>(ControlType::Chat, ControlPlace::Left)->CountUnread(chat);
  auto* panel = ui.AddControl<LiveChatPanelController>(ControlType::Chat, ControlPlace::Free);
  chat.OnChatUpdateStream().Subscribe(
      panel, [panel](const ChatSessionManager::Line& line) { panel->OnReceived(line.Payload); });
  chat.OnLinesForgotten().Subscribe(panel, [panel] { panel->Forget(); });
}

void LiveChatPanelController::OnCreate() {
  // Turned, the left buttons reach down into the list.
  GlobalUIManager::Current().orientation.Subscribe(
      this, [this] { _chatList->Padding.Left = GlobalUIManager::IsScreenLandscape() ? 390 : 30; });
  _newest = _chatList->Owner()->Add<NewestLine>();
  _chatInput->CharacterLimit = ChatPayload::LongestMessage;
  LocalizedText::Show(_chatInput->Placeholder(), Texts::ChatInputText);
  // One line follows another; the enter key on an empty one gives the keys back for walking.
  _chatInput->OnEndEdit.AddListener([this](const std::string& text, EndEditReason reason) {
    if (reason != EndEditReason::KeyboardDone || text.empty()) return;
    _chatInput->SetText("");
    _chatInput->Activate();
    _lastLine = CheckAndSendAsync(text, _lastLine, _visit.Token());
  });
  Owner()->Add<LiveChatPanelLayout>(RectTransform::Of(_chatList->Owner()),
                                    RectTransform::Of(_chatInput->Owner()));
  GlobalUIManager::Current().GetGlobalControl<LiveChatToggle>()->IsOn.Subscribe(
      this, [this](bool isOn) { OnToggle(isOn); });
}

void LiveChatPanelController::Activate(SceneMainBase*) {
  SetActive(LiveChat().ChatAllowed.Value());
}

void LiveChatPanelController::OnEachFrame() {
  if (WorldKeyPresses(Key::Enter, *_chatInput)) _chatInput->Activate();
  // What lies over the comments has the back key first.
  if (WorldKeyPresses(Key::Escape, *_chatInput)) {
    GlobalUIManager::Current().GetGlobalControl<LiveChatToggle>()->IsOn.Set(false);
  }
}

void LiveChatPanelController::OnToggle(bool isOn) {
  _chatRoot->SetActive(isOn);
  if (!isOn) return;
  ShowRows();
  _newest->ComeToView();
  // Else the first letters would walk.
  _chatInput->Activate();
}

// Each line waits for the one before it, so that they arrive as they were written.
Task<> LiveChatPanelController::CheckAndSendAsync(std::string text, Task<> lineBefore,
                                                  CancelToken token) {
  co_await WaitUntil([lineBefore] { return !lineBefore.IsPending(); }, token);
  bool isBanned = false;
  try {
    isBanned = co_await NetworkClientContent::Current().RequestCheckNgWord(text, token);
  } catch (const Canceled&) {
    // The user has been told why, and can try again.
    if (!token.IsCanceled() && _chatInput->GetText().empty()) _chatInput->SetText(text);
    throw;
  }
  token.ThrowIfCanceled();
  isBanned ? ChatLines::TellOfBannedWord() : ChatLines::Send(text);
}

void LiveChatPanelController::OnReceived(const ChatPayload& payload) {
  if (payload.InvalidChat) return;
  SenderInfo& sender = _senders[payload.SenderId];
  sender.SenderName->Set(payload.Sender);
  sender.SenderIcon->Set(PictureSource::Url(payload.IconPath));
  _rows.push_back({payload.SenderId, sender.SenderName, sender.SenderIcon, payload.Message});
  if (!_chatRoot->IsActive()) return;
  ShowRows();
  _newest->ComeToView();
}

void LiveChatPanelController::ShowRows() {
  _chatList->Change([this](auto& shown) {
    shown.insert(shown.end(), _rows.begin() + std::ssize(shown), _rows.end());
  });
}

// Also the senders and what was only begun: the next place has others.
void LiveChatPanelController::Forget() {
  Restart(_visit);
  _chatInput->SetText("");
  _rows.clear();
  _senders.clear();
  _chatList->Refill({});
}

}  // namespace Zorvan
