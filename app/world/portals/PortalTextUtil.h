#pragma once

#include <string>
#include <string_view>

namespace Zorvan {

namespace PortalTextUtil {
// Joins the lines of a label, and breaks it once after its thirteenth character.
std::string InsertLineBreak(std::string_view checkText);
}  // namespace PortalTextUtil

}  // namespace Zorvan
