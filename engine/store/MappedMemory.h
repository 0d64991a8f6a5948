#pragma once

#include <cstddef>
#include <memory>

namespace Zorvan {

// The memory of all files that the process has mapped.
class MappedMemory {
 public:
  // Unmaps it with the last holder.
  static std::shared_ptr<const void> Own(void* memory, std::size_t size);
  // In each frame: every few seconds, what was read of the files leaves the process. It comes back by
  // itself when somebody reads it again.
  static void LetRest();
};

}  // namespace Zorvan
