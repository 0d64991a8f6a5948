#pragma once

namespace Zorvan {

// What a karaoke room shows while somebody sings: in its side panel, and on its screens.
void AddSingViewFeature();

}  // namespace Zorvan
