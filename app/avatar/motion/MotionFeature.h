#pragma once

namespace Zorvan {

class MainSystem;

// The main camera with its views, and the components that avatars, props and scenes may name. After
// the global UI.
void AddMotionFeature(MainSystem& mainSystem);

}  // namespace Zorvan
