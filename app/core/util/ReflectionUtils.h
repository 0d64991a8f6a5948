#pragma once

#include <memory>
#include <vector>

namespace Zorvan::ReflectionUtils {

// A registry names its members once; every call makes a new one of each, in their order:
//   GetDerivedInstances<GateAwaiter, TicketAwaiter, LoginAwaiter>()
template <class TBase, class... TDerived>
std::vector<std::unique_ptr<TBase>> GetDerivedInstances() {
  std::vector<std::unique_ptr<TBase>> instances;
  (instances.push_back(std::make_unique<TDerived>()), ...);
  return instances;
}

}  // namespace Zorvan::ReflectionUtils
