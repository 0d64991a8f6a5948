#pragma once

#include <deque>

#include "tests/evening/random/EveningPlan.h"
#include "tests/evening/random/Reveller.h"

namespace Zorvan {

using Revellers = std::deque<Reveller>;

// What somebody does of their own will, by the screen's controls where these are the point. It ends
// early when it can't be done. The gift is paid for by the city's operator.
Task<> CarryOut(Deed deed, Reveller& who, Revellers& all, City* city);

// Into the phone's microphone, from now on.
void Hum(Reveller& who, float loudness);

class KaraokeRoomMainView;
// None but in a song room.
KaraokeRoomMainView* SongRoomOf(Reveller& who);

}  // namespace Zorvan
