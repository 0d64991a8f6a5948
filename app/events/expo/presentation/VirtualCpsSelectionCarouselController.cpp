/*
 * Lets the visitor pick one item from a carousel of picture cards. DisplaySelectionAsync fills the
 * texts and rows, fades in, waits for the button, fades out and returns the row at the carousel's
 * current index. The cards scale themselves by their place in the view, and their share of its
 * width follows the view's size.
 */
#include "app/events/expo/presentation/VirtualCpsSelectionCarouselController.h"

#include <algorithm>
#include <cmath>

#include "app/events/expo/presentation/CpsMotion.h"
#include "app/ui/animation/UiAnimation.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

constexpr float LargestScale = 1.4f;
// With the room beside it.
constexpr float WidthOfACard = 620;

}  // namespace

void VirtualCpsSelectionCarouselViewCell::OnUpdateItemData(const CpsSelectionCarouselItem& item) {
  _labelText->SetText(MasterCps::TextOf(item.Label));
  PictureSlot::Show(_image, PictureSource::Asset(item.ImageAssetId));
}

void VirtualCpsSelectionCarouselViewCell::OnPositionUpdated(float place) {
  // A place of 0.5 is the middle: away is 0 and the scale 1.4. At 0.25 away is 0.5 and the scale
  // 1.2; at 0, at 1 and beyond them away is held at 1 and the scale at 1.
  const float away = std::min(std::abs(place * 2 - 1), 1.f);
  _card->SetLocalScale(Vector3::One() * std::lerp(LargestScale, 1.f, away));
}

void VirtualCpsSelectionCarouselController::OnCreate() {
  _canvasGroup = Owner()->GetOrAdd<CanvasGroup>();
  auto* view = RectTransform::Of(_carouselView->Owner());
  const auto fitCards = [this, view] {
    // The part of the view that one card takes: 0.5 for a view 1240 wide. In a view narrower than
    // a card the divisor is 620, so the part stays at 1 and a width of 0 does not divide by zero.
    _carouselView->CellPart = WidthOfACard / std::max(view->Width(), WidthOfACard);
  };
  view->OnSizeChanged().Subscribe(this, fitCards);
  fitCards();
  _selectButton->AddClickSeEvent(Se::Ok);
  SetActive(false);
}

Task<CpsSelectionCarouselItem> VirtualCpsSelectionCarouselController::DisplaySelectionAsync(
    std::string titleKey, std::string descriptionKey, std::vector<CpsSelectionCarouselItem> items,
    CancelToken token) {
  _titleText->SetText(MasterCps::TextOf(titleKey));
  _descriptionText->SetText(MasterCps::TextOf(descriptionKey));
  _selectButton->SetLabel(MasterCps::TextOf("CPS_SELECT"));
  _canvasGroup->Alpha = 0;
  SetActive(true);
  _carouselView->SetRows(std::move(items));
  co_await CpsMotion::FadeAsync(_canvasGroup.Get(), 1, token);
  co_await _selectButton->WaitForClick(token);
  co_await UiAnimation::ClickAnimationAsync(_selectButton->Owner());
  co_await CpsMotion::FadeAsync(_canvasGroup.Get(), 0, token);
  // Read from the carousel, as items was moved into it above, and copied so that the result does
  // not depend on its rows.
  const CpsSelectionCarouselItem chosen = _carouselView->Rows()[_carouselView->CurrentIndex()];
  SetActive(false);
  co_return chosen;
}

}  // namespace Zorvan
