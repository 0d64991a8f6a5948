/*
 * Plays the professor's lines in a speech box. AppearAsync pops up the face and the box and sets
 * the first line; DisplayMessageAsync says the line that was set last and, if more follows, hands
 * over to WaitForNextAsync. SetLine has to come before DisplayMessageAsync, which takes the voice
 * from _voiceKey and the text from the box. A single button both cuts a line short and leads on to
 * the next.
 */
#include "app/events/expo/doctor/DoctorSpeech.h"

#include "app/core/util/RectTransformExtensions.h"
#include "app/events/EventsTexts.h"
#include "app/npc/people/TalkKey.h"
#include "app/npc/screens/SerifUtils.h"
#include "app/text/LocalizedText.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

constexpr double AppearSeconds = 0.3, ArrowSeconds = 1;

}  // namespace

void DoctorSpeech::OnCreate() {
  PictureSlot::Show(_faceImage, PictureSource::Asset("npc/zenmai.png"));
  LocalizedText::Show(_nameText, Texts::ExpoDoctorNameText);
  _arrowImage->SetActive(false);
  SetVisible(false);
}

void DoctorSpeech::SetVisible(bool isVisible) {
  _avatarTransform->SetActive(isVisible);
  _messageRoot->SetActive(isVisible);
}

Task<> DoctorSpeech::AppearAsync(std::string key, std::string text, CancelToken token) {
  const auto parts = {&*_avatarTransform, &*_messageRoot};
  // Shrunk to nothing before they are shown, or they would flash up at full size while the layout
  // is awaited.
  for (SceneObject* part : parts) part->SetLocalScale({});
  SetVisible(true);
  // Comes after SetVisible and before SetLine: the text goes in once its rect has its size.
  co_await RectTransformUtils::WaitForDimensionPreparedAsync(_messageText->Rect(), token);
  SetLine(key, text);
  PlaySe(Se::Popup);
  for (SceneObject* part : parts) {
    // Awaited inside the loop, so the box starts when the face is done: 0.3 seconds each, 0.6 in
    // all.
    co_await Animate(part, 0.f, 1.f, AppearSeconds,
                     [part](float scale) { part->SetLocalScale(Vector3::One() * scale); },
                     {.Ease = Ease::OutBack})
        .Wait(token);
  }
}

void DoctorSpeech::SetLine(const std::string& key, const std::string& text) {
  _voiceKey = key;
  SerifUtils::SetTextForSerif(*_messageText, text);
}

Task<> DoctorSpeech::DisplayMessageAsync(bool hasNextMessage, CancelToken token) {
  // An earlier last line may have left the button off, and then a tap could not finish this one.
  _finishMessageButton->SetInteractable(true);
  co_await SerifUtils::SayAsync({_voiceKey, Speaker}, *_messageText, *_finishMessageButton, token);
  if (hasNextMessage) co_return co_await WaitForNextAsync(token);
  // Beside the visitor's answers it would be a button that does nothing.
  _finishMessageButton->SetInteractable(false);
}

Task<> DoctorSpeech::WaitForNextAsync(CancelToken token) {
  _finishMessageButton->SetInteractable(true);
  _arrowImage->SetActive(true);
  // With Loops at -1 the pulse has no end of its own, so it is stopped by hand after the click.
  Tween pulse =
      Animate(this, 0.5f, 1.f, ArrowSeconds, [this](float alpha) { _arrowImage->SetAlpha(alpha); },
              {.Loops = -1, .BackAndForth = true});
  co_await _finishMessageButton->WaitForClick(token);
  pulse.Stop();
  _arrowImage->SetActive(false);
}

void DoctorSpeech::OnEachFrame() {
  TalkKey::PressNext(*_finishMessageButton);
}

}  // namespace Zorvan
