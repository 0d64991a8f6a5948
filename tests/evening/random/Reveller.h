#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/input/Input.h"
#include "engine/realtime/transport/NetworkWeather.h"
#include "tour/Visitor.h"

namespace Zorvan {

class InteractableObject;
class MortalTown;

// Where people want to be: an area, or the room that the first of them opens to the others.
struct Rendezvous {
  static constexpr std::int32_t OpenRoom = 0;

  bool IsRoom() const { return SpawnPoint == OpenRoom; }

  std::int32_t SpawnPoint = OpenRoom;
  // The link to the room as it was last opened.
  std::string Invitation = {};
};

// Somebody who spends an evening among others, with a phone and a line of their own. What they do
// are tasks of their app: nobody waits for anybody, and an app that is killed takes them along.
class Reveller {
 public:
  Reveller(int number, std::string folder, MortalTown& town, AppDriver& clock,
           Rendezvous& rendezvous);
  ~Reveller();

  // --- The phone.
  void SignIn(bool isPerformer);
  void OpenApp();
  // As a system does that needs the memory: nobody hears a word.
  void Kill();
  bool IsOn() const { return _phone.has_value(); }
  Visitor& Phone() { return *_phone; }
  NetworkWeather& Line() { return *_line; }
  // For what the app sends from now on.
  void ApplyLine();

  // --- One thing after the other.
  template <class F>
  void Begin(F deed) {
    _hurry = CancelSource();
    _doing = Phone().In(deed);
    // What can't be done is left.
    _doing.State()->MarkObserved();
  }
  bool IsBusy() const { return _doing.IsPending(); }
  void GiveUp() { _hurry.Cancel(); }

  // --- For what they do: steps that wait in the app's own time.
  Task<> Wait(double seconds);
  // Nothing happens when it can't be pressed.
  Task<> TapAsync(std::string control);
  void Hold(Key key, bool isDown);
  Task<> PressKeyAsync(Key key, double seconds = 0.05);
  // Answers and closes whatever lies over the screen.
  Task<> ClearScreenAsync();
  Task<> GetUpAsync();
  Task<> UseAsync(int thing);
  // To the others, from wherever they are.
  Task<> ComeAsync(double patience = 150);
  void PutAt(Vector3 place, float heading = 0);

  bool IsTravelling();
  bool IsThere();
  std::vector<InteractableObject*> Things();

  const int Number;
  std::string UserId, CharacterId;
  // Where they stood when all had met.
  Vector3 FirstPlace;
  // Lines of chat since somebody last looked.
  std::vector<std::string> Read;
  // The loudest that came out of the phone since then.
  float Heard = 0;

 private:
  void TurnOn();
  void Listen();
  bool IsInSession();
  bool IsTyping();
  // The host of the room has not yet told the others how to get there.
  bool OwesInvitation() const;
  Task<> CopyInvitationAsync();

  const std::string _folder;
  MortalTown& _town;
  AppDriver& _clock;
  Rendezvous& _rendezvous;
  // The phone's requests may outlive a reveller by a frame.
  const std::shared_ptr<NetworkWeather> _line = std::make_shared<NetworkWeather>();
  std::optional<Visitor> _phone;
  std::optional<App::Scope> _backToClock;
  CancelSource _hurry;
  Task<> _doing;
};

}  // namespace Zorvan
