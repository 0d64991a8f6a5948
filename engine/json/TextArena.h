#pragma once

#include <cstring>
#include <memory>
#include <string_view>
#include <vector>

namespace Zorvan {

// Holds the characters of many small texts that live and die together.
class TextArena {
 public:
  std::string_view Add(std::string_view text) {
    if (text.size() > _left) Grow(text.size());
    char* start = _next;
    std::memcpy(start, text.data(), text.size());
    _next += text.size();
    _left -= text.size();
    return {start, text.size()};
  }

  // Keeps what texts refer to that were not added.
  void Keep(std::shared_ptr<const void> source) { _sources.push_back(std::move(source)); }

 private:
  static constexpr std::size_t BlockSize = 1 << 20;

  void Grow(std::size_t needed) {
    const std::size_t size = needed > BlockSize ? needed : BlockSize;
    _blocks.push_back(std::unique_ptr<char[]>(new char[size]));
    _next = _blocks.back().get();
    _left = size;
  }

  std::vector<std::unique_ptr<char[]>> _blocks;
  std::vector<std::shared_ptr<const void>> _sources;
  char* _next = nullptr;
  std::size_t _left = 0;
};

}  // namespace Zorvan
