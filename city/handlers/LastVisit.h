#pragma once

#include <cstdint>

namespace Zorvan {

struct Call;

// The presents of a day are collected at home. Whoever was in the city that day, but not there,
// gets them when they are seen again. Ask before noting that somebody is here.
void CountLastVisit(Call& call, std::int64_t account);

}  // namespace Zorvan
