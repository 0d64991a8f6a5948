/*
 * Plays the app at random: one or two visitors sign in to a test town, go to one place and press,
 * tap, type and walk there while calls fail now and then. Play leads the run: it lets them arrive,
 * takes turns between Pass and Act, brings back who has strayed, and at the end checks whether
 * each can still get free and walk. Choices are drawn from one seeded generator, so an added or
 * dropped draw changes all that come after it. What goes wrong is printed, partly with a picture,
 * and not asserted.
 */
#include <cstdio>
#include <cstdlib>
#include <random>

#include "app/avatar/camera/IWorldTapTarget.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/api/facade/NetworkClient.h"
#include "app/events/expo/pavilion/InteractableViewObject.h"
#include "app/events/expo/tutorial/ExpoTutorialDoctorNPCController.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/npc/people/NPCController.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/world/interactables/InteractableObject.h"
#include "city/server/CityScript.h"
#include "engine/core/SceneManager.h"
#include "engine/input/Input.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Slider.h"
#include "engine/window/Screen.h"
#include "tests/support/TestCityOptions.h"
#include "tour/AtHome.h"
#include "tour/ExpoTourSteps.h"
#include "tour/HalloweenSteps.h"
#include "tour/NpcSteps.h"
#include "tour/Outing.h"

namespace Zorvan {
namespace {

// Reads the environment anew at each call. A value that doesn't start with a number counts as 0,
// not as the usual one.
int Setting(const char* name, int usual) {
  const char* value = std::getenv(name);
  return value ? std::atoi(value) : usual;
}

struct MonkeyB {
  Outing Out{DemoContent()};
  std::mt19937 Random{static_cast<unsigned>(Setting("SEED", 1))};
  int Place = Setting("PLACE", 10101);
  // Borrowed from Out.SignIn and not freed here. The index is the who of the other methods; 0 is A
  // in the log.
  std::vector<Visitor*> People;
  // How many of each visitor's Failures are printed already, so that Tell prints each one once. It
  // runs parallel to People, and Arrive adds to both.
  std::vector<std::size_t> Told;
  double CutUntil = 0;
  bool IsCut = false;
  // Grows while somebody is out of place, and is shared by all visitors; see the end of the loop
  // in Play.
  int Away = 0;
  bool HasTrouble = Setting("TROUBLE", 1);

  // n must not be 0, so lists are tested for being empty before they get here.
  std::size_t Pick(std::size_t n) { return Random() % n; }
  bool Chance(int percent) { return static_cast<int>(Pick(100)) < percent; }
  // The first visitor's clock serves for everybody. Log needs it too, so nothing can be logged
  // before the first Arrive.
  double Now() { return People[0]->GetApp().Time().RealTime(); }

  // The frame is reckoned at 60 a second: 2.5 s is f150. Flushing at once keeps the last lines if
  // the run crashes.
  void Log(std::size_t who, const std::string& what) {
    std::printf("%7.2f f%lld %c %s\n", Now(), static_cast<long long>(Now() * 60), static_cast<char>('A' + who),
                what.c_str());
    std::fflush(stdout);
  }
  void Tell() {
    for (std::size_t i = 0; i < People.size(); ++i) {
      for (; Told[i] < People[i]->Failures.size(); ++Told[i]) Log(i, "FAILURE " + People[i]->Failures[Told[i]]);
    }
  }
  // The end of a cut is looked for only here, between two actions. A long action, such as a rest,
  // can therefore carry a cut beyond CutUntil.
  void Pass(double seconds) {
    People[0]->Step(seconds);
    if (IsCut && Now() > CutUntil) EndCut();
    Tell();
  }
  // Takes back both halves of what Trouble did: the refusals in the town's script and the cut in
  // each visitor's own network.
  void EndCut() {
    IsCut = false;
    Out.Town().Script().Clear();
    for (Visitor* one : People) one->In([] { MemoryNetwork::Current().Weather().IsCut = false; });
    Log(0, "network is back");
  }
  // The name with at most three parents before it, as in "a/b/c/button". Controls that share such
  // a path also share their count in Pressed.
  static std::string PathOf(SceneObject* one) {
    std::string path = one->Name();
    int depth = 0;
    for (SceneObject* up = one->Parent(); up && depth < 3; up = up->Parent(), ++depth) path = up->Name() + "/" + path;
    return path;
  }

