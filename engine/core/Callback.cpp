/*
 * Tells callbacks apart and hashes them; Unique numbers from 1, so a plain function never equals
 * an empty callback.
 */
#include "engine/core/Callback.h"

namespace Zorvan {

CallbackIdentity CallbackIdentity::Unique() {
  static std::atomic<std::uint64_t> next{1};
  CallbackIdentity identity;
  identity._method[0] = next++;
  return identity;
}

std::size_t CallbackIdentity::Hash() const {
  std::size_t hash = std::hash<const void*>()(_target);
  for (const std::uint64_t part : _method) hash = hash * 1099511628211ULL ^ part;
  return hash;
}

}  // namespace Zorvan
