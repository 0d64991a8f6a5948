/*
 * Plays the app at random with one or two simulated visitors and prints whatever goes wrong. Begin
 * prepares a place and its people, Act then rolls one action per round, and at the end ComeToRest
 * tries to get out by ordinary means and CheckBooks compares the app with the database.
 * Environment variables choose the seed, place and length, and every roll comes from one
 * generator. Faults are collected and printed instead of failing an expectation, so the RESULT
 * line carries the outcome. Failures caused by the network troubles it makes itself are only
 * noted.
 */
#include <cstdio>
#include <cstdlib>
#include <random>

#include "app/api/facade/NetworkClient.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/npc/people/INPCController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "app/user/UserData.h"
#include "app/world/interactables/InteractableObject.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"
#include "engine/input/Input.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "engine/store/Database.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Selectable.h"
#include "engine/window/Screen.h"
#include "tour/AtHome.h"
#include "tour/Cast.h"
#include "tour/FriendSteps.h"
#include "tour/HomeSteps.h"
#include "tour/ItemBoxSteps.h"
#include "tour/ShopSteps.h"
#include "tour/ThingSteps.h"

namespace Zorvan {
namespace {

// The fallback is for a variable that isn't set; one that is set but isn't a number gives 0.
int Env(const char* name, int otherwise) {
  const char* text = std::getenv(name);
  return text ? std::atoi(text) : otherwise;
}

class TmpMonkeyaTest : public testing::Test {
 protected:
  // One generator for all choices: an added or dropped roll shifts each one after it, so an old
  // seed then plays a different round.
  std::mt19937 Random{static_cast<unsigned>(Env("SEED", 1))};
  std::string Place = std::getenv("PLACE") ? std::getenv("PLACE") : "home";
  Outing Out;
  std::vector<Visitor*> People;
  // Each buyer is made with a reference to its visitor, so they are cleared before the outing
  // ends.
  std::vector<std::unique_ptr<WillingBuyer>> Buyers;
  // How many of each visitor's failures have been printed. Like the other pairs here it is indexed
  // by the place in People, so there is room for two.
  std::size_t Told[2] = {0, 0};
  int Action = 0;
  std::vector<std::string> Faults;
  int AtTitle[2] = {0, 0};
  // Which visitors were marked as logged in with an id, so that Return can put the mark back after
  // a guest login.
  bool HasId[2] = {false, false};
  int Spawn = 10101;

  // From 0 to n - 1; n may not be 0, so lists are checked for being empty before a pick.
  std::size_t Pick(std::size_t n) { return Random() % n; }
  // With 30, the numbers 0 to 29 out of 100 say yes; 0 is never and 100 is always.
  bool Chance(int percent) { return static_cast<int>(Pick(100)) < percent; }

  // Time is read from the first visitor's clock, or is 0 before anybody has come.
  void Note(const std::string& what, int who = 0) {
    std::printf("#%d %.2f %d %s\n", Action, People.empty() ? 0 : People[0]->GetApp().Time().RealTime(), who, what.c_str());
    // Flushed at once, so the last action is in the log even if the next one crashes.
    std::fflush(stdout);
  }
  void Fault(const std::string& what) {
    Faults.push_back(what);
    std::printf("FAULT %s\n", what.c_str());
    std::fflush(stdout);
  }
  // Tells by the wording whether a failure is one that a bad network explains; such failures are
  // notes, not faults.
  static bool IsWeather(const std::string& failure) {
    for (const char* part : {"HTTP status", "No connection", "lost"}) if (failure.find(part) != std::string::npos) return true;
    return false;
  }
  // Told moves on with each failure, so calling this after every action prints each one once.
  void TellFailures() {
    for (std::size_t i = 0; i < People.size(); ++i)
      for (; Told[i] < People[i]->Failures.size(); ++Told[i])
        if (IsWeather(People[i]->Failures[Told[i]])) Note("reported " + People[i]->Failures[Told[i]]);
        else Fault("FAILURE " + std::to_string(i) + " " + People[i]->Failures[Told[i]]);
  }

