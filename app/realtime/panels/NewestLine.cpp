#include "app/realtime/panels/NewestLine.h"

#include <limits>
#include <utility>

#include "app/ui/lists/RecyclingScroll.h"

namespace Zorvan {

void NewestLine::OnCreate() {
  _list = Get<RecyclingScroll>();
}

// The end is known only when the rows before it have been measured, which the first move does.
void NewestLine::ComeToView() {
  _moves = 2;
}

void NewestLine::OnEachFrame() {
  const Vector2 before = std::exchange(_view, _list->Viewport()->Size());
  if (_view != before && _wasInView) ComeToView();
  _wasInView = _moves > 0 || IsInView();
  if (_moves == 0) return;
  --_moves;
  _list->ScrollTo(std::numeric_limits<int>::max());
}

bool NewestLine::IsInView() const {
  // Less than a line.
  constexpr float Spare = 60;
  const float room = _list->Content()->Height() - _list->Viewport()->Height();
  return room * (1 - _list->ScrolledPart()) < Spare;
}

}  // namespace Zorvan
