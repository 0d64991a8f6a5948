#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

class RelaySession;
struct Admission;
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

  // To spawn, hold and write it. It is asked again at each write, and of who is to inherit it.
  std::function<bool(const Admission& member)> MayHave = [](const Admission&) { return true; };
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
  // Whether it is the session's master who has to go on with it now.
  std::function<bool()> AwaitsMaster;

  // Somebody's body. A member has one.
  bool IsBody = false;
  // The template that those get in place of an unseen body who may not hide.
  const char* SeenAs = nullptr;
};

// Those of every template that has any. They may remember what happens in the session, which must
// outlive them.
std::map<std::string_view, TemplateRules> AllTemplateRules(const RelaySession& session);

}  // namespace Zorvan
