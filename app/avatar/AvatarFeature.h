#pragma once

namespace Zorvan {

// Registers the avatar editor's scene and the components of its stage.
void AddAvatarFeature();

}  // namespace Zorvan
