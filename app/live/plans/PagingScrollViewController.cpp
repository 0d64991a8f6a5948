/*
 * Makes a digit wheel out of ScrollSnap, with its own font sizes and snap timing. When a drag
 * ends, the base class finishes it first, and then the wheel snaps to the nearest cell.
 */
#include "app/live/plans/PagingScrollViewController.h"

#include <cmath>

namespace Zorvan {

PagingScrollViewController::PagingScrollViewController() {
  LerpTimeMilliSeconds = 300;
  LerpEase = Ease::InOutQuad;
  SelectedFontSize = 72;
  DefaultFontSize = 52;
}

void PagingScrollViewController::SetDigits(int maxCount) {
  std::vector<std::string> digits;
  // A maxCount of 6 gives 0 to 5, so each digit equals its index.
  for (int digit = 0; digit < maxCount; ++digit) digits.push_back(std::to_string(digit));
  SetItems(digits);
}

void PagingScrollViewController::OnEndDrag(PointerEvent& event) {
  if (!IsDragging()) return;
  ScrollView::OnEndDrag(event);
  // Halfway between two it takes the even one.
  SnapToIndex(static_cast<int>(std::nearbyint(MiddleCell())));
}

}  // namespace Zorvan