  Visitor& Come(std::int32_t spawn, VisitorProfile profile, bool hasId) {
    Visitor& one = Out.SignIn(profile);
    // The gift goes into the history and the balance together; CheckBooks later expects their sums
    // to agree.
    Out.Town().Edit([&](Database& db) {
      db.Run("INSERT INTO currency_history (account_id, amount, package_id, reason, count, created_at) "
             "SELECT id, 20000, 0, 'gift', 1, ? FROM accounts WHERE user_id = ?", Out.Now(), one.UserId);
      db.Run("UPDATE accounts SET balance = balance + 20000 WHERE user_id = ?", one.UserId);
    });
    one.GoTo(spawn);
    // Must come before the visitor is added, while the size of People is still this one's index.
    HasId[People.size()] = hasId;
    if (hasId) one.In([&] { MainSystem::Instance()->PlayerData->User->SetLogInState(one.UserId, true); });
    one.Await([] { return NetworkClient::Current().RequestCurrencyGet(0); });
    Buyers.push_back(std::make_unique<WillingBuyer>(one, "http://city.test"));
    People.push_back(&one);
    return one;
  }

  void Menu(Visitor& one, const char* button) {
    one.Tap("GlobalSideMenuControls/button");
    one.Tap(std::string(button) + "/button");
    one.Step(1);
  }

  // Back from the title, where rounds of these places have nothing to do.
  void Return(Visitor& one, int who) {
    Note("return", who);
    // Takes away any cut or refusal still waiting, which could otherwise spoil the login.
    Calm();
    one.GetApp().SetPaused(false);
    one.Step(2);
    one.In([&] { MainSystem::Instance()->PlayerData->User->SetLogInState(one.UserId, false); });
    // Tries up to 30 times to reach the login button: the title is forced on every sixth try and
    // back is pressed on every second, to close what lies over it.
    for (int i = 0; i < 30 && !one.CanPress("guestLoginButton"); ++i) {
      if (i % 6 == 0) one.In([] { MainSystem::Instance()->SceneTransition->GoTo(SceneTransitionManager::TITLE_SCENE, nullptr, {.IsForced = true}); });
      one.Step(1.5);
      if (i % 2) one.PressBack();
    }
    // Copied first, because the login may put another id into the visitor; that is noted and play
    // goes on.
    const std::string id = one.UserId;
    one.LogInAsGuest(who ? Riku : Mio);
    if (one.UserId != id) Note("somebody new", who);
    one.GoTo(Spawn);
    if (HasId[who]) one.In([&] { MainSystem::Instance()->PlayerData->User->SetLogInState(one.UserId, true); });
  }

  // Empty for a place without a menu of its own; Begin and Reopen take that as nothing to open.
  std::string MenuOf() const {
    static const std::map<std::string, const char*> menus{{"editor", "SideMenuMyRoomCustomizeButton"}, {"avatar", "SideMenuDressUpButton"},
      {"itembox", "SideMenuItemBoxButton"}, {"shop", "SideMenuShopButton"}, {"friends", "SideMenuFriendButton"}, {"manage", "SideMenuManagementButton"},
      {"profile", "SideMenuProfileButton"}, {"move", "SideMenuMoveButton"}, {"map", "SideMenuFullMapButton"}, {"news", "SideMenuNewsButton"}};
    const auto menu = menus.find(Place);
    return menu == menus.end() ? "" : menu->second;
  }

