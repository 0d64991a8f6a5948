#pragma once

#include <cstddef>
#include <functional>

namespace Zorvan {

// Does the work for every index below the count, on all cores, and returns when it is done. The
// work must not throw and has no current app.
//   ParallelFor(bodies.size(), 64, [&](std::size_t i) { bodies[i] = Place(i); });
void ParallelFor(std::size_t count, std::size_t batch,
                 const std::function<void(std::size_t)>& work);

}  // namespace Zorvan
