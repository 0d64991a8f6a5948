/*
 * Combines and tests notification kinds as sets of bits, returning new values and leaving the
 * arguments as they are.
 */
#pragma once

#include <cstdint>

#include "app/user/UserSettings.h"

namespace Zorvan::InAppNotificationKindExtensions {

// Kind 5 with mask 3 gives 7; bits that are already set stay set.
constexpr InAppNotificationKind Add(InAppNotificationKind kind, InAppNotificationKind kindMask) {
  return static_cast<InAppNotificationKind>(static_cast<std::int32_t>(kind) |
                                            static_cast<std::int32_t>(kindMask));
}

// Kind 5 with mask 3 gives 4; mask bits that the kind lacks have no effect.
constexpr InAppNotificationKind Remove(InAppNotificationKind kind, InAppNotificationKind kindMask) {
  return static_cast<InAppNotificationKind>(static_cast<std::int32_t>(kind) &
                                            ~static_cast<std::int32_t>(kindMask));
}

// Every bit of the mask is in the kind.
constexpr bool Contains(InAppNotificationKind kind, InAppNotificationKind kindMask) {
  // Kind 5 and mask 3 add up to 7, not 5, so the answer is false. A mask of 0 is contained in
  // every kind.
  return Add(kind, kindMask) == kind;
}

}  // namespace Zorvan::InAppNotificationKindExtensions
