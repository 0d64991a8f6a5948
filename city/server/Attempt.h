#pragma once

#include <exception>

namespace Zorvan {

// False when it throws. For what a library calls from C, where an exception would end the whole
// city.
template <class F>
bool Attempt(F work) noexcept {
  try {
    work();
    return true;
  } catch (const std::exception&) {
    return false;
  }
}

}  // namespace Zorvan
