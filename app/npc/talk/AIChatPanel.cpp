#include "app/npc/talk/AIChatPanel.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/npc/NpcConversationRecords.h"
#include "app/masterdata/controllers/MasterConversationNpcSystemSerifController.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

using enum EnumConversationNpcSystemSerifType;

constexpr double GreetingDelay = 0.2, ScrollDelay = 0.2;
// A farewell that took no longer was not heard; it is given the time to be read.
constexpr double ShortestFarewell = 0.5, ReadingSeconds = 2;

}  // namespace

void AIChatPanel::OnCreate() {
  SlidingPanel::OnCreate();
  _layout = Owner()->Add<AIChatPanelLayout>();
  _layout->Init(_sizeToggle, _lineObj, GetInChildren<UISlideAnimation>(true)->Owner());
  _layout->OnLayoutUpdate().Subscribe(this, [this] {
    _chatScrollCts.Cancel();
    _chatScroll->Refresh(_chatScroll->Rows());
  });
  _conversationController->onReceivedQuestion = [this](const auto& question) {
    OnReceivedQuestion(question);
  };
  _conversationController->onReceivedAnswer = [this](const auto& question, const auto& response) {
    OnReceivedAnswer(question, response);
  };
  _conversationController->onError = [this](const auto& message, bool closePanel) {
    OnSendQuestError(message, closePanel);
  };
}

Task<> AIChatPanel::SetupAsync(MasterConversationNpc conversationNpc, CancelToken token) {
  _conversationNpc = conversationNpc;
  std::optional<std::int32_t> remaining;
  if (conversationNpc.LimitPlayNum >= 1) {
    const auto response = co_await networkClient().NpcConversationGetRemainAsync(
        {conversationNpc.Id}, RequestLevel::Block, token);
    if (response.Result.empty()) throw Canceled();
    remaining = response.Result[0].Remain;
  }
  _conversationController->Setup(remaining, conversationNpc);
}

Task<> AIChatPanel::ShowInternalAsync(CancelToken token) {
  _isOpen = true;
  std::exchange(_panelOpenCts, CancelSource::Linked({LifeToken()})).Cancel();
  _layout->Show();
  co_await SlideInAsync(token);
  AddNpcSystemSerifAsync(GREETING, false, _panelOpenCts.Token(), GreetingDelay).Forget();
}

Task<> AIChatPanel::HideInternalAsync(CancelToken token) {
  _isOpen = false;
  _panelOpenCts.Cancel();
  _chatScrollCts.Cancel();
  _conversationController->StopAll();
  _layout->Reset();
  co_await SlideOutAsync(token);
  _chatScroll->Refill({});
}

Task<> AIChatPanel::AddNpcSystemSerifAsync(EnumConversationNpcSystemSerifType serifType,
                                           bool isTemporary, CancelToken token, double delay) {
  if (delay > 0) co_await Delay(delay, token);
  token.ThrowIfCanceled();
  const auto* line = MasterConversationNpcExtensions::GetRandomMasterConversationNpcSystemSerif(
      _conversationNpc, serifType);
  if (!line) co_return;
  Add({.Chat = {ChatRole::Assistant,
                MasterConversationNpcSystemSerifExtensions::LocalizedSerif(*line)},
       .IsTemporaryChat = isTemporary});
  co_await _conversationController->SpeakRandomSerifAsync(*line, token);
}

void AIChatPanel::OnReceivedQuestion(const std::string& question) {
  // An error may have closed the panel just now.
  if (!_isOpen) return;
  RemoveTemporaryChat();
  if (question.empty()) {
    AddNpcSystemSerifAsync(POKE, true, _panelOpenCts.Token()).Forget();
    return;
  }
  HideLastTalkLabel();
  Add({.Chat = {ChatRole::User, question}, .IsTemporaryChat = true, .IsLastTalk = true});
  AddNpcSystemSerifAsync(AGREEMENT, true, _panelOpenCts.Token()).Forget();
  Add({.Chat = {ChatRole::Assistant, "....."}, .IsTemporaryChat = true, .IsPlayTextAnim = true});
}

void AIChatPanel::OnReceivedAnswer(const std::string& question,
                                   const NpcConversationAskResponse& response) {
  RemoveTemporaryChat();
  HideLastTalkLabel();
  Add({.Chat = {ChatRole::User, question}, .IsLastTalk = true});
  Add({.Chat = {ChatRole::Assistant, response.AnswerText}});
  if (!CanPlay()) FinishConversationAsync(_panelOpenCts.Token()).Forget();
}

void AIChatPanel::OnSendQuestError(const std::string& errorMessage, bool closePanel) {
  RemoveTemporaryChat();
  if (!errorMessage.empty()) OkCancelDialog::Open({.Message = errorMessage});
  if (closePanel) HideAsync().Forget();
}

Task<> AIChatPanel::FinishConversationAsync(CancelToken token) {
  const auto hasSpoken = [this] { return !_conversationController->IsSpeaking(); };
  co_await WaitUntil(hasSpoken, token);
  const double began = App::Current().Time().RealTime();
  co_await AddNpcSystemSerifAsync(FAREWELL_GREETING, false, token);
  if (App::Current().Time().RealTime() - began < ShortestFarewell) {
    co_await Delay(ReadingSeconds, token);
  }
  co_await WaitUntil(hasSpoken, token);
  // Closing ends whatever goes on while the panel is open, this too.
  HideAsync().Forget();
}

// --- The rows.

void AIChatPanel::Add(AIChatScrollData row) {
  if (row.Chat.Role == ChatRole::Assistant) {
    row.Icon = PictureSource::Asset(_conversationNpc.ThumbnailAssetId);
  }
  _chatScroll->Change([&](auto& rows) { rows.push_back(std::move(row)); });
  std::exchange(_chatScrollCts, CancelSource()).Cancel();
  ScrollToEndAsync(_chatScrollCts.Token()).Forget();
}

void AIChatPanel::RemoveTemporaryChat() {
  _chatScroll->Change([](auto& rows) { std::erase_if(rows, &AIChatScrollData::IsTemporaryChat); });
}

void AIChatPanel::HideLastTalkLabel() {
  _chatScroll->Change([](auto& rows) {
    for (AIChatScrollData& row : rows) row.IsLastTalk = false;
  });
}

// The new row knows its size by then.
Task<> AIChatPanel::ScrollToEndAsync(CancelToken token) {
  co_await Delay(ScrollDelay, token);
  _chatScroll->ScrollTo(static_cast<int>(_chatScroll->Rows().size()) - 1);
}

}  // namespace Zorvan