  // The first list is left alone without exception, the second in 88 of 100 cases, the third in
  // 85. A part of the path is enough to match, and the first match decides. The answer is drawn
  // afresh each time, so two calls for one path may differ.
  bool IsLeftAlone(const std::string& path) {
    for (const char* one : {"logoutButton", "accountDelete", "AccountDelete", "SideMenuLogout", "takeover"})
      if (path.find(one) != std::string::npos) return true;
    for (const char* one : {"ElPanel", "CameraButton", "EmoteButton", "emoteButton", "LiveMicrophone", "SideMenuFPPButton", "PlayerNameSwitcher",
                            "LiveChatToggle", "ScreenRotateButton", "helpButton", "volumeAdjustment", "albumView"})
      if (path.find(one) != std::string::npos) return !Chance(12);
    // Other places have monkeys of their own.
    for (const char* one : {"GlobalSideMenuControls", "SideMenuMoveButton", "SideMenuMyRoom"})
      if (path.find(one) != std::string::npos) return !Chance(15);
    return false;
  }

  // Counts for both visitors together; a path not met before starts at 0.
  std::map<std::string, int> Pressed;

  // Whether a tap on the middle of the control would reach it. The object hit may also be a child,
  // such as its label, or a parent; something else lying on top, or nothing at all, means no.
  static bool Lies(Visitor& one, SceneObject* control) {
    return one.In([&] {
      const RectTransform* rect = RectTransform::Of(control);
      SceneObject* hit = EventSystem::Current().ObjectAt(rect->ToScreen(rect->LocalRect().Center()));
      return hit && (hit == control || hit->IsBelow(control) || control->IsBelow(hit));
    });
  }

  void PressSomething(std::size_t who) {
    Visitor& one = *People[who];
    // Held as Ref because a press can destroy controls, this one included; that is why control is
    // tested again after the press.
    std::vector<Ref<SceneObject>> controls;
    for (Selectable* s : one.GetApp().Scenes().FindAll<Selectable>()) {
      if (s->Reacts() && s->IsActive()) controls.push_back(s->Owner());
    }
    // What is new is more interesting.
    std::erase_if(controls, [&](const Ref<SceneObject>& control) { return !Lies(one, control.Get()) || IsLeftAlone(PathOf(control.Get())); });
    for (int tries = 0; tries < 12 && !controls.empty(); ++tries) {
      Ref<SceneObject> control = controls[Pick(controls.size())];
      // Up to four rivals are drawn, and one that was pressed less often takes the place. With
      // counts of 3, then 1, then 0, the last one wins.
      for (int other = 0; other < 4; ++other) {
        const Ref<SceneObject> rival = controls[Pick(controls.size())];
        if (rival && control && Pressed[PathOf(rival.Get())] < Pressed[PathOf(control.Get())]) control = rival;
      }
      if (!control) continue;
      const std::string path = PathOf(control.Get());
      // Counted before the attempt, so that a control that refuses also becomes less interesting.
      // A DriveError leads to the next of the twelve tries.
      ++Pressed[path];
      try {
        if (control->Get<Slider>()) {
          Log(who, "drag " + path);
          one.Drag(control->Name(), {static_cast<float>(Pick(600)) - 300, 0}, 0.1);
          return;
        }
        one.Press(control.Get());
        Log(who, "press " + path);
        if (control && control->Get<InputField>() && control->Get<InputField>()->IsEditing()) {
          // Awkward on purpose: kana, quotes and signs, an emoji of more than one code point, a
          // lone space, and a number too large for 64 bits.
          const char* texts[] = {"あ", "1", "hello", "0", "白波", "\"'%;--", "👪🏽", "99999999999999999999", " "};
          const std::string text = texts[Pick(std::size(texts))];
          Log(who, "type " + text);
          one.In([&] { Input::Current().FeedText(text); });
          // Lets the text arrive before Enter may follow.
          one.Frames(2);
          if (Chance(50)) Key(who, Key::Enter, 0.02);
        }
        if (Chance(15) && control && control->IsActive()) {
          one.Press(control.Get());
          Log(who, "again " + path);
        }
        return;
      } catch (const DriveError&) {
      }
    }
    Log(who, "found nothing to press");
  }

