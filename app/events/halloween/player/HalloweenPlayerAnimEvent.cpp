/*
 * Turns an animation event into a call of the operation that its name spells; an event with
 * another name does nothing.
 */
#include "app/events/halloween/player/HalloweenPlayerAnimEvent.h"

namespace Zorvan {

void HalloweenPlayerAnimEvent::OnAnimationEvent(const AnimationEvent& event) {
  // Effects switch on for exactly 1: a Number of 2 becomes 0 and turns them off.
  const int number = event.Number == 1 ? 1 : 0;
  if (event.Name == "SetLeftHandWeight") SetLeftHandWeight(event.Number);
  if (event.Name == "SetRightHandWeight") SetRightHandWeight(event.Number);
  if (event.Name == "CheckCleanRubbish") CheckCleanRubbish();
  if (event.Name == "PlayCleanRubbishSound") PlayCleanRubbishSound();
  if (event.Name == "PlayCleanRubbishFx") PlayCleanRubbishFx(number);
  if (event.Name == "CheckAttackZombie") CheckAttackZombie();
  if (event.Name == "PlayAttackZombieSound") PlayAttackZombieSound();
  if (event.Name == "PlayAttackZombieFx") PlayAttackZombieFx(number);
}

}  // namespace Zorvan
