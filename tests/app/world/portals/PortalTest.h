#pragma once

#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "city/store/CityDay.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {

// The test square with a second one beside it, for fixtures that add the ways between them.
class PortalTest : public PlaceTest {
 protected:
  static constexpr std::int32_t OtherPlace = 901;
  static inline const DateTime LongAgo{2000, 1, 1}, Never{2099, 1, 1};

  explicit PortalTest(const MasterEdit& edit)
      : PlaceTest([&](AllMasterdata& master) {
          AddPlace(master, OtherPlace, EnumAreaType::INDOOR);
          edit(master);
        }) {}

  // Tests set the clock to days of this month, at noon in the city.
  static DateTime Day(int day) { return {2031, 5, day}; }
  void SetDay(int day) { Out.SetTime(CityDay::Moment(Day(day).AddHours(12))); }

  static std::int32_t AreaId() { return PlayerDataManager::Current().CurrentAreaId(); }
  static bool IsDialogOpen() { return MainSystem::Instance()->Dialog->IsOpenDialog(); }
  // From the origin, where nothing stands.
  static void StepInto(Visitor& visitor, Vector3 place) {
    visitor.StandAt({});
    visitor.Step(0.1);
    visitor.StandAt(place);
    visitor.Step(0.1);
  }
  template <class T>
  static std::vector<T*> All() {
    return App::Current().Scenes().FindAll<T>();
  }
};

}  // namespace Zorvan
