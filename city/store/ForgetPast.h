#pragma once

namespace Zorvan {

struct Call;

// Takes all that belongs to the caller's account out of the database, but for the account and its
// character themselves. A year leaves thousands of rows, and a performer's fans many more: they go a few
// at a time, so that nobody waits for all of them. Whoever is interrupted can ask again.
void ForgetPast(Call& call);

}  // namespace Zorvan
