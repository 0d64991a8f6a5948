#pragma once

namespace Zorvan {

// The Lantern Hall and its shows.
void AddHallFeature();

}  // namespace Zorvan
