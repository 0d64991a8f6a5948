#pragma once

namespace Zorvan {

class MainSystem;

// Furnishing a room: the editor's scene, its way in, and what the files of rooms name for it.
void AddRoomEditorFeature(MainSystem& mainSystem);

}  // namespace Zorvan