  void Begin() {
    const std::map<std::string, int> spawns{{"plaza", 10101}, {"plaza2", 10105}, {"street", 10201}, {"street2", 10203}, {"greenhouse", 10301},
      {"roof", 10401}, {"gallery", 10501}, {"hill", 11001}, {"lounge", 12001}, {"house", 12101}};
    const auto spawn = spawns.find(Place);
    // A place without a spawn, such as "home" or "shop", starts at 10101.
    int at = spawn == spawns.end() ? 10101 : spawn->second;
    const bool isLive = Place == "live" || Place == "lounge" || Place == "house" || Place == "tower" || Place == "manage";
    if (Place == "live") at = 12001;
    Spawn = at;
    VisitorProfile mio = Mio, riku = Riku;
    // No roll is made when the place decides already, so the same seed rolls differently from
    // place to place.
    riku.IsPerformer = isLive || Chance(30);
    mio.IsPerformer = Place == "manage" || Chance(20);
    const bool isTwo = isLive || Env("TWO", 0) || Chance(12);
    Visitor& first = Come(at, mio, true);
    if (isTwo) {
      Visitor& second = Come(at, riku, Chance(75));
      if (Chance(60)) Befriend(first, second);
      if (isLive && Place != "tower" && Place != "manage") {
        Out.Town().Edit([&](Database& db) {
          // The area is the spawn without its last two digits: 12001 gives 120. It stays open for
          // eight hours, longer than a round is meant to last.
          db.Run("INSERT INTO live_areas (performer_id, area_id, custom_room_id, portal_text, expires_at) VALUES (?, ?, '', '弾き語りの夜', ?)",
                 second.CharacterId, at / 100, Out.Now().AddHours(8));
        });
      }
      if (isLive) {
        int n = 0;
        for (int item : {7001, 7002, 7003, 7004, 7012, 7013}) {
          Out.Town().Edit([&](Database& db) {
            // The counter gives each of the six items an id of its own, "gift 1" to "gift 6".
            db.Run("INSERT INTO items (item_id, character_id, master_item_id, created_at) VALUES (?, ?, ?, ?)",
                   "gift " + std::to_string(++n), first.CharacterId, item, Out.Now());
          });
        }
      }
    }
    for (const char* name : {"ハルカ", "Luna"}) AddFriendship(Out.Town(), first.CharacterId, AddResident(Out.Town(), name));
    AddFriendRequest(Out.Town(), AddResident(Out.Town(), "ソラ"), first.CharacterId);
    // The second visitor is there, as "tower" counts as live. The room is opened and the stream
    // started before either enters.
    if (Place == "tower") {
      const BuildingArea room = OpenStreamRoom(*People[1], 1 + static_cast<int>(Pick(2)));
      StartStream(*People[1]);
      EnterRoom(*People[1], room);
      EnterRoom(*People[0], room);
    }
    if (Place == "lobby") EnterLobby(first);
    const std::string menu = MenuOf();
    // Home, editor and avatar need the visitor's own room; the other menus, the album and the
    // camera are opened from there half of the time.
    if (Place == "home" || Place == "editor" || Place == "avatar" || (!menu.empty() && Chance(50)) || ((Place == "album" || Place == "camera") && Chance(50))) GoHome(first);
    if (!menu.empty()) Menu(first, menu.c_str());
    if (Place == "camera" || Place == "album") { first.Tap("CameraButton/button"); first.WaitFor("captureButton"); first.Step(1); }
    if (Place == "album") {
      // Three pictures are taken first, so the album has something to show.
      for (int i = 0; i < 3; ++i) { first.Tap("captureButton"); first.Step(1.5); }
      first.Tap("prevButton");
    }
    const double delays[] = {0.1, 0.25, 0.7, 1.5};
    // Picked only now, so the preparations above ran without added delay; Calm puts it into force.
    Delay = delays[Pick(4)];
    Calm();
    Note("delay " + std::to_string(Delay));
    TellFailures();
  }
  // Opens the place's menu again in case play has wandered off. It asks before each press, so a
  // covered button ends the attempt instead of throwing.
  void Reopen(Visitor& one) {
    const std::string button = MenuOf();
    if (button.empty() || !one.CanPress("GlobalSideMenuControls/button")) return;
    Note("reopen");
    one.Press("GlobalSideMenuControls/button");
    one.Step(1 + Delay);
    if (one.CanPress(button + "/button")) one.Press(button + "/button");
    // The short wait lets the next action hit the menu while it is still opening.
    one.Step(Chance(50) ? 1 : 0.1);
  }
  // Counting from 1000 gives the numbers equal length, so the pictures sort in the order they were
  // taken.
  void Look() {
    if (!Env("LOOK", 0)) return;
    for (std::size_t i = 0; i < People.size(); ++i)
      People[i]->SavePicture("/tmp/monkeya/look/" + Place + "-" + std::to_string(Env("SEED", 1)) + "-" + std::to_string(1000 + Action) + "-" + std::to_string(i) + ".png");
  }

  // Gathers what reacts to a press now. The pointers hold only as long as the scene does, so the
  // list is made anew for each use.
  std::vector<SceneObject*> Controls(Visitor& one) {
    std::vector<SceneObject*> found;
    one.In([&] {
      for (Selectable* each : one.GetApp().Scenes().FindAll<Selectable>()) {
        const std::string& name = each->Owner()->Name();
        // These two would end the session or the account, so they are left out.
        if (name == "logoutButton" || name == "accountDeleteButton" || !each->Reacts()) continue;
        found.push_back(each->Owner());
      }
    });
    return found;
  }
  // Names a control by its parent and the nearest clone above, skipping what lies between: a
  // button in Row in List in Shop(Clone) reads "Shop(Clone)/Row/button".
  static std::string PathOf(SceneObject* one) {
    std::string path = one->Name();
    for (SceneObject* up = one->Parent(); up && path.size() < 90; up = up->Parent()) {
      if (up->Name().find("(Clone)") != std::string::npos || up == one->Parent()) path = up->Name() + "/" + path;
      if (up->Name().find("(Clone)") != std::string::npos) break;
    }
    return path;
  }

