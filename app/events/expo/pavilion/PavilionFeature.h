#pragma once

namespace Zorvan {

// The sponsor's pavilion and its game.
void AddPavilionFeature();

}  // namespace Zorvan
