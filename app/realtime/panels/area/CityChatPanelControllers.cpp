/*
 * Runs the three bands of the area chat: a header with the area's name, the day and the number of
 * subscribers, a list of lines, and a field to type in. The footer sends nothing itself; it raises
 * events with the typed text and leaves the rest to whoever listens. The body's Initialized must
 * come before AddAreaChat and ShowNewest, which use the _newest it makes.
 */
#include "app/realtime/panels/area/CityChatPanelControllers.h"

#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/Midnight.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/panels/ChatLines.h"
#include "app/realtime/panels/NewestLine.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/text/LocalizedText.h"
#include "app/ui/gestures/WorldKey.h"
#include "app/user/UserSettings.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void CityChatPanelHeaderController::Initialized() {
  LiveSessionManager::Instance()->Chat().CurrentChannelSubscriberCountObservable().Subscribe(
      this, [this](int count) { _countText->SetText(std::to_string(count)); });
  // Reads the present area and clock whatever woke it, so a change of language, area or day can
  // share it, and both texts are renewed together.
  const auto show = [this] {
    SetArea(PlayerDataManager::Current().CurrentAreaId());
    _dayText->SetText(Texts::ChatDayText({App::Current().Time().WallClock()}));
  };
  UserSettings::Current().UserLanguageSetting.Subscribe(this, show);
  PlayerDataManager::Current().CurrentAreaObservable().SubscribeChanges(this, show);
  Midnight::OnDevice().Subscribe(this, show);
}

void CityChatPanelHeaderController::SetArea(std::int32_t areaId) {
  const MasterArea* area = MasterDataManager::Current().Area->GetRecordById(areaId);
  // An id without a record leaves the title empty, since area is null then.
  _titleText->SetText(area ? MasterAreaExtensions::LocalizedName(*area).Str() : "");
}

void CityChatPanelBodyController::Initialized() {
  _chatList->Spacing = 20;
  _chatList->Padding = {24, 12};
  _chatList->Refill({});
  LocalizedText::Show(_emptyText, Texts::ChatEmptyText);
  _newest = _chatList->Owner()->Add<NewestLine>();
}

void CityChatPanelBodyController::AddAreaChat(CityChatScrollData row) {
  _emptyText->SetActive(false);
  _chatList->Change([&](auto& rows) { rows.push_back(std::move(row)); });
  _newest->ComeToView();
}

void CityChatPanelBodyController::ShowNewest() {
  _newest->ComeToView();
}

void CityChatPanelFooterController::Initialized() {
  _chatInput->CharacterLimit = ChatPayload::LongestMessage;
  _chatInput->OnBeginEdit.AddListener([this](BeginEditReason) {
    _isTyping = true;
    OnBeginTyping.Invoke();
  });
  // OnEndTyping goes out first, while the field still holds the text; Shut would empty it.
  _chatInput->OnEndEdit.AddListener([this](const std::string& text, EndEditReason reason) {
    OnEndTyping.Invoke(text, reason);
    StopTypingAsync().Forget();
    // Whoever only looks elsewhere finds the draft again.
    if (reason == EndEditReason::KeyboardDone) Shut();
  });
  _sendButton->OnClick.AddListener([this] { Shut(); });
}

void CityChatPanelFooterController::OnEachFrame() {
  if (WorldKeyPresses(Key::Enter, *_chatInput)) BeginTyping();
}

// One line follows another; the enter key on an empty one gives the keys back for walking.
void CityChatPanelFooterController::Shut() {
  const std::string text = _chatInput->GetText();
  if (text.empty()) return;
  _chatInput->SetText("");
  OnShut.Invoke(text);
  BeginTyping();
}

Task<> CityChatPanelFooterController::StopTypingAsync() {
  co_await Delay(0.2, LifeToken());
  _isTyping = _chatInput->IsEditing();
}

void CityChatPanelFooterController::OnMentionAutoInput(const CityChatScrollData& row) {
  // The mention goes before the draft: with the sender Ann and the draft hello, the field reads
  // the mark, then Ann hello.
  _chatInput->SetText(ChatLines::MentionMark + row.Sender + " " + _chatInput->GetText());
  BeginTyping();
}

void CityChatPanelFooterController::EnableChat() {
  _chatInput->SetInteractable(true);
  LocalizedText::Show(_chatInput->Placeholder(), Texts::ChatInputText);
}

void CityChatPanelFooterController::BeginTyping() {
  _chatInput->Activate();
}

void CityChatPanelFooterController::DisableChat() {
  _chatInput->SetInteractable(false);
  LocalizedText::Show(_chatInput->Placeholder(), Texts::ChatNotConnectedText);
}

}  // namespace Zorvan
