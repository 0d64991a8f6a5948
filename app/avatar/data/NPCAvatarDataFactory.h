#pragma once

#include "engine/core/Task.h"
#include "engine/record/Box.h"

namespace Zorvan {

struct Avatar;

// Makes up avatars for NPCs and bots, while an area has loaded what they may wear.
namespace NPCAvatarDataFactory {

inline constexpr const char* DATA_KEY = "NPC/NPCAvatarEquipData";

Task<> InitializeAsync(CancelToken token = {});
void CleanUp();
// One item of each group, by chance. Ends at once; none while nothing is loaded.
Task<Box<Avatar>> GetRandomAsync();

}  // namespace NPCAvatarDataFactory

}  // namespace Zorvan
