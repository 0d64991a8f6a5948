/*
 * Base for tests in which several visitors, each with an app of their own, meet in one place. It
 * adds two more places to the master data, and its helpers look things up inside the app of the
 * visitor they are given, because managers are reached through statics.
 */
#pragma once

#include "app/avatar/character/LiveCharacter.h"
#include "app/core/PlayerDataManager.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/user/SignedIn.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {

// Mio and Riku in the test square, each with a whole app.
class MeetingTest : public PlaceTest {
 protected:
  static constexpr std::int32_t OtherPlace = 901;
  static constexpr std::int32_t Indoors = 902;

  // The edit runs last, so a derived fixture can also change the places added here.
  explicit MeetingTest(const MasterEdit& edit = nullptr)
      : PlaceTest([&](AllMasterdata& master) {
          AddPlace(master, OtherPlace, EnumAreaType::CITY).Name = "となり";
          AddPlace(master, Indoors, EnumAreaType::INDOOR);
          if (edit) edit(master);
        }) {}

  static LiveSessionManager& Sessions(Visitor& person) {
    return *person.In([] { return LiveSessionManager::Instance(); });
  }
  // The one as the other's app knows them; none while it doesn't.
  static NetworkAvatarModel* Known(Visitor& to, const Visitor& who) {
    return Sessions(to).MemberManager().TryGetMember(who.CharacterId);
  }
  // Looks the member up on every check, since a body may be replaced during the wait.
  static NetworkAvatarModel& WaitToSee(Visitor& watcher, const Visitor& who) {
    watcher.Until(
        [&] {
          const NetworkAvatarModel* member = Known(watcher, who);
          return member && member->Get<NetworkAvatarView>()->InitializedAvatar();
        },
        "the other's body", 20);
    return *Known(watcher, who);
  }
  static NetworkWeather& Weather(Visitor& person) {
    // Without the written return type the lambda would return a copy, and changes would not reach
    // the line.
    return person.In([]() -> NetworkWeather& { return MemoryNetwork::Current().Weather(); });
  }
  static int AreaOf(Visitor& person) {
    return person.In([] { return PlayerDataManager::Current().CurrentAreaId(); });
  }
};

}  // namespace Zorvan
