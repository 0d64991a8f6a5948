#pragma once

#include <cstddef>
#include <stdexcept>

namespace Zorvan {

// What a text of strangers becomes in memory, counted while it is read. Three characters can stand for
// a record of 500 bytes, and where a million of them are alike they travel as next to nothing.
class UnfoldedBytes {
 public:
  // Eight times as much as the largest honest ones: a whole place's model, and all tables of the city.
  static constexpr std::size_t Most = 64 << 20;

  // Before they are made. Throws std::length_error when there is no room for so many.
  void Take(std::size_t count, std::size_t size) {
    if (size > 0 && count > (Most - _taken) / size) {
      throw std::length_error("it unfolds to too much");
    }
    _taken += count * size;
  }

 private:
  std::size_t _taken = 0;
};

}  // namespace Zorvan