  // Draws controls without putting them back, up to 12, until one can be pressed; false means
  // nothing was.
  bool PressOne(Visitor& one, int who) {
    std::vector<SceneObject*> all = Controls(one);
    for (int tries = 0; tries < 12 && !all.empty(); ++tries) {
      const std::size_t at = Pick(all.size());
      SceneObject* control = all[at];
      all.erase(all.begin() + static_cast<std::ptrdiff_t>(at));
      const std::string path = PathOf(control);
      // Scroll bars, legal links and most of the title lead nowhere new, so 85 of 100 draws of
      // them are passed over.
      const bool isDull = path.ends_with("/Scrollbar") || path.find("legalLinks") != std::string::npos || path.starts_with("ElPanel") ||
                          (path.starts_with("TitleScene") && path.find("login") == std::string::npos);
      if (isDull && Chance(85)) continue;
      // Asked before the press, which may destroy the control.
      const bool isField = one.In([&] { return control->Get<InputField>() != nullptr; });
      try {
        const std::string cover = one.In([&] { return Cover(one, control); });
        // Under something else or off the screen, a finger couldn't reach it, so another is drawn.
        if (!cover.empty()) continue;
        Note("press " + path, who);
        one.Press(control);
        if (isField && Chance(80)) {
          // Chosen to upset a field: joined emoji, a line break, an empty text, markup, format
          // marks, a long name and numbers at the edges.
          static const char* texts[] = {"こんばんは！", "a", "", "1", "👨‍👩‍👧 ねこ\nいぬ", "<b>x</b> {0} %s", "とてもながいなまえのひとがここにいるのですがどうしますか", "0", "99999", "http://city.test/x?y=1"};
          const std::string text = texts[Pick(std::size(texts))];
          Note("type " + text, who);
          one.In([&] { Input::Current().FeedText(text); });
          one.Frames(2);
          if (Chance(50)) Key1(one, Key::Enter, who);
        }
        return true;
      } catch (const DriveError&) {
      }
    }
    return false;
  }
  static std::string Cover(Visitor& one, SceneObject* control);
  void Key1(Visitor& one, Key key, int who) {
    Note("key " + std::to_string(static_cast<int>(key)), who);
    one.In([&] { Input::Current().FeedKey(key, true); });
    // Mostly a short tap of the key, otherwise held for 0.4 seconds.
    one.Step(Chance(70) ? 0.02 : 0.4);
    one.In([&] { Input::Current().FeedKey(key, false); });
    one.Step();
  }

  // Picks a thing, zone, avatar or resident and walks up to it, stands by it or taps it.
  void DoInWorld(Visitor& one, int who) {
    std::vector<std::pair<std::string, Vector3>> places;
    one.In([&] {
      auto& scenes = one.GetApp().Scenes();
      for (auto* each : scenes.FindAll<InteractableObject>()) places.emplace_back(each->Owner()->Name(), each->Owner()->Position());
      for (auto* each : scenes.FindAll<PlayerZone>()) places.emplace_back("zone " + each->Owner()->Name(), each->Owner()->Position());
      // Each avatar is listed three times, so people are picked more often than things.
      for (int i = 0; i < 3; ++i)
      for (auto* each : scenes.FindAll<NetworkAvatarModel>()) places.emplace_back("avatar " + each->Owner()->Name(), each->Owner()->Position());
      // The interface has no owner of its own to ask, so the cast goes to the component behind it.
      for (auto* each : scenes.FindAll<INPCController>()) places.emplace_back("npc", dynamic_cast<Component*>(each)->Owner()->Position());
    });
    if (places.empty() || !one.Player()) return;
    const auto [name, place] = places[Pick(places.size())];
    try {
      switch (Pick(4)) {
        case 0: {
          Note("walk to " + name, who);
          const double until = one.GetApp().Time().RealTime() + 1 + static_cast<double>(Pick(10));
          // Ends after 1 to 10 seconds, or sooner if the player is gone or paused, as the place
          // may be out of reach.
          one.WalkTo(one.Player()->Owner(), place, 0.5f, [&] { return one.GetApp().Time().RealTime() > until || !one.Player() || one.Player()->IsPaused(); });
          break;
        }
        case 1:
        case 2: {
          // Between 0.3 and 1.4 off on both axes, so the visitor stands beside the thing at
          // varying distance.
          const Vector3 at = place + Vector3(0.3f + 0.1f * static_cast<float>(Pick(12)), 0, 0.3f + 0.1f * static_cast<float>(Pick(12)));
          Note("stand at " + name, who);
          // A paused or busy player may not be moved, and the tap is left out too.
          if (one.Player()->IsPaused() || one.Player()->IsObjectInteracting()) return;
          one.StandAt(at, 225);
          one.Step(0.7);
          // Having been placed there, the visitor goes on to tap; so three of four picks tap and
          // half of all stand there first.
          [[fallthrough]];
        }
        case 3:
          Note("tap " + name, who);
          // Aimed one unit above the place, as the position tends to be at a thing's foot.
          one.TapInWorld(place + Vector3(0, 1, 0));
          if (Chance(60)) one.TapInWorld(place + Vector3(0, 1, 0));
          if (Chance(30)) Key1(one, Key::F, who);
      }
    } catch (const DriveError& error) {
      Note(std::string("(") + error.what() + ")", who);
    }
  }

