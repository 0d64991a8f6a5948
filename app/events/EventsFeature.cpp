/*
 * Sets up the events by calling the Add function of each in turn. The parts of the Expo, of
 * Halloween and of the riddle rooms have functions of their own, each called from here.
 * AddAquariumFeature, for one, enters component kinds by name.
 */
#include "app/events/EventsFeature.h"

#include "app/events/aquarium/AquariumFeature.h"
#include "app/events/expo/ExpoFeature.h"
#include "app/events/expo/doctor/ExpoDoctorFeature.h"
#include "app/events/expo/pavilion/PavilionFeature.h"
#include "app/events/expo/presentation/PresentationFeature.h"
#include "app/events/expo/tutorial/ExpoTutorialFeature.h"
#include "app/events/halloween/game/HalloweenGameFeature.h"
#include "app/events/halloween/level/HalloweenLevelFeature.h"
#include "app/events/halloween/player/HalloweenPlayerFeature.h"
#include "app/events/halloween/zombie/HalloweenZombieFeature.h"
#include "app/events/riddle/host/RiddleHostFeature.h"
#include "app/events/riddle/room/RiddleRoomFeature.h"
#include "app/events/roulette/RouletteFeature.h"

namespace Zorvan {

// The main system goes only to the Expo's tutorial and doctor and to the roulette; the others take
// no argument. A new event needs its include and its call here.
void AddEventsFeature(MainSystem& mainSystem) {
  AddExpoFeature();
  AddExpoTutorialFeature(mainSystem);
  AddExpoDoctorFeature(mainSystem);
  AddPavilionFeature();
  AddPresentationFeature();
  AddRouletteFeature(mainSystem);
  AddAquariumFeature();
  AddHalloweenGameFeature();
  AddHalloweenLevelFeature();
  AddHalloweenPlayerFeature();
  AddHalloweenZombieFeature();
  AddRiddleRoomFeature();
  AddRiddleHostFeature();
}

}  // namespace Zorvan
