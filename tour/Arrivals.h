#pragma once

#include <cstdint>

namespace Zorvan {

// Where a visitor arrives who goes to a place: the number of its area and of a point there.
inline constexpr std::int32_t Plaza = 10101, Riverside = 10201, Conservatory = 10301,
                              RoofGarden = 10401, Hill = 11001, AtThePier = 13001,
                              AtThePlatform = 13201, AtTheTracks = 13301, SongHouse = 20101,
                              SongRoom = 20201;

}  // namespace Zorvan
