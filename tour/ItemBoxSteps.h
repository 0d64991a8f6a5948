#pragma once

#include <cstdint>

#include "tour/Outing.h"

namespace Zorvan {

// What people do with what they own, for the tour and for tests.

// From the side menu, which may be open already, until the presents are there.
void OpenItemBox(Visitor& visitor);
// Copies for somebody, as if bought just now.
void HandOver(City& city, Visitor& owner, std::int32_t masterItemId, int count = 1);

}  // namespace Zorvan
