/*
 * Uses the things people find in the plaza, in a lobby and at home, in one visit by Mio. Nearest
 * finds each thing by its distance from a given place, or from the origin if none is given, and it
 * throws when the scene has none, so Mio must be in the right scene first.
 */
#include "app/avatar/character/CharacterBase.h"
#include "app/world/interactables/displays/InteractableRecommendDisplay.h"
#include "app/world/interactables/displays/InteractableWebviewDisplay.h"
#include "app/world/interactables/kinds/InteractableBed.h"
#include "app/world/interactables/kinds/InteractableCurtains.h"
#include "app/world/interactables/kinds/InteractableLamp.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "app/world/interactables/kinds/InteractableSlidingDoor.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/HomeSteps.h"
#include "tour/ThingSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {


void ShareABench(Tour& tour, Visitor& mio) {
  Visitor& riku = tour.Out().Arrive(Plaza, Riku);
  InteractableSeat& seat = Nearest<InteractableSeat>(riku, {6.6f, 0, 18.5f});
  Use(riku, seat);

  // Each app has its own objects for the same scene. Riku's seat serves only for its position,
  // which leads to Mio's copy of it and from there to the whole bench.
  const SceneObject* bench =
      Nearest<InteractableSeat>(mio, seat.Owner()->Position()).Owner()->Parent();
  for (InteractableSeat* free : bench->AllInChildren<InteractableSeat>()) {
    // Ids are compared, not pointers, since the two seats come from different apps. The seat that
    // Riku took is passed over.
    if (free->InteractableId == seat.InteractableId) continue;
    Approach(mio, *free, 1);
    tour.Show("bench-in-reach");
    TapThing(mio, *free);
    tour.Show("bench-question");
    mio.Tap("okButton");
  }
  tour.Show("side-by-side");
  GetUp(mio);
}

void ReadAPoster(Tour& tour, Visitor& mio) {
  InteractableWebviewDisplay& poster = Nearest<InteractableWebviewDisplay>(mio, {7, 0, -10});
  Approach(mio, poster, 2.6f);
  tour.Show("poster");
}

void BrowsePerformers(Tour& tour, Visitor& mio) {
  // Both performers take their rooms before Mio comes to the board, so that there is somebody to
  // browse.
  for (const char* name : {"ソラ", "ユナ"})
    OpenStreamRoom(tour.Out().SignIn({.Name = name, .IsPerformer = true}));
  EnterLobby(mio);
  InteractableRecommendDisplay& board = Nearest<InteractableRecommendDisplay>(mio);
  Approach(mio, board, 1.8f);
  tour.Show("signboard");
  TapThing(mio, board);
  mio.WaitFor("hintText");
  tour.Show("browsing");
  mio.Press("nextButton");
  mio.Press("surface");
  // By the enter key one press chooses.
  if (mio.CanPress("surface")) mio.Press("surface");
  mio.WaitFor("deciceButton");
  tour.Show("move-offer");
  // The offer is declined, so Mio is still in the lobby when SettleIn goes home.
  mio.Tap("cancelButton");
}

void SettleIn(Tour& tour, Visitor& mio) {
  GoHome(mio);
  Use(mio, Nearest<InteractableSlidingDoor>(mio));
  tour.Show("window-open");
  // The first place picks the lamp, the second is where Mio stands. A lamp exactly at (1.4, 0,
  // -2.5) lies (0.3, 0, -0.8) away and is faced at about 159 degrees.
  UseFrom(mio, Nearest<InteractableLamp>(mio, {1.4f, 0, -2.5f}), {1.1f, 0, -1.7f});
  tour.Show("lamp-on");
  UseFrom(mio, Nearest<InteractableBed>(mio), {1.3f, 0, -1.2f});
  tour.Show("in-bed");
}

}  // namespace

void Things(Tour& tour) {
  Visitor& mio = tour.Arrive(Plaza, Mio);
  ShareABench(tour, mio);
  ReadAPoster(tour, mio);
  BrowsePerformers(tour, mio);
  SettleIn(tour, mio);
}

}  // namespace Zorvan
