/*
 * Gives one person an app of their own and the steps by which they tap, walk, use things and find
 * the others. SignIn and OpenApp both build the phone with TurnOn and then call Listen, since chat
 * and sound belong to the app that was just made. The steps are coroutines that wait in the app's
 * time, so they move on only while somebody passes frames. ComeAsync ties them together: it clears
 * the screen and tries one way after another until IsThere holds. Host and guests of a room share
 * the rendezvous, through which the link reaches the guests.
 */
#include "tests/evening/random/Reveller.h"

#include <cmath>

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/events/roulette/InteractableRoulette.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/room/visit/UserRoomSceneParams.h"
#include "app/world/interactables/InteractableObjectManager.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "engine/audio/AudioMixer.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RectTransform.h"
#include "tests/evening/MortalTown.h"
#include "tour/AtHome.h"

namespace Zorvan {

namespace {

// An attempt gets this long to succeed before ComeAsync makes another.
constexpr double SecondsBetweenAttempts = 12;
constexpr const char* ShelfQuestion = "本を取りますか";

// Asks the town directly and not through the phone, so a cut or slow line has no effect here.
HttpResponse Get(MortalTown& town, const std::string& url) {
  return town.Address().HttpHandler({.Method = "GET", .Url = url});
}

}  // namespace

// --- The phone.

Reveller::Reveller(int number, std::string folder, MortalTown& town, AppDriver& clock,
                   Rendezvous& rendezvous)
    : Number(number),
      _folder(std::move(folder)),
      _town(town),
      _clock(clock),
      _rendezvous(rendezvous) {}

Reveller::~Reveller() {
  if (IsOn()) _phone->GetApp().Close();
}

void Reveller::TurnOn() {
  PlatformOptions options = _town.Address();
  options.Folder = _folder;
  // Both handlers share the line and look at it for each request, so a cut works at once without
  // new options.
  options.HttpHandler = [answer = options.HttpHandler, line = _line](const HttpRequest& request) {
    return line->IsCut ? HttpResponse::NoConnection("cut") : answer(request);
  };
  // There and back, plus jitter: a delay of 0.2 and a jitter of 0.04 make 0.44 seconds. On a cut
  // line the failure comes after one second.
  options.HttpDelay = [line = _line](const HttpRequest&) {
    return line->IsCut ? 1 : 2 * line->Delay + line->Jitter;
  };
  _phone.emplace(*_town, options);
  _backToClock.emplace(_clock.GetApp());
  _phone->GetApp().Time().SetWallClock(_clock.GetApp().Time().WallClock());
  _phone->StepWith(_clock);
  // The line may have changed while there was no phone to tell, so the new one is told now.
  ApplyLine();
}

// Names follow the number: 0 is A, 2 is C. The ids are kept here because they have to survive the
// phone.
void Reveller::SignIn(bool isPerformer) {
  TurnOn();
  _phone->SignIn({.Name = std::string(1, 'A' + Number), .IsPerformer = isPerformer});
  UserId = _phone->UserId;
  CharacterId = _phone->CharacterId;
  Listen();
}

// A new phone doesn't know whose it is, so it gets the ids from the first sign-in. Its folder is
// the same as before.
void Reveller::OpenApp() {
  TurnOn();
  _phone->UserId = UserId;
  _phone->CharacterId = CharacterId;
  _phone->OpenApp();
  Listen();
}

void Reveller::Listen() {
  // The managers are found through the current app, so this phone's app has to be the current one
  // while subscribing.
  const App::Scope scope(_phone->GetApp());
  LiveSessionManager::Instance()->Chat().OnChatUpdateStream().Subscribe(
      LiveSessionManager::Instance().Get(),
      [this](const ChatSessionManager::Line& line) { Read.push_back(line.Payload.Message); });
  Platform::Current().Audio().Output().Add([this](std::span<const float> sound) {
    for (const float sample : sound) Heard = std::max(Heard, std::abs(sample));
  });
}

// The line is cut before the app closes, so that no farewell gets out, and then gets its former
// state back for the next phone. The task, the scope and the phone go in this order, the reverse
// of how they came.
void Reveller::Kill() {
  const bool wasCut = std::exchange(_line->IsCut, true);
  ApplyLine();
  _town.LoseTouch([this] { _phone->GetApp().Close(); });
  _line->IsCut = wasCut;
  _doing = {};
  _backToClock.reset();
  _phone.reset();
}

void Reveller::ApplyLine() {
  if (IsOn()) _phone->In([this] { MemoryNetwork::Current().Weather() = *_line; });
}

// --- Steps.

Task<> Reveller::Wait(double seconds) {
  // Every step waits through here, so GiveUp can end a deed at whatever wait it has reached.
  // Unscaled time keeps the waits independent of the app's time scale.
  return Delay(seconds, _hurry.Token(), TimeKind::Unscaled);
}

// The waits put the beginning and the end of the touch into different frames. The place is worked
// out once, so the finger doesn't follow a control that moves.
Task<> Reveller::TapAsync(std::string control) {
  if (!_phone->CanPress(control)) co_return;
  const RectTransform* rect = RectTransform::Of(_phone->Find(control));
  const Vector2 place = rect->ToScreen(rect->LocalRect().Center());
  Input::Current().FeedTouch(0, TouchPhase::Began, place);
  co_await Wait(0.03);
  Input::Current().FeedTouch(0, TouchPhase::Ended, place);
  co_await Wait(0.05);
}

void Reveller::Hold(Key key, bool isDown) {
  _phone->In([&] { Input::Current().FeedKey(key, isDown); });
}

Task<> Reveller::PressKeyAsync(Key key, double seconds) {
  Hold(key, true);
  co_await Wait(seconds);
  Hold(key, false);
}

bool Reveller::IsTyping() {
  return _phone->In([] {
    const SceneObject* selected = EventSystem::Current().Selected();
    const auto* field = selected ? selected->Get<InputField>() : nullptr;
    return field && field->IsEditing();
  });
}

Task<> Reveller::ClearScreenAsync() {
  // The order counts: of several controls that can be pressed, the first in this list is tapped.
  std::vector<std::string> closing{"header/closeButton", "OkCancelDialog(Clone)/okButton",
                                   "OkDialog(Clone)/okButton", "okButton",
                                   "EmotePanel(Clone)/closeButton"};
  closing.insert(closing.end(), std::begin(GreetingButtons), std::end(GreetingButtons));
  // A line that found no way stands in its field again, which keeps the keys.
  if (IsTyping()) co_await PressKeyAsync(Key::Escape);
  // Closes one layer at a time and leaves half a second for the next to show. Six rounds are the
  // limit, so a dialog that keeps returning can't hold anybody forever.
  for (int layers = 0; layers < 6; ++layers) {
    // Whoever takes the book reads it for the rest of the evening.
    if (_phone->IsTextShown(ShelfQuestion)) co_await TapAsync("cancelButton");
    const auto next = std::ranges::find_if(
        closing, [this](const std::string& control) { return _phone->CanPress(control); });
    if (next == closing.end()) co_return;
    co_await TapAsync(*next);
    co_await Wait(0.5);
  }
}

// A short step forward ends the use of a thing. It may take up to 3 seconds, 30 waits of a tenth,
// and then the caller goes on regardless.
Task<> Reveller::GetUpAsync() {
  const auto isUsing = [this] {
    return _phone->Player() && _phone->Player()->IsObjectInteracting();
  };
  if (!isUsing()) co_return;
  co_await PressKeyAsync(Key::W, 0.1);
  for (int tenths = 0; tenths < 30 && isUsing(); ++tenths) co_await Wait(0.1);
}

Task<> Reveller::UseAsync(int thing) {
  co_await GetUpAsync();
  const std::vector<InteractableObject*> things = Things();
  if (things.empty() || !_phone->Player()) co_return;
  // Any number from a plan that isn't negative fits: 12 among five things is the one at index 2.
  const InteractableObject& wanted = *things[thing % things.size()];
  const SceneObject& object = *wanted.Owner();
  const bool isWheel = dynamic_cast<const InteractableRoulette*>(&wanted) != nullptr;
  // The wheel is approached from farther away than other things, and from the ground instead of
  // its own height.
  Vector3 front = object.Position() + object.Forward() * (isWheel ? 1.7f : 0.7f);
  if (isWheel) front.Y = 0;
  const Vector3 way = object.Position() - front;
  // Turns the person towards the thing. If it faces along +Z, the way back to it is (0, 0, -0.7),
  // and atan2 gives 180 degrees.
  PutAt(front, std::atan2(way.X, way.Z) * 180 / M_PI);
  co_await Wait(1.6);
  co_await PressKeyAsync(Key::F);
  co_await Wait(0.4);
  // Does nothing for things that don't ask first, since TapAsync ignores a control that can't be
  // pressed.
  co_await TapAsync("OkCancelDialog(Clone)/okButton");
  co_await Wait(0.5);
}

// Without a player, as between scenes, nothing happens. The camera is given the character anew
// after the jump.
void Reveller::PutAt(Vector3 place, float heading) {
  const App::Scope scope(_phone->GetApp());
  const Ref<CharacterBase> player = _phone->Player();
  if (!player) return;
  player->AvatarController()->SetPosAndRot(place, Quaternion::FromEuler({0, heading, 0}));
  MainSystem::Instance()->CharacterCameraManager->SetCharacter(player);
}

// --- The way to the others.

bool Reveller::IsTravelling() {
  return _phone->In([] { return MainSystem::Instance()->SceneTransition->IsChangingScene(); });
}

bool Reveller::IsInSession() {
  return _phone->In([] {
    const Ref<LiveSessionManager> session = LiveSessionManager::Instance();
    return session->IsAlreadyJoinedSession() && session->MemberManager().LocalMembers().size() == 1;
  });
}

// The scene, the player and the session are asked first, because an area id alone doesn't show
// that one has arrived. Spawn point 10101 belongs to area 101.
bool Reveller::IsThere() {
  if (!IsOn() || IsTravelling() || !_phone->Player() || !IsInSession()) return false;
  if (_rendezvous.IsRoom()) return _phone->SceneName() == "UserRoom";
  const int area = _phone->In([] { return PlayerDataManager::Current().CurrentAreaId(); });
  return area == _rendezvous.SpawnPoint / 100;
}

Task<> Reveller::ComeAsync(double patience) {
  const Clock& clock = _clock.GetApp().Time();
  const double start = clock.RealTime();
  // The host goes on even when already in the room, until the link for the others is there.
  const auto isWanting = [this] { return !IsThere() || OwesInvitation(); };
  // Starting at -100 lets the first attempt begin without the pause of 12 seconds.
  for (double lastAttempt = -100; isWanting() && clock.RealTime() < start + patience;) {
    co_await Wait(0.4);
    co_await ClearScreenAsync();
    const std::string scene = _phone->SceneName();
    // After an attempt at 40 the next comes at 52 at the earliest, and none while the scene is
    // changing. The screen is cleared all the same, because a dialog may block the way.
    if (IsTravelling() || clock.RealTime() < lastAttempt + SecondsBetweenAttempts) continue;
    if (scene == "Title") {
      co_await TapAsync("loginToContinueButton");
      co_await TapAsync("guestLoginButton");
      co_await Wait(2);
      continue;
    }
    lastAttempt = clock.RealTime();
    SceneTransitionManager& journey = *MainSystem::Instance()->SceneTransition;
    if (!_rendezvous.IsRoom()) {
      if (const auto way = WarpParamsBuilder::TryBuildWarpParam(_rendezvous.SpawnPoint))
        way->Go({.NeedConfirmAssetDownload = false});
    } else if (Number > 0) {
      // A guest without a link can only wait, and looks again after the usual pause.
      if (!_rendezvous.Invitation.empty())
        journey.GoTo("UserRoom", UserRoomSceneParams::FromLink(_rendezvous.Invitation));
    } else if (scene == "MyRoom") {
      // Each opening has a link of its own.
      _rendezvous.Invitation.clear();
      // The old link has just been cleared, so guests don't follow it, and OwesInvitation holds
      // until the new one is copied.
      for (const char* button : {"inviteButton", "inviteShareButton"}) {
        co_await TapAsync(button);
        co_await Wait(0.6);
      }
    } else if (scene == "UserRoom") {
      co_await CopyInvitationAsync();
      // No pause is needed here: if the copy brought nothing, the host tries again in the next
      // round.
      lastAttempt = -100;
    } else {
      journey.GoTo("MyRoom");
      lastAttempt = -100;
    }
  }
}

bool Reveller::OwesInvitation() const {
  return _rendezvous.IsRoom() && Number == 0 && _rendezvous.Invitation.empty();
}

// The dialog with it opens by itself in a room that has just been opened.
Task<> Reveller::CopyInvitationAsync() {
  if (!_phone->CanPress("linkCopyButton")) {
    co_await TapAsync("shareButton");
    co_await Wait(1);
  }
  // Emptied first, so that an older text isn't taken for the link. If the button copies nothing,
  // the invitation stays empty and the host still owes it.
  Input::Current().SetClipboard({});
  co_await TapAsync("linkCopyButton");
  co_await Wait(2);
  // As a browser follows it, up to the address that opens the app.
  std::string link = Input::Current().Clipboard();
  while (link.starts_with("http")) link = Get(_town, link).Headers.Get("Location");
  _rendezvous.Invitation = link;
  co_await TapAsync("closeButton");
}

// Empty when the scene has no manager. The pointers own nothing, so UseAsync takes what it needs
// from them before its next wait.
std::vector<InteractableObject*> Reveller::Things() {
  std::vector<InteractableObject*> things;
  const auto* manager = _phone->GetApp().Scenes().FindFirst<InteractableObjectManager>();
  if (!manager) return things;
  for (const Ref<InteractableObject>& thing : manager->InteractableObjects()) {
    if (thing) things.push_back(thing.Get());
  }
  return things;
}

}  // namespace Zorvan
