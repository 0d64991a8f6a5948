/*
 * Visits two riddle rooms from their doors on the river bank. Both go the same way: enter, skip
 * the welcome, read the tips, look closely at six things and ask the host aloud. The first is
 * solved in Japanese. For the second the language is switched and a database row takes away most
 * of the questions, so it ends unsolved and its door is closed afterwards.
 */
#include "app/avatar/character/CharacterBase.h"
#include "app/media/gallery/CameraLookAtObject.h"
#include "app/text/UserLanguage.h"
#include "city/City.h"
#include "city/store/CityDay.h"
#include "engine/core/SceneManager.h"
#include "engine/physics/BoxCollider.h"
#include "engine/store/Database.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/ScreenRest.h"
#include "tour/ThingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr std::int32_t RiverBank = 10205;
constexpr Vector3 AtticDoor{-10.6f, 0, 131}, CabinDoor{10.6f, 0, 90};

// Each room is downloaded when somebody wants to see it.
void GoIn(Tour& tour, Visitor& visitor, Vector3 door) {
  // The door's question may come up before she reaches the spot, so the walk watches for it too.
  visitor.WalkTo(visitor.Player()->Owner(), door, .3f, [&] { return visitor.Find("okButton"); });
  tour.Tap("okButton");
  visitor.WaitForArrival();
}

// Steps before it, which is enough.
void LookClosely(Tour& tour, Visitor& visitor, const std::string& name) {
  SceneObject* thing = ThingNamed<CameraLookAtObject>(visitor, name);
  // The second box collider is the zone to stand in; at(1) throws if the thing has fewer than two.
  const BoxCollider* zone = thing->AllInChildren<BoxCollider>().at(1);
  // The centre is relative to the thing, so it is turned along with it: for a thing turned by 180,
  // (0, 0, 1) lies at (0, 0, -1) from its position.
  const Vector3 place = thing->Position() + thing->Rotation().Rotate(zone->Center);
  visitor.StandAt(place.WithY(0), thing->Rotation().ToEuler().Y + 180);
  tour.WaitFor("exitPOVButton");
  tour.Show("closely-" + name);
  tour.Tap("exitPOVButton");
  // The camera first has to come back from the close view; moving on earlier would disturb the
  // next look.
  AwaitRest(visitor);
  visitor.StandAt({}, 0);
}

// Expects exactly three tips: the first two have a rightButton, the last a closeButton.
void ReadTips(Tour& tour, const std::string& picture) {
  tour.WaitFor("rightButton");
  tour.Show(picture);
  tour.Tap("rightButton");
  tour.WaitFor("rightButton");
  tour.Show(picture + "-2");
  tour.Tap("rightButton");
  tour.WaitFor("closeButton");
  tour.Show(picture + "-3");
  tour.Tap("closeButton");
}

void AskHost(Tour& tour, Visitor& visitor, const std::string& reading, const std::string& answer) {
  tour.WaitFor("recordButton");
  tour.Tap("recordButton");
  tour.WaitFor("endRecordButton");
  visitor.Say(reading);
  // Gives the spoken words time to be heard before the recording is ended.
  visitor.Step(4);
  tour.Tap("endRecordButton");
  tour.WaitForText(answer);
}

}  // namespace

void RiddleRooms(Tour& tour) {
  Visitor& mio = tour.Arrive(RiverBank, Mio);
  // The door is at x -10.6, so she stands at x -6.6, and 270 turns her towards it. The cabin lies
  // on the other side, hence minus 4 and 90 there.
  mio.StandAt(AtticDoor + Vector3{4, 0, -.5f}, 270);
  tour.Show("the-door-to-the-attic");
  GoIn(tour, mio, AtticDoor);
  tour.WaitFor("tutorialSkipButton");
  tour.Show("the-host-welcomes");
  tour.Tap("tutorialSkipButton");
  ReadTips(tour, "the-riddle");
  tour.Show("the-attic");
  for (const char* thing : {"bell", "clocks", "workbench", "knitting", "portraits", "curtain"})
    LookClosely(tour, mio, thing);

  tour.Tap("chatMenuButton");
  AskHost(tour, mio, "とけーわ こわれて いますか", "どの時計も、ねじを巻けば");
  tour.Show("a-question");
  AskHost(tour, mio, "あかちゃんが ねむって いる から です", "正解！");
  tour.Show("the-answer");
  tour.WaitFor("tutorialSkipButton");
  mio.Step(1.5);  // Until the words are written.
  tour.Show("the-host-rejoices");
  tour.Tap("tutorialSkipButton");
  tour.WaitFor("confirmBtn");
  tour.Show("solved");
  tour.Tap("confirmBtn");
  tour.WaitFor("closeButton");
  tour.Show("the-rewards");
  tour.Tap("closeButton");
  mio.WaitForArrival();
  tour.Show("outside-again");

  // Only two questions are left for the other room.
  UserLanguage().Set(SystemLanguage::English);
  // Written before she goes in, for the city's own day rather than the real date. With 10 asked
  // already, the two questions below use up the rest and the second ends the game.
  tour.Servers().Edit([&](Database& db) {
    db.Run("INSERT INTO riddle_rooms (character_id, event_id, day, asked) VALUES (?, 2, ?, 10)", mio.CharacterId,
           CityDay::NumberOf(tour.Out().Now()));
  });
  mio.StandAt(CabinDoor - Vector3{4, 0, .5f}, 90);
  tour.Show("the-door-to-the-cabin");
  GoIn(tour, mio, CabinDoor);
  tour.WaitFor("tutorialSkipButton");
  tour.Tap("tutorialSkipButton");
  ReadTips(tour, "the-other-riddle");
  tour.Show("the-cabin");
  for (const char* thing : {"window", "chart", "logbook", "chest", "porthole", "captain"})
    LookClosely(tour, mio, thing);
  Turn(mio);
  tour.Show("the-cabin-turned");
  // A second turn puts the screen back as it was.
  Turn(mio);
  tour.Tap("chatMenuButton");
  AskHost(tour, mio, "is this the bottom of the sea", "it is not the sea");
  AskHost(tour, mio, "please give me a hint", "A big hint!");
  tour.WaitFor("confirmBtn");
  tour.Show("not-solved");
  tour.Tap("confirmBtn");
  mio.WaitForArrival();
  mio.StandAt(CabinDoor - Vector3{4, 0, 0}, 90);
  // Not GoIn, since the door no longer lets her in: its message is pictured and left open.
  mio.WalkTo(mio.Player()->Owner(), CabinDoor, .3f, [&] { return mio.Find("okButton"); });
  tour.WaitFor("okButton");
  tour.Show("closed-until-tomorrow");
}

}  // namespace Zorvan
