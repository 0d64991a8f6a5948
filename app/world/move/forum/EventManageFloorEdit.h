/*
 * Declares a grid that takes its areas through Initialize and reports taps through a subject.
 */
#pragma once

#include <vector>

#include "app/ui/lists/LoopList.h"
#include "app/world/move/forum/EventForumFloorBase.h"
#include "engine/core/Stream.h"

namespace Zorvan {

using EventForumFloorScroll = LoopList<EventForumFloorBase>;

// A grid of forum floors to choose from.
class EventManageFloorEdit : public Component {
 public:
  // Hands out the same pointers that Initialize was given, so those records must outlive the rows.
  Subject<const MasterArea*> SelectFloorSubject;

  void Initialize(const std::vector<const MasterArea*>& masterAreas);

 protected:
  void OnCreate() override;

 private:
  ELEMENT(EventForumFloorScroll, _floorScroll);
};

}  // namespace Zorvan
