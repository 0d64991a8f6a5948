/*
 * Declares the secured POST requests that list the user's badges, put one on and take one off,
 * each with records of its own.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/badge/BadgeRecords.h"

namespace Zorvan {

struct BadgeApi {
  API_GROUP(BadgeApi);
  OPERATION(BadgeListPost, Post, "/badge/list", Secured, BadgeListRequest, BadgeListResponse);
  OPERATION(BadgeEquipPost, Post, "/badge/equip", Secured, BadgeEquipRequest, BadgeEquipResponse);
  OPERATION(BadgeUnequipPost, Post, "/badge/unequip", Secured, BadgeUnequipRequest,
            BadgeUnequipResponse);
};

}  // namespace Zorvan
