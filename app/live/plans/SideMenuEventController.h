#pragma once

#include <string>
#include <vector>

#include "app/live/plans/SideMenuEventUnit.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

struct MasterArea;

// The form of a forum's event. What is wrong with it is for the city to say. Times are those of the
// city's clocks, wherever the game master is.
class SideMenuEventController : public Component {
 public:
  enum class MenuType { EventId, Floor, StartDate, EndDate, Moderator, MovieFile };

  struct SideMenuEventData {
    std::string forumEventIds;
    DateTime startAt;
    DateTime endAt;
    std::vector<EventManageModeratorScrollData> moderators;
    std::int32_t areaId = 0;
    // None for an event in a place that is no forum any more.
    const MasterArea* masterArea = nullptr;
  };

  // There is nothing more to do here.
  Subject<> CloseSubject;

  // Empty for a new event. Cancelled when there is no such event any more, which the user is told.
  Task<> InitializeAsync(std::string eventId);
  // A new event has been planned.
  bool IsCreateComplete() const { return _isCreateComplete; }

 private:
  void AddUnits();
  void CreateView();
  Task<> EditViewAsync(std::string eventId);
  void ShowData();
  Task<> OpenEditDialogAsync(MenuType menuType);
  Task<> RequestForumEventCreateAsync();
  Task<> RequestForumEventEditAsync();
  Task<> EventDeleteAsync();
  Task<> RequestForumEventDeleteAsync();
  std::vector<String> ModeratorIds() const;

  SideMenuEventData _currentData;
  std::vector<const MasterArea*> _forums;
  bool _isCreateComplete = false;

  // The first and the last one tell what only events have that are planned already.
  Ref<SideMenuEventUnit> _eventIdUnit;
  Ref<SideMenuEventUnit> _floorUnit;
  Ref<SideMenuEventUnit> _startUnit;
  Ref<SideMenuEventUnit> _endUnit;
  Ref<SideMenuEventUnit> _moderatorUnit;
  Ref<SideMenuEventUnit> _movieUnit;

  ELEMENT(SceneObject, _units);
  ELEMENT(Text, _clockText);
  ELEMENT(Button, _saveButton);
  ELEMENT(Button, _deleteButton);
};

}  // namespace Zorvan
