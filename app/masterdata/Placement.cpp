/*
 * Writes a position with two decimals: (1, 2.5, 0) becomes "(1.00, 2.50, 0.00)".
 */
#include "app/masterdata/Placement.h"

#include "app/core/util/StringExtensions.h"

namespace Zorvan {

std::string Placement::ToText(Vector3 position) {
  return StringExtensions::Format("({0:F2}, {1:F2}, {2:F2})", {position.X, position.Y, position.Z});
}

}  // namespace Zorvan
