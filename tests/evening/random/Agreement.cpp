/*
 * Turns what each person's app shows into plain strings, compares them and hands differences to
 * the evening as complaints. Two comparisons run for each watcher: for bodies, the watcher's
 * picture of somebody is held against that person's own phone; for shared things, the watcher's
 * view is held against that of the first person.
 */
#include "tests/evening/random/Agreement.h"

#include <map>
#include <sstream>

#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/motion/MotionController.h"
#include "app/emote/group/NetworkGroupEmote.h"
#include "app/events/roulette/InteractableRoulette.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/world/interactables/InteractableObject.h"
#include "engine/core/SceneManager.h"
#include "engine/render/WorldText.h"
#include "tests/evening/random/RandomEvening.h"

namespace Zorvan {

namespace {

// What somebody's app shows, in words that are the same for all who see the same.
using View = std::map<std::string, std::string>;

template <class... T>
std::string InWords(const T&... parts) {
  // Puts a blank after each part, the last one too, so results can be joined without a separator.
  // A bool is written as 1 or 0.
  std::ostringstream words;
  ((words << parts << ' '), ...);
  return words.str();
}

std::string PoseOf(const CharacterBase* character) {
  if (!character || !character->MotionController()) return "no body";
  return InWords(character->IsObjectInteracting() ? "uses something" : "uses nothing",
                 character->MotionController()->IsSit() ? "sitting" : "upright");
}

std::string StateOf(InteractableObject& thing) {
  // States from LocalInteracting upwards all count as in use, so apps that hold different ones
  // among them still give the same word.
  const bool isInUse = thing.ReadyState.Value() >= InteractableReadyState::LocalInteracting;
  if (const auto* wheel = dynamic_cast<InteractableRoulette*>(&thing)) {
    return InWords(isInUse, wheel->GetSelectedTalkThemeIndex(),
                   thing.Owner()->FindDescendant("judgedTalkTheme")->Get<WorldText>()->GetText());
  }
  return InWords(isInUse, thing.State.Value());
}

std::string SongsOf(Reveller& who) {
  const KaraokeRoomMainView* room = SongRoomOf(who);
  if (!room) return "none";
  const App::Scope scope(who.Phone().GetApp());
  std::string songs;
  // The order of the queue is kept: with 5 and 6 reserved and 5 playing, the result is "5 6
  // playing 5 1 ".
  for (const auto& song : room->Reservations().AllReservations()) songs += InWords(song.Id);
  return songs + InWords("playing", room->Reservations().PlayingKaraokeReservationId(),
                         room->SongModel() && room->SongModel()->IsPlaying());
}

View ViewOf(Reveller& who) {
  View view;
  const std::vector<InteractableObject*> things = who.Things();
  for (std::size_t i = 0; i < things.size(); ++i) {
    // The index keeps things of the same name apart. It also means that Things() has to list them
    // in the same order in each app for the views to match.
    view["thing " + std::to_string(i) + " " + things[i]->Name()] = StateOf(*things[i]);
  }
  const SceneManager& scenes = who.Phone().GetApp().Scenes();
  view["balloons"] = InWords(scenes.FindAll<NetworkGroupEmote>().size());
  view["songs"] = SongsOf(who);
  return view;
}

void CompareBodies(RandomEvening& evening, Reveller& watcher, Reveller& other,
                   const std::string& when) {
  const std::string who = when + ": " + std::to_string(watcher.Number) + " sees " +
                          std::to_string(other.Number) + " ";
  auto& members = watcher.Phone()
                      .In([] { return LiveSessionManager::Instance(); })
                      ->MemberManager();
  // CheckAgreement also pairs each person with themselves, so one's own entry among the members is
  // checked as well.
  const NetworkAvatarModel* member = members.TryGetMember(other.CharacterId);
  if (!member) return evening.Complain(who + "nowhere");
  if (!member->Get<NetworkAvatarView>()->InitializedAvatar()) evening.Complain(who + "undressed");
  // Somebody still muted is reported, so mutes have to be lifted before agreement is checked.
  if (member->IsMute()) evening.Complain(who + "muted");
  const float away = Vector3::Distance(member->Owner()->Position(), other.Phone().Position());
  if (away > 0.3f) evening.Complain(who + InWords(away, "m from where they are"));
  const std::string seen = PoseOf(member->Character()), own = PoseOf(other.Phone().Player().Get());
  if (seen != own) evening.Complain(who + seen + "though they are " + own);
}

}  // namespace

void CheckAgreement(RandomEvening& evening, const std::string& when) {
  Revellers& people = evening.People();
  View first = ViewOf(people.front());
  for (Reveller& watcher : people) {
    for (Reveller& other : people) CompareBodies(evening, watcher, other, when);
    const std::size_t members = watcher.Phone().In(
        [] { return LiveSessionManager::Instance()->MemberManager().AllMembers().size(); });
    // The pairs can't show a member who is none of these people, but the count does, such as five
    // known where four came.
    if (members != people.size())
      evening.Complain(when + ": " + InWords(watcher.Number, "knows", members, "people"));
    for (const auto& [what, seen] : ViewOf(watcher)) {
      // A key that the first view lacks is created here as an empty string, which differs from
      // what the watcher sees and so is reported too.
      if (first[what] != seen)
        evening.Complain(when + ": " + what + " is " + seen + "for " +
                         std::to_string(watcher.Number) + ", " + first[what] + "for 0");
    }
  }
}

}  // namespace Zorvan
