/*
 * Lays cards side by side in a snapping scroll and keeps a row of dots in step. Each late frame
 * fits the cards to the view's width, lets the base class scroll, then places each card by its
 * distance from the middle cell. On a ring that distance goes the short way round, which is how
 * the first card comes to stand behind the last.
 */
#include "app/ui/lists/Carousel.h"

#include <cmath>

#include "app/ui/lists/Pager.h"
#include "engine/ui/ButtonOver.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RectMask.h"

namespace Zorvan {

namespace {

constexpr float DotsHeight = 44;
constexpr float CarouselHeight = 360;

}  // namespace

CarouselScroll::CarouselScroll() {
  Horizontal = true;
  Vertical = false;
  Movement = ScrollMovement::Unrestricted;
  LerpTimeMilliSeconds = 300;
  LerpEase = Ease::OutCubic;
  MostCellsADrag = 100;
}

void CarouselScroll::BuildParts() {
  // Parts that have been built already are kept.
  if (Content()) return;
  auto* rect = RectTransform::Of(Owner());
  if (!rect->HasGivenSize()) rect->SetSize({960, CarouselHeight});
  if (!Get<LayoutElement>()) Owner()->Add<LayoutElement>()->PreferredHeight = CarouselHeight;
  if (!Get<Graphic>()) Owner()->Add<Graphic>();

  SceneObject* view = CreateUi("View", Owner());
  view->Add<RectMask>();
  SetViewport(RectTransform::Of(view));
  Viewport()->Stretch(0, 0, 0, DotsHeight);
  SetContent(RectTransform::Of(CreateUi("Content", view)));
  Content()->SetPivot({0, 0.5f});
  // The content starts at the centre of the view and has no width of its own; cards are placed
  // from that point.
  Content()->SetAnchors({0.5f, 0}, {0.5f, 1});
  Content()->SetSizeDelta({});

  _dots = CreateWidget<Pager>("Dots", Owner());
  auto* line = RectTransform::Of(_dots->Owner());
  line->SetAnchors({0, 0}, {1, 0});
  line->SetPivot({0.5f, 0});
  line->SetSizeDelta({0, DotsHeight});
  line->SetAnchoredPosition({});
}

bool CarouselScroll::IsRing() const {
  // With a CellPart of 0.86 three cards give 1.72 and make a ring, two give 0.86 and don't.
  return Loops && static_cast<float>(Count() - 1) * CellPart >= 1;
}

void CarouselScroll::AddCard(SceneObject* card) {
  const int index = Count();
  auto* rect = RectTransform::Of(card);
  rect->SetAnchors({0, 0}, {0, 1});
  rect->SetPivot({0.5f, 0.5f});
  // The index stays right because cards come and go only at the end.
  ButtonOver(card)->OnClick.AddListener([this, index] { Tap(index); });
  _cards.push_back(card);
}

void CarouselScroll::RemoveLastCard() {
  Destroy(_cards.back().Get());
  _cards.pop_back();
}

void CarouselScroll::CardsChanged() {
  // Forgetting the width makes FitView() size the new cards even if the view hasn't changed.
  _shownWidth = 0;
  FitView();
  SetTargetPosition(0);
  PlaceCards();
}

void CarouselScroll::Tap(int index) {
  const float offset = OffsetOf(index, static_cast<float>(CurrentIndex()));
  if (offset == 0) {
    OnTapCard(index);
    return;
  }
  PlaySe(Se::Select);
  // One step towards the tapped card, however far away it is.
  SnapToIndex(CurrentIndex() + (offset > 0 ? 1 : -1));
}

void CarouselScroll::OnLateFrame() {
  // Before the scrolling, which needs the present cell size; the cards are placed after it, so
  // they don't lag a frame.
  FitView();
  SnapScroll::OnLateFrame();
  PlaceCards();
}

void CarouselScroll::FitView() {
  const float width = Viewport()->Width();
  if (width == _shownWidth) return;
  _shownWidth = width;
  for (const Ref<SceneObject>& card : _cards)
    RectTransform::Of(card.Get())->SetSizeDelta({width * CellPart, 0});
  SetCellSize(width * CellPart);
}

// In cards, the short way round.
float CarouselScroll::OffsetOf(int index, float middle) const {
  const float offset = static_cast<float>(index) - middle;
  if (!IsRing()) return offset;
  const auto count = static_cast<float>(Count());
  // Of 5 cards with the middle at 4, card 0 has the offset -4; -4 / 5 rounds to -1, so it becomes
  // 1, the next on the right.
  return offset - count * std::round(offset / count);
}

void CarouselScroll::PlaceCards() {
  if (_cards.empty() || _shownWidth <= 0) {
    _dots->SetActive(false);
    return;
  }
  const float middle = MiddleCell();
  int nearest = 0;
  for (int i = 0; i < Count(); ++i) {
    const float offset = OffsetOf(i, middle);
    if (std::abs(offset) < std::abs(OffsetOf(nearest, middle))) nearest = i;
    // That card 0 then stands at 5.5 cells, right behind card 4 at 4.5.
    RectTransform::Of(Card(i))->SetAnchoredPosition({(middle + offset + 0.5f) * CellSize(), 0});
    if (auto* cell = Card(i)->Get<ICarouselCell>())
      cell->OnPositionUpdated(0.5f + offset * CellPart);
  }
  _dots->SetActive(Count() > 1);
  // The dots are set again only when the nearest card or the count has changed.
  if (_dots->SelectedIndex() != nearest || _dots->Count() != Count()) _dots->Set(nearest, Count());
}

}  // namespace Zorvan
