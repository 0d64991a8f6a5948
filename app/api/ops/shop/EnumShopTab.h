/*
 * Names the shop tabs by which a package request can choose.
 */
#pragma once

#include "engine/record/Enum.h"

namespace Zorvan {

TEXT_ENUM(EnumShopTab, (AVATAR, 1), (MYROOM, 2), (SPECIAL, 3));

}  // namespace Zorvan
