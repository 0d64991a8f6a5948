/*
 * Turns drags on the handle into the height and place of the chat sheet. Above the usual height,
 * measured in Init, the sheet grows; at that height it slides down instead, and the end of the
 * drag picks full size, usual size or closed.
 */
#include "app/events/riddle/host/RiddleRoomChatPanelSwipeController.h"

#include <algorithm>
#include <cmath>

#include "app/events/riddle/host/RiddleRoomChatPanel.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

void RiddleRoomChatPanelSwipeController::Init(RiddleRoomChatPanel& panel, RectTransform* sheet) {
  _panel = &panel;
  _sheet = sheet;
  _startHeight = Height();
}

float RiddleRoomChatPanelSwipeController::Way(const PointerEvent& event) const {
  return event.Delta.Y / GetInParents<Canvas>()->ScaleFactor();
}

void RiddleRoomChatPanelSwipeController::OnBeginDrag(PointerEvent&) {
  _beginDragHeight = Height();
}

void RiddleRoomChatPanelSwipeController::OnDrag(PointerEvent& event) {
  // Read before full size is given up, so the sheet goes on from where it stood.
  const float height = Height(), way = Way(event);
  if (_panel->FullSize()) _panel->SetFullSize(false);
  if (height + way > _startHeight) {
    SetHeight(height + way);
  } else {
    SetHeight(_startHeight);
    SetPlace(std::min(Place() + way, 0.f));
  }
}

void RiddleRoomChatPanelSwipeController::OnEndDrag(PointerEvent& event) {
  const float height = Height() + Way(event), place = Place() + Way(event);
  // From a usual 800, ending at 1100 is far and up and gives full size, a place of -250 closes,
  // and -150 springs back.
  const bool isFar = std::abs(height - _startHeight) > THRESHOLD || std::abs(place) > THRESHOLD;
  const bool isDown = height < _beginDragHeight || place < 0;
  if (isFar && isDown && Height() <= _startHeight) return _panel->SetOpen(false);
  SetPlace(0);
  _panel->SetFullSize(isFar && !isDown);
}

void RiddleRoomChatPanelSwipeController::OnPointerCanceled(PointerEvent& event) {
  if (!event.IsDragging) return;
  SetPlace(0);
  _panel->SetFullSize(false);
}

}  // namespace Zorvan
