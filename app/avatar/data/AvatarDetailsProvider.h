#pragma once

#include <string>

#include "engine/core/Task.h"
#include "engine/record/Box.h"

namespace Zorvan {

struct Avatar;

// The avatars of the people in a session. A crowd that arrives at once is asked for a few at a
// time.
namespace AvatarDetailsProvider {

// One more may start while so many are under way.
inline constexpr unsigned MaxParallelRequest = 3;

// None when the server does not tell it; the user hears nothing of that.
Task<Box<Avatar>> RequestAvatarDetailAsync(std::string characterId, CancelToken token = {});
// For a bot, at the cost of a request like anybody else.
Task<Box<Avatar>> RequestRandomAsync(CancelToken token = {});
// That of new characters; failing that, the player's own.
Task<Box<Avatar>> CreateDefaultAvatarAsync();
bool CanExecuteNewRequest();

}  // namespace AvatarDetailsProvider

}  // namespace Zorvan