  // Holds the key down for the given time. The step after the release lets the app notice it
  // before the next key.
  void Key(std::size_t who, Key key, double seconds) {
    Visitor& one = *People[who];
    one.In([&] { Input::Current().FeedKey(key, true); });
    one.Step(seconds);
    one.In([&] { Input::Current().FeedKey(key, false); });
    one.Step();
  }

  void TapThing(std::size_t who) {
    Visitor& one = *People[who];
    const Ref<CharacterBase> player = one.Player();
    if (!player) return;
    std::vector<SceneObject*> things;
    for (auto* thing : one.GetApp().Scenes().FindAll<InteractableObject>()) things.push_back(thing->Owner());
    for (auto* thing : one.GetApp().Scenes().FindAll<InteractableViewObject>()) things.push_back(thing->Owner());
    for (auto* thing : one.GetApp().Scenes().FindAll<NPCController>()) things.push_back(thing->Owner());
    // The interface doesn't lead to the object, so the cast goes over to Component. Its result is
    // used untested: each target has to be a Component.
    for (auto* thing : one.GetApp().Scenes().FindAll<IWorldTapTarget>())
      things.push_back(dynamic_cast<Component*>(thing)->Owner());
    for (auto* thing : one.GetApp().Scenes().FindAll<CharacterBase>())
      if (thing != player.Get()) things.push_back(thing->Owner());
    if (things.empty()) return;
    // Kept as a Ref because the thing can vanish during the walk; it is tested again before the
    // tap.
    const Ref<SceneObject> thing = things[Pick(things.size())];
    try {
      if (!player->IsPaused() && !player->IsObjectInteracting()) {
        Log(who, "go to " + PathOf(thing.Get()));
        // Stands .6 to 1.9 in front of the thing, at the player's own height.
        const float away = 0.6f + static_cast<float>(Pick(14)) / 10;
        const Vector3 place = (thing->Position() + thing->Forward() * away).WithY(player->Owner()->Position().Y);
        const Vector3 way = thing->Position() - place;
        // Turns the direction into degrees, so that a thing towards +X gives 90. Up to 19 degrees
        // are taken off, and the visitor doesn't look quite straight at it.
        one.StandAt(place, std::atan2(way.X, way.Z) * 57.29578f - static_cast<float>(Pick(20)));
        one.Step(0.1 + 0.1 * static_cast<double>(Pick(8)));
      }
      if (!thing) return;
      Log(who, "tap " + PathOf(thing.Get()));
      if (Chance(50)) one.TapInWorld(thing.Get());
      else one.TapInWorld(thing->Position() + Vector3{0, 0.9f, 0});
    } catch (const DriveError&) {
    }
  }

  // What only belongs to this place.
  void DoWhatOneDoesHere(std::size_t who) {
    Visitor& one = *People[who];
    // Without a player who can move, only the controls are left to try.
    if (!one.Player() || one.Player()->IsPaused()) return PressSomething(who);
    Log(who, "does what one does here");
    // Whatever one of these routines throws is logged, cut to 150 characters, and the run goes on.
    try {
      switch (Place) {
        case 20101: return TapNpc(one, 3);
        case 13005: return TapNpc(one, 138);
        case 13001: return TapNpc(one, 137);
        case 13101:
          if (one.GetApp().Scenes().FindFirst<ExpoTutorialDoctorNPCController>() && Chance(50)) return ExpoTour::AskProfessor(one);
          if (Chance(30)) return StandBefore(one, 136);
          // Eight rounds with .2 s between them, as the next button may not appear until the last
          // one was pressed.
          for (int i = 0; i < 8; ++i) {
            for (const char* button : {"next/backButton", "nextButton", "okButton"})
              if (one.CanPress(button)) one.Press(button);
            one.Step(0.2);
          }
          return;
        case 50101:
          if (Chance(60)) CleanNextRubbish(one);
          else PurifyNextZombie(one);
          return;
        case 60101:
          if (one.CanPress("chatMenuButton")) one.Press("chatMenuButton");
          if (one.CanPress("recordButton")) one.Press("recordButton");
          one.Step(0.3);
          one.Say(Chance(40) ? "あかちゃんが ねむって いる から です" : "とけーわ こわれて いますか");
          one.Step(static_cast<double>(Pick(5)));
          if (one.CanPress("endRecordButton")) one.Press("endRecordButton");
          return;
        default: return TapThing(who);
      }
    } catch (const std::exception& e) {
      Log(who, "but " + std::string(e.what()).substr(0, 150));
    }
  }

