#pragma once

#include <cstddef>
#include <memory>

namespace Zorvan {

// The memory of all files that the process has mapped.
class MappedMemory {
 public:
  // Unmaps it with the last holder.
  static std::shared_ptr<const void> Own(void* memory, std::size_t size);
  // What was read of the files leaves the process, and comes back by itself when somebody reads it
  // again. Does nothing soon after the last time.
  static void LetRest();
};

}  // namespace Zorvan
