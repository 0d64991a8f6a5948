#pragma once

namespace Zorvan {

// The components that any scene may carry.
void AddSceneryFeature();

}  // namespace Zorvan