  void TapAnywhere(std::size_t who) {
    Visitor& one = *People[who];
    // Drawn inside In, where Screen::Current() is this visitor's screen.
    const Vector2 point = one.In([&] {
      return Vector2{static_cast<float>(Pick(Screen::Current().Width())), static_cast<float>(Pick(Screen::Current().Height()))};
    });
    Log(who, "tap at " + std::to_string(point.X) + ", " + std::to_string(point.Y));
    one.TapAt(point);
  }

  void Trouble() {
    if (!HasTrouble || IsCut) return;
    CityScript& script = Out.Town().Script();
    // The four small troubles have one chance in six each and concern a single call. 4 and 5 both
    // cut the network, which makes that one in three.
    switch (Pick(6)) {
      case 0: Log(0, "a call is refused"); return script.Once("*", CityScript::Status(500));
      case 1: Log(0, "a call is lost"); return script.Once("*", CityScript::Lost());
      case 2: Log(0, "a call finds no network"); return script.Once("*", CityScript::NoConnection());
      case 3: Log(0, "a call takes long"); return script.Once("*", CityScript::Late(4));
      default:
        IsCut = true;
        // 2 to 15 seconds from now. Until EndCut the script refuses every call, and each visitor's
        // own network is cut as well.
        CutUntil = Now() + 2 + static_cast<double>(Pick(14));
        Log(0, "network is away until " + std::to_string(CutUntil));
        script.Always("*", CityScript::NoConnection());
        for (Visitor* one : People) one->In([] { MemoryNetwork::Current().Weather().IsCut = true; });
    }
  }

  void Act() {
    const std::size_t who = People.size() > 1 && Chance(35) ? 1 : 0;
    Visitor& one = *People[who];
    // One draw decides, and each limit includes those before it: 52 in 100 press something, 10 do
    // what belongs here, 14 tap a thing, and so on down to 3 for Trouble. 78 is a tap anywhere. A
    // new action needs its share taken from the others.
    const int what = static_cast<int>(Pick(100));
    if (what < 52) return PressSomething(who);
    if (what < 62) return DoWhatOneDoesHere(who);
    if (what < 76) return TapThing(who);
    if (what < 80) return TapAnywhere(who);
    if (what < 87) {
      Log(who, "back");
      return one.PressBack();
    }
    if (what < 92) {
      // Written as enum Key because the method Key hides the type inside this struct. The key is
      // held for .1 to 2 s.
      const enum Key keys[] = {Key::W, Key::A, Key::S, Key::D, Key::Space, Key::Tab, Key::Enter};
      const std::size_t key = Pick(std::size(keys));
      Log(who, "key " + std::to_string(key));
      return Key(who, keys[key], 0.1 + static_cast<double>(Pick(20)) / 10);
    }
    if (what < 94) {
      Log(who, "turn");
      one.In([] { GlobalUIManager::Current().ScreenRotate().Forget(); });
      return;
    }
    if (what < 95) {
      Log(who, "rests");
      return one.Step(10 + 10 * static_cast<double>(Pick(8)));
    }
    if (what < 97) {
      // Pick(4) has to match the number of times in the list.
      const double time = std::initializer_list<double>{0.02, 0.5, 3, 40}.begin()[Pick(4)];
      Log(who, "hide for " + std::to_string(time));
      one.GetApp().SetPaused(true);
      one.Step(time);
      one.GetApp().SetPaused(false);
      return Log(who, "show");
    }
    Trouble();
  }

  // On the title that means the login can be pressed; elsewhere one of three controls has to be
  // within reach.
  bool IsAtHomeOrFree(Visitor& one) {
    if (one.SceneName() == "Title") return one.CanPress("guestLoginButton");
    for (const char* control : {"GlobalSideMenuControls/button", "exitButton/button", "SideMenuFPPButton/button"})
      if (one.CanPress(control)) return true;
    return false;
  }

  // Only somebody who is free and still doesn't move counts as unable to walk. On the title,
  // without a player, or when something has opened in the meantime, the answer is yes.
  bool CanWalk(std::size_t who) {
    Visitor& one = *People[who];
    if (one.SceneName() == "Title" || !one.Player()) return true;
    for (int round = 0; round < 3; ++round) {
      const Vector3 start = one.Position();
      for (enum Key key : {Key::S, Key::W, Key::A, Key::D, Key::S}) {
        Key(who, key, 1);
        // Measured from the start of the round, not from the key before. A player who is gone has
        // left through some door and counts as moved.
        if (!one.Player() || Vector3::Distance(start, one.Position()) > 0.1f) return true;
      }
      one.Step(2);
      if (!IsAtHomeOrFree(one)) return true;
    }
    return false;
  }

