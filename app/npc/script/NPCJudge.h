#pragma once

#include <cstdint>
#include <optional>

#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

// Yes or no, by what the player owns and has lived through.
namespace NPCJudge {

// None for a judgement that the master data does not know.
std::optional<bool> Judge(std::int32_t masterNpcJudgeId);
// None for a condition of an unknown kind, which then counts for nothing.
std::optional<bool> Judge(const MasterNpcJudgeCondition& condition);

}  // namespace NPCJudge

}  // namespace Zorvan
