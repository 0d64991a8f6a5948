#include "engine/core/Needed.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace Zorvan {

MissingPartError::MissingPartError(const std::type_info& type) {
  const std::unique_ptr<char, decltype(&std::free)> name(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
  _message = "there is no " + std::string(name ? name.get() : type.name()) + " where one is needed";
}

}  // namespace Zorvan
