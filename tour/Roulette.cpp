/*
 * Shows a topic wheel in use: spun in the plaza by three visitors in turn, then seen in a lounge,
 * by night and on the wall of an own room. Places are reckoned from whichever wheel is nearest to
 * the visitor, so the same helpers serve in the plaza and the lounge. Each theme is closed by the
 * one who spun before the next spin begins.
 */
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/events/EventsTexts.h"
#include "app/events/roulette/InteractableRoulette.h"
#include "app/room/editor/MyRoomCustomizeScene.h"
#include "app/text/UserLanguage.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/EditorSteps.h"
#include "tour/HomeSteps.h"
#include "tour/ThingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// Three people in the plaza look for something to talk about.
namespace {

const VisitorProfile Yuna{.Name = "ユナ",
                          .Outfit = {2145, 2211, 2031, 2043, 2051, 2061, 3032, 3206, 3051, 3067}};

// So far from its middle, on the ground.
Vector3 Before(const InteractableRoulette& wheel, float distance, float aside = 0) {
  // The height is dropped, because the wheel hangs above the ground. For a wheel at (0, 1.5, 0)
  // with forward +z and right +x, distance 2 and aside 0.9 give (0.9, 0, 2).
  const SceneObject& object = *wheel.Owner();
  return (object.Position() + object.Forward() * distance + object.Right() * aside).WithY(0);
}

void StandBefore(Visitor& visitor, float distance, float aside) {
  const InteractableRoulette& wheel = Nearest<InteractableRoulette>(visitor);
  // Half a turn from the wheel's own direction, so the visitor looks towards it.
  visitor.StandAt(Before(wheel, distance, aside), wheel.Owner()->Rotation().ToEuler().Y + 180);
}

void BeginSpin(Visitor& visitor) {
  InteractableRoulette& wheel = Nearest<InteractableRoulette>(visitor);
  UseFrom(visitor, wheel, Before(wheel, 1.7f));
}

void ReadAndClose(Tour& tour, Visitor& visitor, const std::string& picture) {
  // The text is read inside the visitor's app, so it is awaited in that visitor's language, for
  // Yuna in English.
  visitor.WaitForText(visitor.In([] { return std::string(Texts::TalkThemeText()); }));
  tour.Show(picture, visitor);
  visitor.Tap("okButton");
}

void SpinInEnglish(Tour& tour, Visitor& yuna) {
  yuna.In([] { UserLanguage().Set(SystemLanguage::English); });
  // Enters the plaza again after the switch, so that it comes up with English already set.
  yuna.GoTo(Plaza);
  Turn(yuna);
  BeginSpin(yuna);
  tour.Show("turned-and-in-english", yuna);
  ReadAndClose(tour, yuna, "an-english-theme");
}

void SpinWhereSomebodyStreams(Tour& tour, Visitor& mio) {
  // Sora comes as somebody else here, since the pictures are Mio's. Below she signs in on the
  // tour's own app, because there they are hers.
  Visitor& sora = tour.Out().SignIn({.Name = "ソラ", .IsPerformer = true});
  EnterRoom(mio, OpenStreamRoom(sora));
  StandBefore(mio, 2.6f, 0.4f);
  tour.Show("in-a-lounge");
  // The hour is set before the plaza is entered, so it is night on arrival.
  tour.Out().SetHour(20);
  mio.GoTo(Plaza);
  StandBefore(mio, 3.2f, 0);
  tour.Show("by-night");
}

void HangOneInAnOwnRoom(Tour& tour) {
  Visitor& sora = tour.SignIn({.Name = "ソラ", .IsPerformer = true});
  GoHome(sora);
  MainSystem::Instance()->SceneTransition->GoTo<MyRoomCustomizeScene>(
      std::make_shared<MyRoomCustomizeScene::SceneParams>(RoomType::LiverCustomRoom));
  EditorSteps editor(sora);
  editor.WaitUntilReady();
  editor.OpenTab(EditorSteps::Tab::Fixtures);
  editor.Add("roulette");
  editor.Tap("decideButton");
  tour.Show("on-the-wall-of-an-own-room");
}

}  // namespace

void TopicRoulette(Tour& tour) {
  Visitor& mio = tour.Arrive(Plaza, Mio);
  Visitor& riku = tour.Out().Arrive(Plaza, Riku);
  Visitor& yuna = tour.Out().Arrive(Plaza, Yuna);
  StandBefore(riku, 2, 0.9f);
  StandBefore(yuna, 2.1f, -0.9f);
  StandBefore(mio, 3.2f, 0);
  tour.Show("a-wheel-in-the-plaza");

  StandBefore(mio, 1.7f, 0);
  // Tapped by hand instead of BeginSpin, so that the question can be pictured before it is
  // answered.
  TapThing(mio, Nearest<InteractableRoulette>(mio));
  tour.Show("the-question");
  mio.Tap("okButton");
  tour.Show("it-turns");
  tour.Show("the-others-watch", riku);
  ReadAndClose(tour, mio, "the-theme");
  tour.Show("all-read-it");

  // Mio makes room in front of the wheel. Riku, and later Yuna, spin from there and are put back
  // at their sides afterwards.
  StandBefore(mio, 3, -0.3f);
  BeginSpin(riku);
  ReadAndClose(tour, riku, "another-theme");
  StandBefore(riku, 2, 0.9f);
  SpinInEnglish(tour, yuna);
  StandBefore(yuna, 2.1f, -0.9f);
  SpinWhereSomebodyStreams(tour, mio);
  HangOneInAnOwnRoom(tour);
}

}  // namespace Zorvan