  // Spoils the network in one of six ways: a cut that lasts a while, or one next call that is
  // refused, fails, gets lost, comes late or finds no connection.
  void Trouble(Visitor& one, int who) {
    switch (Pick(6)) {
      case 0: {
        const double seconds = static_cast<double>(1 + Pick(12));
        Note("no network for " + std::to_string(seconds), who);
        // Realtime traffic and web calls run over separate networks here, so both have to be cut.
        one.In([] { MemoryNetwork::Current().Weather().IsCut = true; });
        Out.Town().Script().Always("*", CityScript::NoConnection());
        for (double t = 0; t < seconds; t += 1) {
          one.Step(Chance(50) ? 1 : 0.5);
          // Pressing on while cut off is the point: screens must cope with calls that can't go
          // out.
          if (Chance(60)) PressOne(one, who);
        }
        Calm();
        break;
      }
      case 1: Note("next call refused", who); Out.Town().Script().Once("*", CityScript::Status(400, "{}")); break;
      case 2: Note("next call fails", who); Out.Town().Script().Once("*", CityScript::Status(500)); break;
      case 3: Note("next answer lost", who); Out.Town().Script().Once("*", CityScript::Lost()); break;
      // From 0.5 to 7.5 seconds late.
      case 4: Note("next answer late", who); Out.Town().Script().Once("*", CityScript::Late(0.5 + static_cast<double>(Pick(8)))); break;
      case 5: Note("next call unconnected", who); Out.Town().Script().Once("*", CityScript::NoConnection()); break;
    }
  }
  // The network as it usually is in this round.
  double Delay = 0;
  // Clears the whole script, single troubles still waiting included, then sets the round's usual
  // delay again.
  void Calm() {
    Out.Town().Script().Clear();
    if (Delay > 0) Out.Town().Script().Always("*", CityScript::Late(Delay));
    // Assigning a whole new weather also ends a cut. Realtime gets a third of the delay: 1.5
    // seconds for calls means 0.5 here.
    for (Visitor* one : People) one->In([&] { MemoryNetwork::Current().Weather() = {.Delay = Delay / 3}; });
  }

  // In the frames of a slow phone.
  void Pass(double seconds) {
    // Frames of 0.06 seconds: 0.15 passes as 0.06, 0.06 and 0.03. Stopping at 0.001 avoids an
    // extra frame for a rounding rest.
    for (; seconds > 0.001; seconds -= 0.06) {
      // Both apps advance within the same turn, so their clocks stay side by side.
      for (Visitor* one : People) {
        WaitForWorkers();
        one->GetApp().Time().Advance(std::min(seconds, 0.06));
        one->GetApp().RunFrame();
      }
    }
  }

