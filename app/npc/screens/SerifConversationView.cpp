#include "app/npc/screens/SerifConversationView.h"

#include "app/npc/people/TalkKey.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/ui/LayoutElement.h"

namespace Zorvan {

namespace {

constexpr double SecondsForLetter = 0.03;
constexpr double AppearSeconds = 0.3;
constexpr double GoSeconds = 0.2;

Task<> ScaleAsync(SceneObject& group, float from, float to, double seconds, Ease ease,
                  CancelToken token) {
  const auto show = [group = Ref(&group)](float scale) {
    group->SetLocalScale(Vector3::One() * scale);
  };
  return Animate(&group, from, to, seconds, show, {.Ease = ease}).Wait(token);
}

}  // namespace

Task<> SerifConversationView::InitAsync(const Params& params, CancelToken) {
  _itemSource = params.ItemSource;
  if (!_itemSource || _itemSource->IsCompleted()) throw Canceled();
  _iconGroupRoot->SetActive(false);
  _serifGroupRoot->SetActive(false);
  Animate(this, 1.f, 0.5f, 1, [this](float alpha) { _arrowImage->SetAlpha(alpha); },
          {.Loops = -1, .BackAndForth = true});
  ShowSpeaker(_itemSource->Value());
  _itemSource->SubscribeChanges(this, [this](const SerifItem& line) {
    ShowSpeaker(line);
    if (!_hasAppeared) return;
    SetSerifText(line.Serif);
    StartDisplayMessage();
  });
  CloseWhenOnTopAsync().Forget();
  co_return;
}

void SerifConversationView::ShowSpeaker(const SerifItem& line) {
  PictureSlot::Show(_iconImage, PictureSource::Asset(line.IconAssetId));
  _nameText->SetText(line.Name);
}

Task<> SerifConversationView::StartShowAnimationAsync() {
  const CancelToken token = LifeToken();
  for (SceneObject* group : {&*_iconGroupRoot, &*_serifGroupRoot}) {
    group->SetLocalScale({});
    group->SetActive(true);
  }
  _serifText->SetText(_itemSource->Value().Serif);
  _serifText->SetVisibleCharacters(0);
  PlaySe(Se::Popup);
  co_await ScaleAsync(*_iconGroupRoot, 0, 1, AppearSeconds, Ease::OutBack, token);
  co_await ScaleAsync(*_serifGroupRoot, 0, 1, AppearSeconds, Ease::OutBack, token);
  _hasAppeared = true;
  StartDisplayMessage();
}

void SerifConversationView::OnEachFrame() {
  if (TalkKey::WentDown()) _nextButton->OnClick.Invoke();
}

// The balloon grows or shrinks to the line before its letters come.
void SerifConversationView::SetSerifText(const std::string& text) {
  const float before = _serifText->Rect()->Height();
  _serifText->SetText(text);
  _serifText->SetVisibleCharacters(0);
  auto* room = _serifText->Owner()->GetOrAdd<LayoutElement>();
  Animate(room, before, _serifText->PreferredHeight(), AppearSeconds,
          [room](float height) { room->PreferredHeight = height; });
}

void SerifConversationView::StartDisplayMessage() {
  _message.Cancel();
  _message = CancelSource::Linked({LifeToken()});
  DisplayMessageAsync(_message.Token()).Forget();
}

Task<> SerifConversationView::DisplayMessageAsync(CancelToken token) {
  const SerifItem line = _itemSource->Value();
  const int letters = static_cast<int>(_serifText->Layout().Characters().size());
  const Task<> tap = _nextButton->WaitForClick(token);
  for (int shown = 1; shown <= letters && tap.IsPending(); ++shown) {
    _serifText->SetVisibleCharacters(shown);
    co_await Delay(SecondsForLetter, token);
  }
  _serifText->SetVisibleCharacters(TextStyle::All);
  // A tap during the last letter only showed it.
  co_await (tap.IsPending() ? tap : _nextButton->WaitForClick(token));
  line.CompletionSource.TrySetResult();
}

Task<> SerifConversationView::CloseWhenOnTopAsync() {
  const CancelToken token = LifeToken();
  const auto isFree = [this] {
    return _itemSource->IsCompleted() &&
           viewManager().PeekViewType() == ViewClass::Of<SerifConversationView>();
  };
  while (true) {
    co_await WaitUntil(isFree, token);
    // Nothing happens while another change is under way.
    co_await CloseViewAsync();
  }
}

Task<> SerifConversationView::EndViewAsync(CancelToken token) {
  _message.Cancel();
  _serifText->SetText("");
  co_await ScaleAsync(*_serifGroupRoot, 1, 0, GoSeconds, Ease::InBack, token);
  co_await ScaleAsync(*_iconGroupRoot, 1, 0, GoSeconds, Ease::InBack, token);
  _itemSource->Value().CompletionSource.TrySetCanceled();
}

}  // namespace Zorvan
