#pragma once

namespace Zorvan {

// How the city tells an app whom it plays: the variable of the environment holds the key and the
// password of the account, the building, the room and the spawn point of a booth in which
// guests wait for her (or 0), with blanks between them. Other users of the
// machine can't read it there.
inline constexpr const char* PlayerTaskVariable = "ZORVAN_PLAYS";

}  // namespace Zorvan
