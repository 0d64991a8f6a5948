#pragma once

#include <sys/mman.h>

#include <cmath>
#include <cstdint>
#include <cstdlib>
#include <new>
#include <numbers>
#include <vector>

namespace Zorvan::Studio::Band {

constexpr int Rate = 48'000;
constexpr float Pi = std::numbers::pi_v<float>;

inline float FromDecibels(float decibels) {
  return std::pow(10.f, decibels / 20);
}
inline float HertzOf(float pitch) {
  return 440 * std::exp2((pitch - 69) / 12);
}

// A sample of the left and one of the right.
using Both = float __attribute__((vector_size(8)));

// A recording has tens of megabytes. To get them in small pages takes longer than to play a part.
template <class T>
struct LargePages {
  using value_type = T;
  T* allocate(std::size_t count) {
    constexpr std::size_t page = 2 << 20;
    const std::size_t size = (count * sizeof(T) + page - 1) / page * page;
    void* memory = std::aligned_alloc(page, size);
    if (!memory) throw std::bad_alloc();
    madvise(memory, size, MADV_HUGEPAGE);
    return static_cast<T*>(memory);
  }
  void deallocate(T* memory, std::size_t) { std::free(memory); }
  friend bool operator==(LargePages, LargePages) { return true; }
};
using Samples = std::vector<float, LargePages<float>>;

struct Stereo {
  explicit Stereo(std::size_t size) : Left(size), Right(size) {}
  std::size_t Size() const { return Left.size(); }
  void Add(const Stereo& other, float gain);
  void Scale(float gain);

  Samples Left, Right;
};

// From -1 to 1, fast enough for noise.
class NoiseDice {
 public:
  explicit NoiseDice(std::uint32_t seed) : _state(seed * 2654435761u + 1) {}
  float operator()() {
    _state ^= _state << 13;
    _state ^= _state >> 17;
    _state ^= _state << 5;
    return static_cast<float>(static_cast<std::int32_t>(_state)) * 0x1p-31f;
  }

 private:
  std::uint32_t _state;
};

}  // namespace Zorvan::Studio::Band
