#pragma once

#include <cstddef>
#include <string>

namespace Zorvan {

// Fit for secrets.
std::string RandomBytes(std::size_t count);

}  // namespace Zorvan
