#include "app/ui/pickers/ScrollSnap.h"

#include <algorithm>
#include <cmath>

#include "app/ui/sound/Se.h"
#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

constexpr float CellHeight = 104;
constexpr int ShownCells = 5;

// Where the content stands, from the middle of the wheel, while this cell is in the middle.
float PlaceOf(int cell) { return CellHeight * (static_cast<float>(cell) + 0.5f); }

}  // namespace

void ScrollSnap::BuildParts() {
  if (Content()) return;
  const Theme& theme = Theme::Current();
  auto* rect = RectTransform::Of(Owner());
  if (!rect->HasGivenSize()) rect->SetSize({640, CellHeight * ShownCells});
  auto* size = Owner()->GetOrAdd<LayoutElement>();
  size->PreferredHeight = size->MinHeight = CellHeight * ShownCells;
  Owner()->Add<Graphic>();
  Owner()->GetOrAdd<RectMask>();

  auto* mark = CreateUi("Mark", Owner())->Add<Image>();
  mark->Rect()->SetAnchors({0, 0.5f}, {1, 0.5f});
  mark->Rect()->SetSizeDelta({0, CellHeight});
  mark->SetColor(theme.AccentPale);
  mark->SetCorners(theme.Corner);

  SetContent(RectTransform::Of(CreateUi("Content", Owner())));
  Content()->SetPivot({0.5f, 1});
  Content()->SetAnchors({0, 0.5f}, {1, 0.5f});
  // The wheel has ends of its own.
  Movement = ScrollMovement::Unrestricted;
  SetItems({});
}

void ScrollSnap::SetItems(const std::vector<std::string>& texts) {
  Content()->Owner()->DestroyChildren();
  _cells.clear();
  for (const std::string& text : texts) AddCell(text, Count());
  Content()->SetSizeDelta({0, CellHeight * Count()});
  _cellIndex = std::clamp(_cellIndex, 0, std::max(Count() - 1, 0));
  _isLerping = false;
  Content()->SetAnchoredPosition({0, PlaceOf(_cellIndex)});
  ShowSelection();
}

void ScrollSnap::AddCell(const std::string& text, int index) {
  auto* cell = CreateUi("cell" + std::to_string(index), Content()->Owner())->Add<Text>();
  cell->Rect()->SetAnchors({0, 1}, {1, 1});
  cell->Rect()->SetPivot({0.5f, 1});
  cell->Rect()->SetSizeDelta({0, CellHeight});
  cell->Rect()->SetAnchoredPosition({0, -CellHeight * index});
  TextStyle style = cell->Style();
  style.Horizontal = HorizontalAlignment::Center;
  style.Vertical = VerticalAlignment::Middle;
  style.Wrap = false;
  style.AutoSize = true;
  style.MinSize = DefaultFontSize / 2;
  cell->SetStyle(std::move(style));
  cell->SetText(text);
  cell->Owner()->Add<Button>()->OnClick.AddListener([this, index] {
    if (_isLerping) return;
    PlaySe(Se::Ok);
    SetTargetPosition(index);
  });
  _cells.push_back(cell);
}

void ScrollSnap::SetTargetPosition(int index) {
  Content()->SetAnchoredPosition({0, PlaceOf(index)});
  SnapToIndex(index);
  ShowSelection();
}

void ScrollSnap::SnapToIndex(int index) {
  _cellIndex = std::clamp(index, 0, std::max(Count() - 1, 0));
  StartLerping();
}

void ScrollSnap::StartLerping() {
  _releasedPosition = Content()->AnchoredPosition().Y;
  _lerpStartedAt = App::Current().Time().GameTime();
  _isLerping = true;
  StopMovement();
}

// The wheel takes no touches while it glides.
void ScrollSnap::OnBeginDrag(PointerEvent& event) {
  if (!_isLerping) ScrollView::OnBeginDrag(event);
}

void ScrollSnap::OnDrag(PointerEvent& event) {
  if (!IsDragging()) return;
  ScrollView::OnDrag(event);
  const float y = Content()->AnchoredPosition().Y;
  SetContentPosition({0, std::clamp(y, PlaceOf(-1), PlaceOf(Count()))});
  const float milliseconds = App::Current().Time().UnscaledDelta() * 1000;
  const float speed = std::abs(event.Delta.Y) / milliseconds;
  if (std::isfinite(speed) && speed > TriggerAcceleration) _indexChangeTriggered = true;
}

void ScrollSnap::OnEndDrag(PointerEvent& event) {
  if (!IsDragging()) return;
  ScrollView::OnEndDrag(event);
  const float moved = std::abs(Content()->AnchoredPosition().Y - PlaceOf(_cellIndex));
  const bool isFar = moved / CellHeight * 100 > TriggerPercent;
  if (std::exchange(_indexChangeTriggered, false) || isFar) {
    const bool wentDown = event.PressPosition.Y > event.Position.Y;
    SnapToIndex(_cellIndex + (wentDown ? -1 : 1));
  } else {
    StartLerping();
  }
}

void ScrollSnap::OnScroll(PointerEvent& event) {
  if (!_isLerping && event.Scroll.Y != 0) SnapToIndex(_cellIndex + (event.Scroll.Y > 0 ? -1 : 1));
}

void ScrollSnap::OnLateFrame() {
  if (!_isLerping) return;
  const double passed = App::Current().Time().GameTime() - _lerpStartedAt;
  const auto way = static_cast<float>(std::clamp(passed * 1000 / LerpTimeMilliSeconds, 0.0, 1.0));
  const float target = PlaceOf(_cellIndex);
  const float y = _releasedPosition + (target - _releasedPosition) * way;
  Content()->SetAnchoredPosition({0, y});
  if (std::abs(y - target) >= 0.001f) return;
  _isLerping = false;
  ShowSelection();
  if (OnLerpComplete) OnLerpComplete();
}

void ScrollSnap::ShowSelection() {
  for (int i = 0; i < Count(); ++i) {
    const bool isSelected = i == _cellIndex;
    TextStyle style = _cells[i]->Style();
    style.Size = isSelected ? SelectedFontSize : DefaultFontSize;
    style.Weight = isSelected ? FontWeight::Bold : FontWeight::Regular;
    _cells[i]->SetStyle(std::move(style));
    _cells[i]->SetColor(isSelected ? SelectedTextColor : NormalTextColor);
  }
}

}  // namespace Zorvan
