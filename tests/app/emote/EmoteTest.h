/*
 * Works the emote buttons in one visitor's app and reads the outcome there or in somebody else's.
 * Opening and choosing go through taps on the screen, while the lookups run inside the app of the
 * visitor passed to them, so a test can compare what the actor did with what a watcher got.
 */
#pragma once

#include <algorithm>
#include <string>

#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "tests/support/PlaceTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

// People in the test square who use the emotes' buttons.
class EmoteTest : public PlaceTest {
 protected:
  using PlaceTest::PlaceTest;

  static void Open(Visitor& person, const std::string& tab = {}) {
    person.Tap("EmoteButton/button");
    tab.empty() ? AwaitRest(person) : person.Tap(tab);
    person.Frames(2);
  }
  static void Choose(Visitor& person, const std::string& tab, int id) {
    Open(person, tab);
    person.Tap("emote" + std::to_string(id) + "/button");
  }
  template <class T>
  static T* Seen(Visitor& person) {
    // Null when the scene holds no such object, which is how tests check that something is gone.
    return person.In([] { return App::Current().Scenes().FindFirst<T>(); });
  }
  // The emote that one sees somebody playing; 0 for none.
  static int Playing(Visitor& watcher, Visitor& actor) {
    return watcher.In([&] {
      const NetworkAvatarModel* member =
          LiveSessionManager::Instance()->MemberManager().TryGetMember(actor.CharacterId);
      // An actor whom the watcher's session does not know yields 0, the same as a member who plays
      // nothing.
      const Ref<PlaybackEmote> emotes = member ? member->Character()->EmoteController() : nullptr;
      return emotes && emotes->PlayingMasterEmote() ? emotes->PlayingMasterEmote()->id : 0;
    });
  }
  static bool CanWalk(Visitor& person) { return person.Player()->AvatarController()->IsEnabled(); }
  template <class TRows>
  static auto& RowOf(TRows& rows, int id) {
    // The id has to be among the rows, because the iterator is dereferenced as it comes.
    return *std::ranges::find_if(rows.Edit(), [&](const auto& row) { return row.Id == id; });
  }
};

}  // namespace Zorvan
