/*
 * Builds a wheel of texts on top of a snapping scroll view. BuildParts makes the frame, the mark
 * and the content; SetItems replaces the cells; ShowSelection styles them by CurrentIndex. Cells
 * share a fixed height, so a cell's place follows from its index alone, and a tapped cell becomes
 * the scroll target.
 */
#include "app/ui/pickers/ScrollSnap.h"

#include <algorithm>

#include "app/ui/sound/Se.h"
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
  // A child of the owner and not of the content, the band stays in the middle while the texts
  // move.
  mark->Rect()->SetAnchors({0, 0.5f}, {1, 0.5f});
  mark->Rect()->SetSizeDelta({0, CellHeight});
  mark->SetColor(theme.AccentPale);
  mark->SetCorners(theme.Corner);

  SetContent(RectTransform::Of(CreateUi("Content", Owner())));
  // With the pivot at the top and the anchors at half height, position 0 puts the content's upper
  // edge on the middle line.
  Content()->SetPivot({0.5f, 1});
  Content()->SetAnchors({0, 0.5f}, {1, 0.5f});
  // The wheel has ends of its own.
  Movement = ScrollMovement::Unrestricted;
  // Leaves no cells, so the first real list still counts as first and StartingIndex applies to it.
  SetItems({});
}

void ScrollSnap::SetItems(const std::vector<std::string>& texts) {
  const bool isFirst = _cells.empty();
  Content()->Owner()->DestroyChildren();
  _cells.clear();
  for (const std::string& text : texts) AddCell(text, Count());
  Content()->SetSizeDelta({0, CellHeight * Count()});
  SetCellSize(CellHeight);
  // A StartingIndex of 9 with 5 texts becomes 4; a list that replaces a filled one doesn't use it.
  if (isFirst && StartingIndex > 0 && Count() > 0)
    SetTargetPosition(std::min(StartingIndex, Count() - 1));
}

void ScrollSnap::AddCell(const std::string& text, int index) {
  auto* cell = CreateUi("cell" + std::to_string(index), Content()->Owner())->Add<Text>();
  cell->Rect()->SetAnchors({0, 1}, {1, 1});
  cell->Rect()->SetPivot({0.5f, 1});
  cell->Rect()->SetSizeDelta({0, CellHeight});
  // Cells hang down from the top: index 3 is at y = -312.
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
    if (IsLerping()) return;
    PlaySe(Se::Ok);
    SetTargetPosition(index);
  });
  _cells.push_back(cell);
}

// The wheel takes no touches while it glides.
void ScrollSnap::OnBeginDrag(PointerEvent& event) {
  if (!IsLerping()) SnapScroll::OnBeginDrag(event);
}

void ScrollSnap::ShowSelection() {
  for (int i = 0; i < Count(); ++i) {
    const bool isSelected = i == CurrentIndex();
    // Works on a copy of the cell's style, so the alignment and minimum size given in AddCell
    // stay.
    TextStyle style = _cells[i]->Style();
    style.Size = isSelected ? SelectedFontSize : DefaultFontSize;
    style.Weight = isSelected ? FontWeight::Bold : FontWeight::Regular;
    _cells[i]->SetStyle(std::move(style));
    _cells[i]->SetColor(isSelected ? SelectedTextColor : NormalTextColor);
  }
}

}  // namespace Zorvan
