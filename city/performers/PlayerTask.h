#pragma once

#include <csignal>

namespace Zorvan {

// How the city tells an app whom it plays: the variable of the environment holds the key and the
// password of the account, the address at which this machine finds the city, the building, the room,
// the spawn point of a room in which guests wait for her (or 0), her voice (or -) and the numbers of
// her songs with commas between them, with blanks between all these. Other users of the machine can't
// read it there.
inline constexpr const char* PlayerTaskVariable = "ZORVAN_PLAYS";

// Her time is over: she finishes her song and takes leave, and then the app ends.
inline constexpr int TakeLeaveSignal = SIGUSR1;

}  // namespace Zorvan
