#pragma once

namespace Zorvan {

// The components that any scene may carry.
void RegisterSceneryFeature();

}  // namespace Zorvan
