#pragma once

namespace Zorvan {

struct Admission;
struct Call;

// Who has come to a performer.
struct Visits {
  // Somebody enters a place; it counts where a performer has registered it. Who is back at once has
  // only lost the connection.
  static void Count(Call& call, const Admission& visitor);
};

}  // namespace Zorvan