  // One action by one visitor. Of 100 rolls 62 press, 10 go back, 12 act in the world, 3 turn the
  // screen, 3 hide the app, 5 may make trouble and 5 tap anywhere; then time passes.
  void Act() {
    const int who = static_cast<int>(Pick(People.size()));
    Visitor& one = *People[static_cast<std::size_t>(who)];
    // The sixth action that finds this visitor at the title brings them back; until then the title
    // is played like any other screen.
    if (one.SceneName() == "Title" && ++AtTitle[who] > 5) { AtTitle[who] = 0; Return(one, who); }
    const std::size_t dice = Pick(100);
    if (dice < 62) {
      PressOne(one, who);
      // Sometimes acts again almost at once, 0 to 13 frames later, to catch screens in the middle
      // of a change. After the first time another follows with even chance.
      for (int percent = 30; Chance(percent); percent = 50) {
        Note("at once", who);
        if (Chance(35)) one.PressBack(); else PressOne(one, who);
        one.Frames(static_cast<int>(Pick(14)));
      }
    } else if (dice < 72) {
      Note("back", who);
      one.PressBack();
      if (Chance(15)) one.PressBack();
    } else if (dice < 84) {
      if (one.SceneName() != "Title" && !one.SceneName().empty()) DoInWorld(one, who);
    } else if (dice < 87) {
      Note("turn", who);
      one.In([&] { Screen::Current().Turn(Screen::Current().IsLandscape() ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft); });
    } else if (dice < 90) {
      // A short look elsewhere, or 70 seconds away, long enough for connections to run out.
      const double seconds = Chance(70) ? 1.5 : 70;
      Note("hide for " + std::to_string(seconds), who);
      // Focus goes before the pause and comes back after it, so the app sees the two in mirrored
      // order.
      one.GetApp().SetFocused(false);
      one.GetApp().SetPaused(true);
      one.Step(Chance(50) ? 0.02 : seconds > 10 ? 3 : seconds);
      // The long absence is one jump of the clock instead of 70 seconds of frames.
      if (seconds > 10) one.GetApp().Time().Advance(seconds);
      one.GetApp().SetPaused(false);
      one.GetApp().SetFocused(true);
    } else if (dice < 95) {
      // Trouble comes only with seeds divisible by 3; with the others this roll just lets time
      // pass.
      if (Env("SEED", 1) % 3 == 0) Trouble(one, who);
    } else {
      const Vector2 point{static_cast<float>(Pick(1080)), static_cast<float>(Pick(1900))};
      Note("tap at " + std::to_string(point.X) + " " + std::to_string(point.Y), who);
      one.TapAt(point);
    }
    // A moment of up to 0.19 seconds, a pause of 0.3 to 0.99, or anything up to 2.97, so actions
    // land both during and after animations.
    Pass(Chance(30) ? 0.016 * static_cast<double>(1 + Pick(12)) : Chance(60) ? 0.3 + 0.01 * static_cast<double>(Pick(70)) : 0.03 * static_cast<double>(Pick(100)));
  }

  // Out means that the side menu can be opened or that one of the title's login buttons can be
  // pressed.
  bool IsFree(Visitor& one) { return one.CanPress("GlobalSideMenuControls/button") || one.CanPress("guestLoginButton") || one.CanPress("loginToContinueButton"); }

  // Somebody who wants to get out of wherever the round ended.
  void ComeToRest(Visitor& one, int who) {
    const double start = one.GetApp().Time().RealTime();
    one.GetApp().SetPaused(false);
    one.Step(3);
    for (int i = 0; !IsFree(one); ++i) {
      // After 150 seconds of the app's own time the visitor counts as stuck; the screen's text, a
      // picture and each control with what covers it are kept to find out why.
      if (one.GetApp().Time().RealTime() - start > 150) {
        Fault("STUCK " + std::to_string(who) + " in " + one.SceneName() + ": " + one.ReadScreen());
        one.SavePicture("/tmp/monkeya-" + Place + "-" + std::to_string(Env("SEED", 1)) + "-" + std::to_string(who) + ".png");
        for (SceneObject* each : Controls(one)) std::printf("  control %s %s\n", PathOf(each).c_str(), one.In([&] { return Cover(one, each); }).c_str());
        return;
      }
      bool pressed = false;
      // Presses the first greeting button that can be pressed. Without one, the turns go round:
      // wait, go back, press something at random.
      for (const char* button : GreetingButtons) if (!pressed && one.CanPress(button)) { Note(std::string("rest ") + button, who); one.Press(button); pressed = true; }
      if (!pressed && i % 3 == 1) { Note("rest back", who); one.PressBack(); }
      if (!pressed && i % 3 == 2) PressOne(one, who);
      Pass(2);
      TellFailures();
    }
  }

