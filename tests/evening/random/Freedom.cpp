/*
 * Checks that nobody is left stuck: people can get up, walk, sit, chat, hear each other and go
 * home, and the songs come to an end. The checks give the phones something to do, let time pass
 * and then look; a failure becomes a complaint and the rest goes on. CheckFreedom fixes the order:
 * people are freed from seats and dialogs before they are asked for more, and the way home comes
 * last because it empties the place.
 */
#include "tests/evening/random/Freedom.h"

#include <algorithm>
#include <set>
#include <sstream>

#include "app/audio/SoundManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/emote/SequentialEmoteController.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/input/PlayerHold.h"
#include "app/events/halloween/game/RubbishGame.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/realtime/voice/LiveMicrophone.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/SceneManager.h"
#include "engine/ui/EventSystem.h"
#include "engine/voice/VoiceSpeaker.h"
#include "tests/evening/random/Agreement.h"
#include "tests/evening/random/RandomEvening.h"

namespace Zorvan {

namespace {

// A bound for CheckSongs: a queue that never empties ends in a complaint after 60 rounds, each
// with a pass of 6 s, and not in an endless loop.
constexpr int MostSongs = 60;

std::string Name(const Reveller& who) {
  return std::to_string(who.Number);
}

std::string WithScreen(Reveller& who, const std::string& what) {
  return Name(who) + " " + what + "; to be read is " + who.Phone().ReadScreen();
}

// Why keys may lead nowhere.
std::string WhatHolds(Reveller& who) {
  return who.Phone().In([&] {
    const SceneObject* selected = EventSystem::Current().Selected();
    std::ostringstream words;
    words << who.Phone().Position().X << ' ' << who.Phone().Position().Z << ", chosen is "
          << (selected ? selected->Name() : "nothing") << (PlayerHold::IsAny() ? ", held" : "")
          << (who.Phone().Player()->AvatarController()->IsEnabled() ? "" : ", busy");
    return words.str();
  });
}

void GetAllUp(RandomEvening& evening) {
  evening.LetAll([](Reveller& who) -> Task<> {
    co_await who.ClearScreenAsync();
    // A party popper holds whoever has it until it is pulled.
    while (GlobalUIManager::Current().SequentialEmoteController->IsPlaySequentialEmote()) {
      co_await who.TapAsync("emoteButton");
      co_await who.Wait(1);
    }
    co_await who.GetUpAsync();
  });
  evening.Pass(2);
  for (Reveller& who : evening.People()) {
    if (who.Phone().Player()->IsObjectInteracting()) evening.Complain(WithScreen(who, "can't get up"));
  }
}

// --- One thing after the other.

void CheckSongs(RandomEvening& evening) {
  Revellers& people = evening.People();
  // Follows the room without a check, so it may be called only after the test for a room below.
  const auto songsLeft = [&] {
    return SongRoomOf(people.front())->Reservations().AllReservations().size();
  };
  if (!SongRoomOf(people.front())) return;
  for (int song = 0; song < MostSongs && songsLeft() > 0; ++song) {
    // Everybody is asked, because the skip works only for a singer, and who sings can change from
    // song to song.
    evening.LetAll([&](Reveller& who) { return CarryOut({.What = "skip"}, who, people, nullptr); });
    evening.Pass(6);
  }
  if (songsLeft() > 0) evening.Complain("the songs never end");
  CheckAgreement(evening, "after the songs");
}

void CheckSteps(RandomEvening& evening) {
  for (Reveller& who : evening.People()) {
    // Somebody may stand wedged between two seats by now.
    who.PutAt(who.FirstPlace);
    evening.Pass(0.3);
    float farthest = 0;
    for (const Key way : {Key::W, Key::S, Key::A, Key::D}) {
      // Each way is measured from where it began. One that leads at least 0.2 away is enough, so a
      // wall on some sides doesn't count as being stuck.
      const Vector3 from = who.Phone().Position();
      who.Hold(way, true);
      evening.Pass(0.35);
      who.Hold(way, false);
      evening.Pass(0.05);
      farthest = std::max(farthest, Vector3::Distance(from, who.Phone().Position()));
    }
    if (farthest < 0.2f) evening.Complain(WithScreen(who, "can't walk at " + WhatHolds(who)));
  }
}

// Those that were used, and others until there is one for each.
std::vector<int> SeatsToTry(RandomEvening& evening) {
  const std::vector<InteractableObject*> things = evening.People().front().Things();
  std::vector<int> seats, others;
  for (int i = 0; i < std::ssize(things); ++i) {
    if (!dynamic_cast<InteractableSeat*>(things[i])) continue;
    // A used number can be larger than the number of things and wraps round: with 10 things, 37
    // means thing 7.
    const auto isIt = [&](int used) { return used % std::ssize(things) == i; };
    (std::ranges::any_of(evening.UsedThings(), isIt) ? seats : others).push_back(i);
  }
  while (seats.size() < evening.People().size() && !others.empty()) {
    seats.push_back(others.back());
    others.pop_back();
  }
  return seats;
}

void CheckSeats(RandomEvening& evening) {
  Revellers& people = evening.People();
  const std::vector<int> seats = SeatsToTry(evening);
  if (seats.size() < people.size()) return;
  for (std::size_t first = 0; first < seats.size(); first += people.size()) {
    const auto seatOf = [&](const Reveller& who) {
      // Wraps round in the last round, so nobody is left without a seat: with 7 seats and 4 people
      // the second round takes entries 4, 5, 6 and 0. As there are at least as many seats as
      // people, no two get the same one.
      return seats[(first + who.Number) % seats.size()];
    };
    for (Reveller& who : people) evening.Let(who, [&] { return who.UseAsync(seatOf(who)); });
    evening.Pass(3);
    for (Reveller& who : people) {
      if (!who.Phone().Player()->IsObjectInteracting())
        evening.Complain(WithScreen(who, "can't sit on " + std::to_string(seatOf(who))));
    }
    CheckAgreement(evening, "with all seated");
    GetAllUp(evening);
  }
}

void CheckChat(RandomEvening& evening) {
  Revellers& people = evening.People();
  if (evening.Place().IsRoom()) return;
  for (Reveller& who : people) {
    for (Reveller& reader : people) reader.Read.clear();
    // Lines drawn by EveningPlan::ByChance have numbers below 900, so those from 1000 up can't be
    // mistaken for a late one. SayAsync builds its text from A, and the two have to match.
    const std::string line = "line " + std::to_string(1000 + who.Number);
    evening.Let(who, [&] {
      return CarryOut({.What = "say", .A = 1000.0 + who.Number}, who, people, nullptr);
    });
    evening.Pass(1);
    for (Reveller& reader : people) {
      // The speaker is among the readers too. A count of 0 means that the line was lost, 2 that it
      // came twice.
      const auto times = std::ranges::count(reader.Read, line);
      if (times != 1)
        evening.Complain(WithScreen(who, "is read " + std::to_string(times) + " times by " +
                                             Name(reader)));
    }
  }
}

bool IsMicrophoneOn(Reveller& who) {
  return who.Phone().In(
      [] { return GlobalUIManager::Current().GetGlobalControl<LiveMicrophone>()->IsOn(); });
}

// A show does, until one wants to hear them again.
bool HasSilencedOthers(Reveller& who) {
  return who.Phone().In(
      [] { return LiveSessionManager::Instance()->Voice().RemoteSpeakerVolume.Value() == 0; });
}

// 0 for one who is not heard at all.
float VolumeOf(const Reveller& speaker, Reveller& listener) {
  // Asks in the listener's app, where the speaker is looked up as a member first and then, by that
  // member's id, among the voices. Either step can come up empty, which gives 0.
  return listener.Phone().In([&] {
    LiveSessionManager& session = *LiveSessionManager::Instance();
    const auto* member = session.MemberManager().TryGetMember(speaker.CharacterId);
    VoiceSpeaker* voice = member ? session.Voice().TryGetRemoteSpeaker(member->Id()) : nullptr;
    return voice ? voice->Source().Volume() : 0;
  });
}

void CheckVoices(RandomEvening& evening) {
  Revellers& people = evening.People();
  if (!people.front().Phone().Find("LiveMicrophone/button")) return;
  for (Reveller& who : people) {
    // With the other sounds off, what is heard comes from voices, and their volume is set to the 1
    // that is expected below. The 0.5 for singers would show if it were applied to plain speech,
    // as the comparison with 1 would then fail.
    who.Phone().In([] {
      SoundManager& sound = SoundManager::Current();
      for (SoundSettings* other : std::initializer_list<SoundSettings*>{
               &sound.BgmSettings, &sound.SeSettings, &sound.AmbientSettings, &sound.MediaSettings})
        other->IsOn.Set(false);
      sound.VoiceSettings.Volume.Set(1);
      // For singers only.
      LiveSessionManager::Instance()->Voice().LiverSpeakerVolume.Set(0.5f);
    });
    if (HasSilencedOthers(who)) {
      evening.Let(who, [&] { return who.TapAsync("voiceToggle/button"); });
      evening.Pass(0.6);
    }
    if (!IsMicrophoneOn(who))
      evening.Let(who, [&] { return CarryOut({.What = "mic"}, who, people, nullptr); });
    if (!IsMicrophoneOn(who)) evening.Complain(WithScreen(who, "can't switch the microphone on"));
    // Switching on by the deed starts a hum. It is stopped here, or several would sound at once
    // and no single voice could be told apart.
    Hum(who, 0);
    // People stand in a row, 0.3 apart, so the fifth is 1.2 away from the first.
    who.PutAt(people.front().Phone().Position() + Vector3(0.3f * who.Number, 0, 0));
  }
  evening.Pass(2);
  for (Reveller& who : people) {
    Hum(who, 0.3f);
    evening.Pass(1.5);
    // Reset only after 1.5 s of humming, so that the 0.4 s which are measured lie within the sound
    // and not at its start.
    for (Reveller& listener : people) listener.Heard = 0;
    evening.Pass(0.4);
    for (Reveller& listener : people) {
      if (&listener == &who) continue;
      const float volume = VolumeOf(who, listener);
      // Sound has to arrive and the volume has to be exactly 1; the first test alone would miss a
      // voice that is merely too quiet.
      if (listener.Heard < 0.01f || volume != 1)
        evening.Complain(Name(listener) + " hears " + Name(who) + " at the volume " +
                         std::to_string(volume) + ", " + std::to_string(listener.Heard) + " loud");
    }
    Hum(who, 0);
    evening.Pass(0.5);
  }
}

std::set<const ZombieController*> StillSleepers(Reveller& who) {
  std::set<const ZombieController*> still;
  for (const auto* sleeper : who.Phone().GetApp().Scenes().FindAll<ZombieController>()) {
    const auto* mind = sleeper->Get<BehaviourTree>();
    if (!sleeper->IsPurified() && sleeper->IsInitialized.Value() && !mind->IsEnabled())
      still.insert(sleeper);
  }
  return still;
}

// One that somebody was purifying when they vanished goes on. One that has just come stands for a
// moment.
void CheckSleepers(RandomEvening& evening) {
  std::vector<std::set<const ZombieController*>> before;
  for (Reveller& who : evening.People()) before.push_back(StillSleepers(who));
  evening.Pass(2);
  for (Reveller& who : evening.People()) {
    // Frozen means standing still in both looks, two seconds apart. The pointers from the first
    // look are only compared, never followed, so a sleeper may have gone since. The list is
    // indexed by Number, which therefore has to match the order of People().
    const auto isFrozen = [&](const auto* sleeper) { return before[who.Number].contains(sleeper); };
    if (std::ranges::any_of(StillSleepers(who), isFrozen))
      evening.Complain("a sleeper stands frozen for " + Name(who));
  }
}

// The host of a room last, or all others would be sent away.
void CheckWayHome(RandomEvening& evening) {
  Revellers& people = evening.People();
  for (auto who = people.rbegin(); who != people.rend(); ++who) {
    evening.Let(*who, [&]() -> Task<> {
      co_await who->ClearScreenAsync();
      // Not by the home deed, which would bring the person back to the place afterwards.
      MainSystem::Instance()->SceneTransition->GoTo("MyRoom");
      // The wait comes before the first test, which gives the journey time to begin. The screen is
      // cleared on each turn, as a dialog could keep the light's button from being pressed, and
      // that button is the sign that home is reached.
      do {
        co_await who->Wait(0.5);
        co_await who->ClearScreenAsync();
      } while (who->IsTravelling() || !who->Phone().CanPress("lightButton/button"));
    }, 60);
    if (!who->Phone().CanPress("lightButton/button"))
      evening.Complain(WithScreen(*who, "can't go home"));
  }
}

}  // namespace

void CheckFreedom(RandomEvening& evening) {
  CheckSleepers(evening);
  // A round on Pumpkin Lane leaves no time for more, and its sleepers get up whoever sits.
  const bool isRound = evening.People().front().Phone().GetApp().Scenes().FindFirst<RubbishGame>();
  if (!isRound) {
    GetAllUp(evening);
    CheckSongs(evening);
    CheckSteps(evening);
    CheckSeats(evening);
    CheckChat(evening);
    CheckVoices(evening);
  }
  CheckWayHome(evening);
}

}  // namespace Zorvan
