#pragma once

namespace Zorvan {

// Shows, gifting rooms and forums.
void AddLiveFeature();

}  // namespace Zorvan
