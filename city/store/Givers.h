#pragma once

#include <optional>
#include <vector>

#include "engine/store/Database.h"

namespace Zorvan {

struct Call;

// Of what people have left for somebody, the oldest first: what goes when the caller leaves more there.
// Each row names its `giver`, a character, and the `address` of one who is new (see Accounts.h). None
// when the caller has left most.
std::optional<DatabaseRow> WhatMakesRoom(Call& call, const std::vector<DatabaseRow>& left);

}  // namespace Zorvan
