#pragma once

#include <cstddef>
#include <cstdint>

namespace Zorvan {

// For tables whose keys somebody else chooses. They could choose such as fall into one slot, and then
// each is compared with all the others; so nobody knows where a key falls. Another one in each run.
//   std::unordered_map<std::int32_t, Part, SecretHash> parts;
struct SecretHash {
  std::size_t operator()(std::uint64_t key) const noexcept;
};

}  // namespace Zorvan
