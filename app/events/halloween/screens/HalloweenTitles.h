#pragma once

#include <string>

#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

// The titles that all rounds together earn.
namespace HalloweenTitles {

// In the user's language; empty for none.
std::string NameOf(const MasterHalloween2023Title* title);

}  // namespace HalloweenTitles

}  // namespace Zorvan
