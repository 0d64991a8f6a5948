#pragma once

namespace Zorvan {

// Presentations that ask what one thinks.
void AddPresentationFeature();

}  // namespace Zorvan
