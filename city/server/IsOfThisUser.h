#pragma once

namespace Zorvan {

// Whether a program of this program's own user is at the other end of a connection within this
// machine. The system knows: so apps, browsers and links need no secret, and can't give one away.
bool IsOfThisUser(int socket);

}  // namespace Zorvan
