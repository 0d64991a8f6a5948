/*
 * Collects steps by moment and runs those of one moment in the order they were added, each after
 * the one before has ended.
 */
#include "app/room/myroom/Homecoming.h"

#include <map>
#include <vector>

#include "engine/core/AppStatic.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

const AppStatic<std::map<Homecoming::Moment, std::vector<Homecoming::Step>>> Steps;

}  // namespace

void Homecoming::Add(Moment moment, Step step) {
  (*Steps)[moment].push_back(std::move(step));
}

Task<> Homecoming::RunAsync(Moment moment, CancelToken token) {
  // A moment without steps gets an empty list here and ends at once.
  for (const Step& step : (*Steps)[moment]) {
    Task<> running = step(token);
    co_await WhenAny({running});
    // Checked after each step, so a cancelled run does not start the next.
    token.ThrowIfCanceled();
    running.Forget();
  }
}

}  // namespace Zorvan
