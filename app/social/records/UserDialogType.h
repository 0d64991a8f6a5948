#pragma once

#include "engine/record/Enum.h"

namespace Zorvan {

// How a profile is opened. It stands by itself so that rows can name it without the dialog.
NUMBER_ENUM(UserDialogType, (Profile, 0), (Friend, 1), (NotFriend, 2), (Liver, 3));

}  // namespace Zorvan
