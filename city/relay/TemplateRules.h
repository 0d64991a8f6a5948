#pragma once

#include <cmath>
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

class RelaySession;
struct RelayMember;

// What the relay sees to for the objects of one template, in one session. Without a rule an object
// is whose who spawns it, and a shared one goes to whoever asks.
struct TemplateRules {
  using Slots = std::vector<std::string>;

  // What becomes of it when its holder leaves.
  enum class Stay {
    // The spawner chooses: a shared one stays, a personal one goes.
    AsSpawned,
    Never,
    // There is one, which nobody takes away.
    Always,
  };

  // To hold and write it, as things stand: nobody keeps from the others what they can't use. It is
  // asked at each question and each write, and of who is to inherit it. Whoever may not have one
  // spawns none, unless there is one for all.
  std::function<bool(const RelayMember& member)> MayHave = [](const RelayMember&) { return true; };
  Stay Stays = Stay::AsSpawned;
  // What its holder makes of it; empty for anything. Whoever breaks this loses a shared object, and
  // gets back what stands in it.
  std::function<bool(const RelayMember& writer, const Slots& before, const Slots& after)> MayWrite;
  // Whether its holder may call on it to the others, and nobody else may. Empty: on a personal
  // object its holder may, and on a shared one everybody.
  std::function<bool(const RelayMember& caller)> MayCall;
  // Calls that tell of something in the city, which has to have confirmed it.
  std::vector<std::string_view> ConfirmedCalls;
  // Hears of all that is kept of it.
  std::function<void(const Slots& slots)> OnWritten;
  // From when on the session's master has to go on with it, while nothing in the session changes;
  // INFINITY for never.
  std::function<double()> AwaitsMasterFrom;

  // Somebody's body. A member has one.
  bool IsBody = false;
  // The template that those get in place of an unseen body who may not hide.
  const char* SeenAs = nullptr;
};

// What the relay sees to for a call to the whole session that names somebody's body and one of the
// place's things. Any other call may be made by everybody, within RelayAccount::SessionCalls.
struct SessionCallRules {
  // A member speaks for their own body. Only the master answers, and each question once.
  enum class Part { Word, Question, Withdrawal, Yes, No };
  enum class Topic { Seat, Wheel, Switch, AllSwitches };

  bool IsAnswer() const { return Is == Part::Yes || Is == Part::No; }

  Part Is = Part::Word;
  Topic About = Topic::Seat;
};

// None for another call.
const SessionCallRules* FindSessionCallRules(std::uint32_t nameHash);

// Those of every template that has any. They may remember what happens in the session, which must
// outlive them.
std::map<std::string_view, TemplateRules> AllTemplateRules(const RelaySession& session);

}  // namespace Zorvan
