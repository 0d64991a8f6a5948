#pragma once

#include <string>

#include "app/core/scene/GlobalUISetting.h"

namespace Zorvan {

// For logs: "Menu, Chat".
std::string ToString(ControlType flags);
std::string ToString(const GlobalUISetting& setting);

}  // namespace Zorvan
