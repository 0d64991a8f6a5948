#pragma once

namespace Zorvan {

// Whether the others hear and read what the user says here now. Whoever is muted, by a moderator,
// the performer or the operator, is told so.
bool MaySpeakHere();

}  // namespace Zorvan
