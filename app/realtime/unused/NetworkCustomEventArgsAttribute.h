#pragma once

#include <concepts>

#include "app/realtime/avatars/LiveCustomEvent.h"

namespace Zorvan {

template <class T, class... Others>
concept IsOneOf = (std::same_as<T, Others> || ...);

// The records of events that belong to a session, not to a member or a thing.
template <class T>
concept NetworkCustomEventArgsAttribute =
    IsOneOf<T, InteractablePermissionRequestEventArgs, InteractablePermissionGrantEventArgs,
            InteractablePermissionRejectEventArgs, RouletteStateRequestEventArgs,
            RouletteStateResponseEventArgs, MuteUserEventArgs, RandomLotteryEffectEventArgs>;

}  // namespace Zorvan
