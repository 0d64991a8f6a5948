/*
 * Turns a score into whole thousandths and spreads them over six places, three before the point
 * and three after. SetNumberAsync counts up by calling SetImageNumber again and again, while other
 * callers may set a number at once.
 */
#include "app/karaoke/singview/KaraokeScoreView.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/ui/Text.h"

namespace Zorvan {

namespace {

constexpr double EffectSeconds = 1;
constexpr std::size_t WholeDigits = 3;
constexpr int HighestPlace = 100'000;

}  // namespace

void KaraokeScoreView::BuildDigits() {
  for (std::size_t i = 0; i < _digits.size(); ++i) {
    SceneObject* place = _digits[i]->Owner();
    // The pictures are made once; later calls find them and leave.
    if (!place->Children().empty()) return;
    for (int digit = 0; digit < 10; ++digit) {
      SceneObject* picture = CreateUi("digit", place);
      RectTransform::Of(picture)->Stretch();
      auto* text = picture->Add<Text>();
      text->SetText(std::to_string(digit));
      text->SetFontSize(_digitSize * (i < WholeDigits ? 1 : 0.56f));
      text->SetWeight(FontWeight::Bold);
      text->SetAlignment(HorizontalAlignment::Center);
      text->SetColor(Color::White());
      picture->SetActive(digit == 0);
    }
  }
}

Task<> KaraokeScoreView::SetNumberAsync(float num) {
  const int latest = ++_latest;
  // In single precision, or 88.1 would end as 88.099.
  const int target = static_cast<int>(std::floor(num * 1000));
  // At 50 steps, 88.1 gives 88100 and a step of 1762. Below 50 thousandths the division gives 0,
  // and the count would never move without the 1.
  const int step = std::max(target / _countUpfrequency, 1);
  _effect->SetActive(false);
  for (int value = 0; value < target;) {
    value += step;
    // The last stretch is taken in one go, so the count ends exactly on the target.
    if (value >= target - step) {
      value = target;
      _effect->SetActive(true);
      Animate(_effect, EffectSeconds, [effect = _effect.Get()](float way) { effect->Alpha = way; });
    }
    SetImageNumber(value, true);
    co_await Delay(_countUpIntervalTime / 1000.0, LifeToken());
    // A later call has raised _latest, so this one leaves the digits to it.
    if (latest != _latest) co_return;
  }
}

void KaraokeScoreView::SetImageNumber(int number, bool grayedOut) {
  BuildDigits();
  // The number has to be below 1,000,000, or the first digit would pass 9. For 88100 the digits
  // are 0, 8, 8, 1, 0, 0; only the first is pale, since grayedOut stays false after the first
  // digit that is not 0.
  int place = HighestPlace;
  for (std::size_t i = 0; i < _digits.size(); ++i) {
    const int digit = number / place;
    grayedOut &= digit == 0;
    _digits[i]->SetValue(digit, grayedOut);
    number %= place;
    place /= 10;
  }
}

}  // namespace Zorvan