  // As somebody who has had enough.
  bool WantsOut(std::size_t who) {
    Visitor& one = *People[who];
    const double start = Now();
    while (!IsAtHomeOrFree(one)) {
      // Gives up after 100 seconds of trying.
      if (Now() - start > 100) return false;
      one.Step(0.7);
      std::vector<Ref<SceneObject>> controls;
      for (Selectable* s : one.GetApp().Scenes().FindAll<Selectable>())
        if (s->Reacts() && s->IsActive()) controls.push_back(s->Owner());
      // Goes back in a quarter of the rounds, and whenever there is nothing to press. Otherwise up
      // to ten controls are tried until one lets itself be pressed.
      if (Chance(25) || controls.empty()) {
        one.PressBack();
        continue;
      }
      for (int tries = 0; tries < 10; ++tries) {
        const Ref<SceneObject> control = controls[Pick(controls.size())];
        if (!control || IsLeftAlone(PathOf(control.Get()))) continue;
        try {
          one.Press(control.Get());
          Log(who, "wants out: " + PathOf(control.Get()));
          break;
        } catch (const DriveError&) {
        }
      }
    }
    return true;
  }

  void SavePicture(std::size_t who, const std::string& why) {
    // For the first visitor with the usual settings, STUCK gives /tmp/monkeyb-10101-1-STUCKA.png.
    const std::string path = "/tmp/monkeyb-" + std::to_string(Place) + "-" + std::to_string(Setting("SEED", 1)) + "-" + why +
                             std::string(1, static_cast<char>('A' + who)) + ".png";
    People[who]->SavePicture(path);
    Log(who, why + " " + path + " reads " + People[who]->ReadScreen());
  }

  void Arrive(const char* name) {
    People.push_back(&Out.SignIn({.Name = name, .IsPerformer = Chance(20), .ReadsTips = Chance(30)}));
    Told.push_back(0);
    // These places get a ticket before ComeIn is called. Its id is made from the character's, so
    // two visitors don't collide.
    if (Place == 31101 || Place == 31201 || Place == 31301) {
      Out.Town().Edit([&](Database& db) {
        db.Run("INSERT INTO items (item_id, character_id, master_item_id, created_at) VALUES ('ticket of ' || ?1, ?1, 7206, ?2)",
               People.back()->CharacterId, Out.Now());
      });
    }
  }

