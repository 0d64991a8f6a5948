/*
 * Turns a list of areas into tiles and publishes the area of a tapped one.
 */
#include "app/world/move/forum/EventManageFloorEdit.h"

namespace Zorvan {

namespace {
constexpr float TileWidth = 480;
}

void EventManageFloorEdit::OnCreate() {
  _floorScroll->CellWidth = TileWidth;
  _floorScroll->Items.Template = "Floors/ForumFloor";
  // Attached here and not in Initialize, so filling the grid again adds no second listener.
  _floorScroll->Items.OnClickRow.AddListener(
      [this](const EventForumFloorData& row) { SelectFloorSubject.Publish(row.areaMaster); });
}

void EventManageFloorEdit::Initialize(const std::vector<const MasterArea*>& masterAreas) {
  std::vector<EventForumFloorData> rows;
  for (const MasterArea* area : masterAreas) rows.push_back({area});
  _floorScroll->Refill(std::move(rows));
}

}  // namespace Zorvan
