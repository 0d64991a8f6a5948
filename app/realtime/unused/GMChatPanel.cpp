/*
 * Sends typed commands through the chat of the live session and empties the field afterwards.
 */
#include "app/realtime/unused/GMChatPanel.h"

#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

void GMChatPanel::OnCreate() {
  _slidePanel->Speed = 4;
  _historyText->SetText("");
  _commandInput->SetText("");
  _commandInput->SetPlaceholderText("NOTICE:0:…");
  _sendButton->OnClick.AddListener([this] { Send(); });
  _closeButton->OnClick.AddListener([this] { _slidePanel->Close(); });
}

void GMChatPanel::Send() {
  const CharacterData& character = SignedIn::Character();
  const bool mayModerate = character.IsGM() || character.IsAreaModerator();
  // The rights are read at each press, so a change counts without reopening the panel. A text that
  // is refused stays in the field.
  if (!mayModerate || _commandInput->GetText().empty()) return;
  LiveSessionManager::Instance()->Chat().SendCommand(_commandInput->GetText(), false);
  _commandInput->SetText("");
}

}  // namespace Zorvan
