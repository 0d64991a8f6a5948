#pragma once

#include <functional>

#include "app/social/ownprofile/CreateUserController.h"
#include "engine/core/Task.h"

namespace Zorvan {

// What the user has to see or decide during a login. Whoever runs the login sets these.
struct LoginCallbacks {
  // Asks for the birth date and registers it. False asks again.
  std::function<Task<bool>()> OnAgeConfirm;
  std::function<Task<>()> OnAgeInvalid;
  // Whether the user agrees to the terms; the first time there is nothing that has changed.
  std::function<Task<bool>(bool isFirstTime)> OnPolicyConfirm;
  // Whether the user goes on without the guest of this device: the city no longer knows that one,
  // or the ID service leads to somebody else.
  std::function<Task<bool>(bool isUnknown)> OnLeaveGuest;
  // Name, pictures and self-introduction of a new character.
  std::function<Task<CreateUserController::UserData>(CancelToken)> OnOpenCreateUserDialog;
  // Ends when the avatar editor has saved the new avatar on this device.
  std::function<Task<>(CreateUserController::UserData)> OnCreateAvatar;
};

}  // namespace Zorvan