  std::int64_t Number(const std::string& query, const std::string& id) {
    std::int64_t number = 0;
    Out.Town().Edit([&](Database& db) { number = db.Number(query, id); });
    return number;
  }

  // Compares only where the side menu is at hand; at the title there is no character to look at.
  void CheckBooks(Visitor& one, int who) {
    if (one.SceneName() == "Title" || !one.CanPress("GlobalSideMenuControls/button")) return;
    one.Tap("GlobalSideMenuControls/button");
    // Leaves time for late answers to arrive before the numbers are read.
    one.Step(3);
    one.In([&] {
      const CharacterData& character = SignedIn::Character();
      const std::string& id = one.CharacterId;
      const auto balance = Number("SELECT balance FROM accounts WHERE character_id = ?", id);
      // The database disagreeing with itself is a fault; an app that lags behind it is only noted,
      // since its last answer may have been lost.
      if (balance != Number("SELECT sum(amount) FROM currency_history JOIN accounts ON accounts.id = account_id WHERE character_id = ?", id)) Fault("BOOKS history");
      if (character.Coin.Value() != balance) Note("coin in app " + std::to_string(character.Coin.Value()) + " city " + std::to_string(balance), who);
      const auto items = Number("SELECT count(*) FROM items WHERE character_id = ?", id);
      if (std::ssize(character.ItemInventory.AllItems()) != items) Note("items in app " + std::to_string(character.ItemInventory.AllItems().size()) + " city " + std::to_string(items), who);
    });
  }
};

// Says what keeps a finger from the middle of a control; empty means it can be reached.
std::string TmpMonkeyaTest::Cover(Visitor& one, SceneObject* control) {
  const RectTransform* rect = RectTransform::Of(control);
  SceneObject* hit = EventSystem::Current().ObjectAt(rect->ToScreen(rect->LocalRect().Center()));
  if (!hit) return "off the screen";
  // A hit on a part of the control, or on something the control is part of, counts as the control.
  if (hit == control || hit->IsBelow(control) || control->IsBelow(hit)) return {};
  return "under " + hit->Name();
}

TEST_F(TmpMonkeyaTest, Press) {
  std::string trouble;
  try {
    Begin();
  } catch (const std::exception& error) {
    Fault(std::string("BEGIN ") + error.what());
    People[0]->SavePicture("/tmp/monkeya/look/begin-" + Place + ".png");
    for (SceneObject* each : Controls(*People[0])) std::printf("  control %s %s\n", PathOf(each).c_str(), People[0]->In([&] { return Cover(*People[0], each); }).c_str());
  }
  // After a failed beginning no round is played, but the closing below still runs.
  if (Faults.empty()) {
    for (; Action < Env("STEPS", 150); ++Action) {
      try {
        // The 30th, 60th and so on, while every 12th action reopens the place's menu first.
        if (Action % 30 == 29) Look();
        if (Action % 12 == 11 && People[0]->SceneName() != "Title") Reopen(*People[Pick(People.size())]);
        Act();
      } catch (const DriveError& error) {
        // An action that couldn't be carried out is noted and the round goes on; other exceptions
        // aren't caught here.
        Note(std::string("(") + error.what() + ")");
      }
      TellFailures();
    }
    // Getting out is judged on the usual network, not under a trouble left over from the last
    // action.
    Calm();
    for (std::size_t i = 0; i < People.size(); ++i) {
      try {
        ComeToRest(*People[i], static_cast<int>(i));
        CheckBooks(*People[i], static_cast<int>(i));
      } catch (const DriveError& error) {
        Fault(std::string("REST ") + error.what());
      }
    }
    TellFailures();
  }
  Note("closing");
  Buyers.clear();
  for (const std::string& failure : Out.End()) {
    bool isKnown = false;
    // Fault puts a prefix before the text, as in "FAILURE 0 ...", so a failure already told is
    // recognised by its ending.
    for (const std::string& fault : Faults) isKnown |= fault.ends_with(failure);
    if (!isKnown && !IsWeather(failure)) Fault("END " + failure);
  }
  // After End the pointers are not to be used any more.
  People.clear();
  std::printf("RESULT %s seed %d faults %zu\n", Place.c_str(), Env("SEED", 1), Faults.size());
}

}  // namespace
}  // namespace Zorvan
