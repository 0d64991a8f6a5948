#pragma once

#include "app/events/halloween/game/RubbishGame.h"
#include "tour/Visitor.h"

namespace Zorvan {

// A round on Pumpkin Lane as somebody plays it, for the tour and for tests.

// As for somebody who comes there for the first time.
void ForgetTipsOfTheRound(Visitor& visitor);
Ref<RubbishGame> RoundOf(Visitor& visitor);
void WaitForRound(Visitor& visitor, RubbishGame::GameState state);
// Walks to the nearest piece of rubbish and sucks it up. False when the round ended before that.
bool CleanNextRubbish(Visitor& visitor);
// Goes up to the nearest zombie and wakes it, with a full gauge. Tells where it stands.
Vector3 PurifyNextZombie(Visitor& visitor);

}  // namespace Zorvan
