/*
 * Runs the chat with an NPC from greeting to farewell. The conversation controller reports
 * questions, answers and errors through callbacks, and the panel turns them into chat rows and
 * spoken lines. SetupAsync has to come before showing, as it supplies the NPC and the number of
 * questions left. What goes on while the panel is open hangs on _panelOpenCts, which is renewed on
 * showing and cancelled on hiding. When an answer leaves no question to ask, the farewell is said
 * and the panel hides itself.
 */
#include "app/npc/talk/AIChatPanel.h"

#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/npc/NpcConversationRecords.h"
#include "app/masterdata/Midnight.h"
#include "app/masterdata/controllers/MasterConversationNpcSystemSerifController.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

using enum EnumConversationNpcSystemSerifType;

constexpr double GreetingDelay = 0.2;
// A farewell that took no longer was not heard; it is given the time to be read.
constexpr double ShortestFarewell = 0.5, ReadingSeconds = 2;

}  // namespace

void AIChatPanel::OnCreate() {
  SlidingPanel::OnCreate();
  _layout = Owner()->Add<AIChatPanelLayout>();
  _layout->Init(_sizeToggle, _lineObj, GetInChildren<UISlideAnimation>(true)->Owner());
  _layout->OnLayoutUpdate().Subscribe(this, [this] {
    // A new layout changes the room for the rows, so a scroll under way is dropped and the same
    // rows are laid out again.
    _chatScroll->CancelScroll();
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
  Midnight::InCity().Subscribe(this, [this] {
    if (_isOpen) BeginNewDayAsync(_panelOpenCts.Token()).Forget();
  });
}

Task<> AIChatPanel::SetupAsync(MasterConversationNpc conversationNpc, CancelToken token) {
  _conversationNpc = conversationNpc;
  _chatScroll->Icon = PictureSource::Asset(conversationNpc.ThumbnailAssetId);
  const auto remaining = co_await CountQuestionsAsync(RequestLevel::Block, token);
  _conversationController->Setup(remaining, conversationNpc);
}

Task<std::optional<std::int32_t>> AIChatPanel::CountQuestionsAsync(RequestLevel level,
                                                                   CancelToken token) {
  // A limit below 1 means no limit, so the server isn't asked.
  if (_conversationNpc.LimitPlayNum < 1) co_return std::nullopt;
  const auto response = co_await NetworkClientNpc::Current().NpcConversationGetRemainAsync(
      {_conversationNpc.Id}, level, token);
  if (response.Result.empty()) throw Canceled();
  co_return response.Result[0].Remain;
}

Task<> AIChatPanel::BeginNewDayAsync(CancelToken token) {
  const auto remaining = co_await CountQuestionsAsync(RequestLevel::Silent, token);
  // The panel may have been closed while the answer was on its way.
  token.ThrowIfCanceled();
  if (remaining) _conversationController->SetRemaining(*remaining);
}

Task<> AIChatPanel::ShowInternalAsync(CancelToken token) {
  _isOpen = true;
  Restart(_panelOpenCts, {LifeToken()});
  _layout->Show();
  co_await SlideInAsync(token);
  // The greeting takes the panel's own token, since it goes on after showing is done and has to
  // stop when hiding begins.
  AddNpcSystemSerifAsync(GREETING, false, _panelOpenCts.Token(), GreetingDelay).Forget();
}

Task<> AIChatPanel::HideInternalAsync(CancelToken token) {
  // Cleared before anything is stopped, so that a question arriving during the slide is ignored
  // and midnight starts no new count.
  _isOpen = false;
  _panelOpenCts.Cancel();
  _chatScroll->CancelScroll();
  _conversationController->StopAll();
  _layout->Reset();
  co_await SlideOutAsync(token);
  // The rows go after the slide, or the user would see the chat empty itself while it is still in
  // view.
  _chatScroll->Refill({});
}

Task<> AIChatPanel::AddNpcSystemSerifAsync(EnumConversationNpcSystemSerifType serifType,
                                           bool isTemporary, CancelToken token, double delay) {
  if (delay > 0) co_await Delay(delay, token);
  // Without a delay nothing has looked at the token yet, and a line must not be added to a closed
  // panel.
  token.ThrowIfCanceled();
  const auto* line = MasterConversationNpcExtensions::GetRandomMasterConversationNpcSystemSerif(
      _conversationNpc, serifType);
  if (!line) co_return;
  _chatScroll->Add({.Chat = {ChatRole::Assistant,
                             MasterConversationNpcSystemSerifExtensions::LocalizedSerif(*line)},
                    .IsTemporaryChat = isTemporary});
  co_await _conversationController->SpeakRandomSerifAsync(*line, token);
}

void AIChatPanel::OnReceivedQuestion(const std::string& question) {
  // An error may have closed the panel just now.
  if (!_isOpen) return;
  // A question that is still open leaves temporary rows behind, and these make way for the new
  // one.
  _chatScroll->RemoveTemporaryChat();
  // An empty question gets a POKE line and no row for the user.
  if (question.empty()) {
    AddNpcSystemSerifAsync(POKE, true, _panelOpenCts.Token()).Forget();
    return;
  }
  _chatScroll->HideLastTalkLabel();
  // The question and the dots are placeholders until OnReceivedAnswer replaces them with lasting
  // rows, or an error removes them.
  _chatScroll->Add(
      {.Chat = {ChatRole::User, question}, .IsTemporaryChat = true, .IsLastTalk = true});
  AddNpcSystemSerifAsync(AGREEMENT, true, _panelOpenCts.Token()).Forget();
  _chatScroll->Add(
      {.Chat = {ChatRole::Assistant, "....."}, .IsTemporaryChat = true, .IsPlayTextAnim = true});
}

void AIChatPanel::OnReceivedAnswer(const std::string& question,
                                   const NpcConversationAskResponse& response) {
  _chatScroll->RemoveTemporaryChat();
  _chatScroll->HideLastTalkLabel();
  _chatScroll->Add({.Chat = {ChatRole::User, question}, .IsLastTalk = true});
  _chatScroll->Add({.Chat = {ChatRole::Assistant, response.AnswerText}});
  // Checked after the answer is shown, so the last one can still be read and heard before the
  // farewell.
  if (!CanPlay()) FinishConversationAsync(_panelOpenCts.Token()).Forget();
}

void AIChatPanel::OnSendQuestError(const std::string& errorMessage, bool closePanel) {
  _chatScroll->RemoveTemporaryChat();
  if (!errorMessage.empty()) OkCancelDialog::Open({.Message = errorMessage});
  if (closePanel) HideAsync().Forget();
}

Task<> AIChatPanel::FinishConversationAsync(CancelToken token) {
  const auto hasSpoken = [this] { return !_conversationController->IsSpeaking(); };
  // The farewell must not cut off the spoken answer.
  co_await WaitUntil(hasSpoken, token);
  const double began = App::Current().Time().RealTime();
  co_await AddNpcSystemSerifAsync(FAREWELL_GREETING, false, token);
  // The time taken shows whether the farewell was spoken: after 0.1 seconds the panel stays for 2
  // more, after 3 seconds it adds none.
  if (App::Current().Time().RealTime() - began < ShortestFarewell) {
    co_await Delay(ReadingSeconds, token);
  }
  co_await WaitUntil(hasSpoken, token);
  // Closing ends whatever goes on while the panel is open, this too.
  HideAsync().Forget();
}

}  // namespace Zorvan
