/*
 * Plays a talk whose lines come from an observable source. InitAsync subscribes to it, BeginView
 * lets the icon and then the box pop up, and DisplayMessageAsync reveals a line, waits for a tap
 * and completes the line, which lets its sender go on to the next. _message belongs to the line in
 * progress, so that it can be cancelled. Completing the source is what lets the view close.
 */
#include "app/npc/screens/SerifConversationView.h"

#include "app/core/MainSystem.h"
#include "app/npc/people/TalkKey.h"
#include "app/npc/screens/SerifUtils.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Restart.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

namespace {

constexpr double AppearSeconds = 0.3;
constexpr double GoSeconds = 0.2;

Task<> ScaleAsync(SceneObject& group, float from, float to, double seconds, Ease ease,
                  CancelToken token) {
  // The tween uses this after the call has returned, so it holds a Ref of its own.
  const auto show = [group = Ref(&group)](float scale) {
    group->SetLocalScale(Vector3::One() * scale);
  };
  return Animate(&group, from, to, seconds, show, {.Ease = ease}).Wait(token);
}

// The round buttons and the stick, which the talk covers.
void ShowWhetherControlsWork(bool areWorking) {
  // None while the app ends.
  const Ref<MainSystem> main = MainSystem::IsInstance() ? MainSystem::Instance() : nullptr;
  if (!main || !main->GlobalUIManager) return;
  // Sets just the alpha, half or full; whether the parts take input is not decided here.
  for (SceneObject* part : main->GlobalUIManager->MainObjects())
    part->GetOrAdd<CanvasGroup>()->Alpha = areWorking ? 1 : 0.5f;
}

}  // namespace

Task<> SerifConversationView::InitAsync(const Params& params, CancelToken) {
  _itemSource = params.ItemSource;
  // The other methods use the source without a check, so a view without one ends here as
  // cancelled.
  if (!_itemSource) throw Canceled();
  _iconGroupRoot->SetActive(false);
  _serifGroupRoot->SetActive(false);
  // Starts before the check below, so that a view whose talk is already over still closes itself.
  CloseWhenOnTopAsync().Forget();
  // A talk that ended below another screen only lets the way back pass.
  if (_itemSource->IsCompleted()) co_return;
  Animate(this, 1.f, 0.5f, 1, [this](float alpha) { _arrowImage->SetAlpha(alpha); },
          {.Loops = -1, .BackAndForth = true});
  ShowSpeaker(_itemSource->Value());
  _itemSource->SubscribeChanges(this, [this](const SerifItem& line) {
    ShowSpeaker(line);
    // Until the box has popped up, StartShowAnimationAsync is the one to start the first message.
    if (!_hasAppeared) return;
    SerifUtils::SetTextForSerif(*_serifText, line.Serif);
    StartDisplayMessage();
  });
}

void SerifConversationView::ShowSpeaker(const SerifItem& line) {
  PictureSlot::Show(_iconImage, PictureSource::Asset(line.IconAssetId));
  _nameText->SetText(line.Name);
}

void SerifConversationView::BeginView() {
  ShowWhetherControlsWork(false);
  StartShowAnimationAsync().Forget();
}

Task<> SerifConversationView::StartShowAnimationAsync() {
  if (_itemSource->IsCompleted()) co_return;
  const CancelToken token = LifeToken();
  for (SceneObject* group : {&*_iconGroupRoot, &*_serifGroupRoot}) {
    // Shrunk to nothing before it is switched on, or it would flash up in full size.
    group->SetLocalScale({});
    group->SetActive(true);
  }
  _serifText->SetText(_itemSource->Value().Serif);
  // The box grows empty; the letters come with StartDisplayMessage.
  _serifText->SetVisibleCharacters(0);
  PlaySe(Se::Popup);
  co_await ScaleAsync(*_iconGroupRoot, 0, 1, AppearSeconds, Ease::OutBack, token);
  co_await ScaleAsync(*_serifGroupRoot, 0, 1, AppearSeconds, Ease::OutBack, token);
  _hasAppeared = true;
  StartDisplayMessage();
}

void SerifConversationView::OnEachFrame() {
  TalkKey::PressNext(*_nextButton);
}

void SerifConversationView::StartDisplayMessage() {
  DisplayMessageAsync(Restart(_message, {LifeToken()})).Forget();
}

Task<> SerifConversationView::DisplayMessageAsync(CancelToken token) {
  // A copy, because the source may hold another line by the time of the tap, and the line to
  // complete is the one that was shown.
  const SerifItem line = _itemSource->Value();
  co_await SerifUtils::SayAsync({.Speaker = line.Speaker}, *_serifText, *_nextButton, token);
  // A new wait: a tap that hurried the letters does not also dismiss the line.
  co_await _nextButton->WaitForClick(token);
  line.CompletionSource.TrySetResult();
}

Task<> SerifConversationView::CloseWhenOnTopAsync() {
  const CancelToken token = LifeToken();
  const auto isFree = [this] {
    return _itemSource->IsCompleted() &&
           viewManager().PeekViewType() == ViewClass::Of<SerifConversationView>();
  };
  // If CloseViewAsync did nothing, the loop waits and tries again. The life token ends it with the
  // view.
  while (true) {
    co_await WaitUntil(isFree, token);
    // Nothing happens while another change is under way.
    co_await CloseViewAsync();
  }
}

Task<> SerifConversationView::EndViewAsync(CancelToken token) {
  // However it goes: somebody waits for the line.
  const AtEnd gone([line = _itemSource->Value()] { line.CompletionSource.TrySetCanceled(); });
  // Comes first, or the reveal would go on working on the text that is cleared below.
  _message.Cancel();
  ShowWhetherControlsWork(true);
  _serifText->SetText("");
  co_await ScaleAsync(*_serifGroupRoot, 1, 0, GoSeconds, Ease::InBack, token);
  co_await ScaleAsync(*_iconGroupRoot, 1, 0, GoSeconds, Ease::InBack, token);
}

// For a view that is destroyed without EndViewAsync. After it, this sets the same alpha once more.
void SerifConversationView::OnDestroyed() {
  ShowWhetherControlsWork(true);
}

}  // namespace Zorvan
