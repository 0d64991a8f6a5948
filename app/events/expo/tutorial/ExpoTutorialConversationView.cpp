/*
 * Plays a list of tutorial lines in one window: the picture and the balloon grow in, then each
 * line is spoken and a tap leads on to the next. InitAsync copies the params and hides the parts,
 * and BeginView starts TalkAsync, which does the rest in order through AppearAsync,
 * WaitForNextAsync and SetSerifText. TalkAsync sets _canCloseView after the last line, which
 * permits closing and sends the talk key to the back button. EndViewAsync completes the source in
 * the params, on which the opener waits.
 */
#include "app/events/expo/tutorial/ExpoTutorialConversationView.h"

#include "app/audio/SoundManager.h"
#include "app/core/util/RectTransformExtensions.h"
#include "app/events/expo/ZivazExpoUtils.h"
#include "app/masterdata/Localized.h"
#include "app/npc/people/TalkKey.h"
#include "app/npc/screens/SerifUtils.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

constexpr double BalloonGrowSeconds = 0.3;
constexpr double ArrowPulseSeconds = 1;

// OutBack carries the scale a little past 1 before it settles there.
Task<> GrowBalloonAsync(SceneObject* group, CancelToken token) {
  return Animate(group, 0.f, 1.f, BalloonGrowSeconds,
                 [group](float scale) { group->SetLocalScale(Vector3::One() * scale); },
                 {.Ease = Ease::OutBack})
      .Wait(token);
}

}  // namespace

Task<> ExpoTutorialConversationView::InitAsync(const Params& params, CancelToken) {
  // The front() here and in AppearAsync needs at least one text, so an empty list cancels the
  // opening.
  if (params.TutorialTexts.empty()) throw Canceled();
  _params = params;
  _standing = PlayerHold::Take();
  DisplayBackButton(false);
  for (SceneObject* part : {&*_iconGroupRoot, &*_serifGroupRoot, _arrowImage->Owner()}) {
    part->SetActive(false);
  }
  PictureSlot::Show(_iconImage, PictureSource::Asset(_params.TutorialTexts.front().AssetId));
  co_return;
}

Task<> ExpoTutorialConversationView::TalkAsync() {
  const CancelToken token = LifeToken();
  co_await AppearAsync(token);
  const auto& texts = _params.TutorialTexts;
  for (std::size_t i = 0; i < texts.size(); ++i) {
    // The first line's picture and words are already set by InitAsync and AppearAsync. Three texts
    // therefore mean two waits here, and a last one after the loop that closes the window.
    if (i > 0) {
      co_await WaitForNextAsync(token);
      PictureSlot::Show(_iconImage, PictureSource::Asset(texts[i].AssetId));
      SetSerifText(texts[i], false);
    }
    co_await SerifUtils::SayAsync({texts[i].VoiceKey.Str(), _params.Speaker}, *_serifText,
                                  *_nextButton, token);
  }
  DisplayBackButton(true);
  _canCloseView = true;
  // Whoever goes on tapping anywhere comes to the end of it too.
  co_await _nextButton->WaitForClick(token);
  _backButton->Click();
}

Task<> ExpoTutorialConversationView::AppearAsync(CancelToken token) {
  for (SceneObject* group : {&*_iconGroupRoot, &*_serifGroupRoot}) {
    // Scale zero comes before SetActive, so neither part is seen at full size before it grows.
    group->SetLocalScale({});
    group->SetActive(true);
  }
  co_await RectTransformUtils::WaitForDimensionPreparedAsync(_serifText->Rect(), token);
  SetSerifText(_params.TutorialTexts.front(), true);
  PlaySe(Se::Popup);
  co_await GrowBalloonAsync(&*_iconGroupRoot, token);
  co_await GrowBalloonAsync(&*_serifGroupRoot, token);
}

void ExpoTutorialConversationView::SetSerifText(const MasterExpoTutorialText& tutorialText,
                                                bool immediate) {
  SerifUtils::SetTextForSerif(*_serifText, Localized(tutorialText.Text, tutorialText.TextEn),
                              immediate);
  // Progress is saved as soon as a line with ResumeFlag is set, not when it has been read. A
  // replay saves nothing.
  if (!_params.IsReplay && tutorialText.ResumeFlag) {
    // Also when the window closes before the city has heard of it.
    ZivazExpoUtils::SaveExpoTutorialProgressAsync(tutorialText, {}).Forget();
  }
}

Task<> ExpoTutorialConversationView::WaitForNextAsync(CancelToken token) {
  _arrowImage->SetActive(true);
  // The pulse has no end of its own and runs until the Stop after the click.
  Tween pulse = Animate(this, 0.5f, 1.f, ArrowPulseSeconds,
                        [this](float alpha) { _arrowImage->SetAlpha(alpha); },
                        {.Loops = -1, .BackAndForth = true});
  co_await _nextButton->WaitForClick(token);
  pulse.Stop();
  _arrowImage->SetActive(false);
}

void ExpoTutorialConversationView::OnEachFrame() {
  TalkKey::PressNext(*(_canCloseView ? _backButton : _nextButton));
}

Task<> ExpoTutorialConversationView::EndViewAsync(CancelToken) {
  // One that is still loading would speak when nobody listens any more.
  SoundManager::Current().StopVoice();
  // The opener ties the source to its token, so it may have ended before this.
  _params.CompletionSource.TrySetResult();
  co_return;
}

void ExpoTutorialConversationView::Format() {
  // An empty hold takes the place of the one from InitAsync.
  _standing = {};
}

}  // namespace Zorvan
