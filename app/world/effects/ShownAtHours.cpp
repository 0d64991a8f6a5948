/*
 * Compares the server's hour with the list once, on creation; an empty list hides the object.
 */
#include "app/world/effects/ShownAtHours.h"

#include <algorithm>

#include "app/masterdata/ServerDateTime.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

void ShownAtHours::OnCreate() {
  if (std::ranges::count(*_hours, ServerDateTime::Now().Hour()) == 0) Owner()->SetActive(false);
}

}  // namespace Zorvan