  void Play() {
    Arrive("ミオ");
    // Chance(40) is drawn even when PEOPLE is set, because the argument is worked out before the
    // call.
    if (Setting("PEOPLE", Chance(40) ? 2 : 1) > 1) Arrive("リク");
    const int hour = Setting("HOUR", Place / 100 == 301 ? 20 : 14);
    Out.SetTime(DateTime(2026, 4, Place / 1000 == 13 ? 4 : 1, hour, 5, 0));
    if (Place == 14001) {
      // Opens one minute after the visitors' time and lasts four: at the usual hour from 14:06 to
      // 14:10.
      const DateTime start = Out.Now().AddMinutes(1);
      Out.Town().Edit([&](Database& db) {
        db.Run("INSERT INTO forum_events (area_id, start_at, end_at) VALUES (140, ?, ?)", start, start.AddMinutes(4));
        // LastId is the event just inserted, so no other insert may come between the two. The
        // first visitor becomes its moderator.
        db.Run(
            "INSERT INTO forum_moderators (event_id, account_id, position) SELECT ?, id, 1 FROM accounts WHERE user_id = ?",
            db.LastId(), People[0]->UserId);
      });
    }
    for (std::size_t i = 0; i < People.size(); ++i) {
      if (Place / 1000 == 31)
        People[i]->Await([] { return NetworkClient::Current().RequestMeegreeDetails(); });
      ComeIn(*People[i]);
      Log(i, "is in " + People[i]->SceneName());
    }
    // The area really reached, which is what the loop compares with, and not the number in Place.
    const int wanted = AreaOf(*People[0]);
    for (int i = 0; i < Setting("ACTIONS", 150); ++i) {
      const double waits[] = {1.0 / 60, 0.1, 0.3, 0.5, 0.8, 1, 1.5, 3};
      Pass(waits[Pick(std::size(waits))]);
      Act();
      // After the 12th action, the 24th and so on.
      if (i % 12 == 11) {
        const std::string path = "/tmp/mb/shots/" + std::to_string(Place) + "-" + std::to_string(Setting("SEED", 1)) + "-" + std::to_string(i) + ".png";
        People[0]->SavePicture(path);
        Log(0, "shot " + path);
      }
      for (std::size_t who = 0; who < People.size(); ++who) {
        const bool isAtTitle = People[who]->SceneName() == "Title";
        // Away grows only when this visitor is out of place: by 6 on the title or in MyRoom,
        // otherwise by 1. From 25 on they are fetched back, so in MyRoom at the fifth look (6, 12,
        // 18, 24, 30) and elsewhere at the 25th. During a cut it goes on growing, but the return
        // waits for the network.
        if ((!isAtTitle && AreaOf(*People[who]) == wanted) || (Away += isAtTitle || People[who]->SceneName() == "MyRoom" ? 6 : 1) < 25 || IsCut) continue;
        Away = 0;
        // A trouble still waiting in the script would otherwise strike the way back.
        Out.Town().Script().Clear();
        Log(who, "is in " + People[who]->SceneName() + " and comes back");
        try {
          if (isAtTitle) LogIn(*People[who]);
          ComeIn(*People[who]);
        } catch (const std::exception& e) {
          Log(who, std::string("can't: ") + std::string(e.what()).substr(0, 200));
        }
      }
    }
    // The checks below need a working network, or a cut would look like a locked screen.
    if (IsCut) EndCut();
    Out.Town().Script().Clear();
    for (std::size_t who = 0; who < People.size(); ++who) {
      // Walking is tried only by somebody who got free; an open screen would hold the player still
      // anyway.
      if (!WantsOut(who)) SavePicture(who, "STUCK");
      else if (!CanWalk(who)) SavePicture(who, "NOWALK");
    }
    Tell();
    for (std::size_t who = 0; who < People.size(); ++who) {
      Visitor& one = *People[who];
      if (one.SceneName() == "Title") continue;
      try {
        // The last check: even by force, whoever can't get home is LOCKED.
        one.In([] { MainSystem::Instance()->SceneTransition->GoTo("MyRoom", nullptr, {.IsForced = true}); });
        one.Step(3);
        SettleAtHome(one);
      } catch (const std::exception& e) {
        SavePicture(who, "LOCKED");
      }
    }
    Tell();
    Log(0, "END");
    // Tell has just printed them.
    for (Visitor* one : People) one->Failures.clear();
  }

  void ComeIn(Visitor& one) {
    // 13101 is entered through the tutorial's own screen instead of GoTo. Nothing is done for
    // somebody who is there already, and on the title the login comes first.
    if (Place != 13101) return one.GoTo(Place);
    if (one.SceneName() == "ExpoTutorial") return;
    if (one.SceneName() == "Title") return LogIn(one);
    one.In([] { SharedScreen<ExpoTutorialParam>::Open({}); });
    one.WaitForArrival();
  }

  void LogIn(Visitor& one) {
    one.Until(
        [&] {
          // The order counts: the first button that can be pressed is taken, then the scene is
          // looked at again. An empty name is not an arrival yet, so it waits on, up to the limit
          // of 100.
          for (const char* button : {"guestLoginButton", "okButton", "closeButton", "backButton", "cancelButton", "finishButton"}) {
            if (!one.CanPress(button)) continue;
            one.Press(button);
            one.Step(0.5);
            break;
          }
          return one.SceneName() != "Title" && one.SceneName() != "";
        },
        "the login", 100);
    if (Place / 1000 == 13) one.Step(5);
    else SettleAtHome(one);
  }

  int AreaOf(Visitor& person) {
    return person.In([] { return MainSystem::Instance()->PlayerData->CurrentAreaId(); });
  }
};

TEST(TmpMonkeyB, Play) {
  MonkeyB monkey;
  monkey.Play();
  for (const std::string& failure : monkey.Out.End()) std::printf("FAILURE AT END %s\n", failure.c_str());
}

}  // namespace
}  // namespace Zorvan
