#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <string_view>

namespace Zorvan {

// A number for all the bytes that were added, to tell whether something is as it was.
class KeyMaker {
 public:
  template <class T>
  KeyMaker& Add(const T& value) {
    return AddBytes(&value, sizeof value);
  }
  KeyMaker& AddBytes(const void* bytes, std::size_t size) {
    const std::string_view text(static_cast<const char*>(bytes), size);
    _key = (_key ^ std::hash<std::string_view>()(text)) * 1099511628211ull;
    return *this;
  }
  // 0 stands for what never rests.
  std::uint64_t Key() const { return _key | 1; }

 private:
  std::uint64_t _key = 1;
};

}  // namespace Zorvan
