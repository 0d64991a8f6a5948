/*
 * Fills one banner and moves it in and out; the panel that owns it decides when.
 */
#include "app/live/notices/EventNotificationObject.h"

#include "app/live/LiveTexts.h"
#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void EventNotificationObject::Init(std::shared_ptr<Texture> icon, const std::string& text) {
  _iconImage->ShowIfAny(std::move(icon));
  _messageText->SetPlainText(text);
  _eventTypeText->SetText(Texts::LiverRoomEntranceText());
}

Task<> EventNotificationObject::FadeinAsync(double fadeTime) {
  // At 0 the banner is invisible and 300 to the right, at 0.5 half visible at 150, at 1 in place.
  // Y is left alone, since the panel has set it.
  const auto show = [this](float way) {
    Owner()->GetOrAdd<CanvasGroup>()->Alpha = way;
    RectTransform* rect = RectTransform::Of(Owner());
    rect->SetAnchoredPosition({(1 - way) * OBJECT_INIT_POS, rect->AnchoredPosition().Y});
  };
  // Applied at once, so the banner never shows in its final place before the animation starts.
  show(0);
  return Animate(this, fadeTime, show).Wait();
}

Task<> EventNotificationObject::FadeoutAsync(double fadeTime) {
  co_await Animate(this, fadeTime, [this](float way) {
    Owner()->GetOrAdd<CanvasGroup>()->Alpha = 1 - way;
  }).Wait();
  _iconImage->ShowIfAny(nullptr);
  _messageText->SetText("");
}

}  // namespace Zorvan
