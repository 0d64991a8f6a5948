#pragma once

#include "engine/core/Object.h"

namespace Zorvan {

class CharacterBase;

// Has the player end at once what their body does, before the app puts or turns them: a seat, an
// emote, a phrase. Whoever sits would arrive seated, and be back on the bench when they rise; so
// would one who is just rising. The others see it too.
void StandUp();

// Whatever somebody uses, also what they are still shown getting up from.
void EndUses(Ref<CharacterBase> character);

// Whether somebody only stands or walks.
bool HasFreeHands(const Ref<CharacterBase>& character);

}  // namespace Zorvan
