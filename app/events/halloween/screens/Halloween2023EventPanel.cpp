/*
 * Shows the state of a round: points, time left, the banners at its beginning and end, and a flash
 * on damage. OnCreate cuts both sets of digits first, because SetTimeData chooses between them.
 * Points for dust add up in _nowPoint and are shown through SetEventPoint, which stores nothing
 * itself. The animations hang on the panel's life token.
 */
#include "app/events/halloween/screens/Halloween2023EventPanel.h"

#include <algorithm>

#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr float TARGET_INIT_POS_X = 3000;
constexpr float TARGET_MOVE_POS = -50;
constexpr std::int64_t LastSeconds = 10;

void MoveTo(Image& image, float x) {
  image.Rect()->SetAnchoredPosition({x, image.Rect()->AnchoredPosition().Y});
}

Task<> FadeAsync(Image* image, float from, float to, double seconds, CancelToken token) {
  return Animate(image, from, to, seconds, [image](float alpha) { image->SetAlpha(alpha); })
      .Wait(std::move(token));
}

}  // namespace

void Halloween2023EventPanel::OnCreate() {
  _defaultValueSpriteList = ValueToImageConvertController::Cut(*_digits);
  _orangeValueSpriteList = ValueToImageConvertController::Cut(*_orangeDigits);
  _scoreImageObject->SetValueSprite(_defaultValueSpriteList);
  _image->SetAlpha(0);
  _damageImage->SetAlpha(0);
}

void Halloween2023EventPanel::SetEventPoint(int point) {
  _scoreImageObject->SetValue(point, false);
}

void Halloween2023EventPanel::SetTimeData(std::int64_t seconds) {
  seconds = std::max<std::int64_t>(seconds, 0);
  // Exactly 10 seconds already count as nearly over and turn colon and digits orange.
  const bool isNearlyOver = seconds <= LastSeconds;
  _colonImage->SetSprite(isNearlyOver ? *_orangeColon : *_colon);
  const auto& digits = isNearlyOver ? _orangeValueSpriteList : _defaultValueSpriteList;
  _minuteObject->SetValueSprite(digits);
  _secondObject->SetValueSprite(digits);
  // Whole hours are dropped: 125 seconds show 2 and 5, and 3725 seconds show 2 and 5 as well.
  _minuteObject->SetValue(static_cast<int>(seconds / 60 % 60), true);
  _secondObject->SetValue(static_cast<int>(seconds % 60), true);
}

void Halloween2023EventPanel::GetDust(int dustType, int gadgetType) {
  _nowPoint += _calc.DustGetPoint(dustType, gadgetType);
  SetEventPoint(_nowPoint);
}

const std::string& Halloween2023EventPanel::GetImage(
    HALLOWEEN_2023_EVENT_BEGINNING_END type) const {
  return type == eBegin ? *_startBanner : *_endBanner;
}

// A banner that can't be had takes its time all the same: the round begins after it.
Task<> Halloween2023EventPanel::ShowBannerAsync(HALLOWEEN_2023_EVENT_BEGINNING_END type) {
  PictureSlot& slot = PictureSlot::Of(_image);
  slot.TakesNativeSize = true;
  // Parked far to the side while the picture loads; the animation then starts from 0.
  MoveTo(*_image, TARGET_INIT_POS_X);
  co_await OrNone(slot.ShowAsync(PictureSource::LocalizedAsset(GetImage(type))), LifeToken());
  co_await ImageMoveAnimationAsync();
}

Task<> Halloween2023EventPanel::ImageMoveAnimationAsync() {
  const CancelToken token = LifeToken();
  Image* banner = _image;
  banner->SetColor(Color::White());
  const auto drift = [banner](float x) {
    MoveTo(*banner, x);
    // The alpha follows the way covered: at -25 it is 0.5, at -50 it is 1. The clamp keeps it in
    // range should the movement overshoot.
    banner->SetAlpha(std::clamp(x / TARGET_MOVE_POS, 0.f, 1.f));
  };
  co_await Animate(banner, 0.f, TARGET_MOVE_POS, 0.6, drift).Wait(token);
  co_await Delay(0.06, token);
  // Fades where the drift ended, so the banner takes 0.6 + 0.06 + 0.5 = 1.16 seconds in all.
  co_await FadeAsync(banner, 1, 0, 0.5, token);
}

Task<> Halloween2023EventPanel::DamageAnimationAsync() {
  const CancelToken token = LifeToken();
  co_await FadeAsync(_damageImage, 0, 1, 0.2, token);
  co_await FadeAsync(_damageImage, 1, 0, 0.5, token);
}

void Halloween2023EventPanel::SetDamageImageParent(SceneObject* parent) {
  _damageImage->Owner()->SetParent(parent, false);
  // After the change of parent, since it is the new one that the image has to fill.
  _damageImage->Rect()->Stretch();
}

}  // namespace Zorvan
