/*
 * Mixes a 64-bit key with three random numbers, drawn once per process at the first call.
 */
#include "engine/store/SecretHash.h"

#include <cstring>

#include "engine/store/Random.h"

namespace Zorvan {

namespace {

struct Secret {
  Secret() { std::memcpy(this, RandomBytes(sizeof(Secret)).data(), sizeof(Secret)); }

  std::uint64_t Start, First, Second;
};

}  // namespace

std::size_t SecretHash::operator()(std::uint64_t key) const noexcept {
  static const Secret secret;
  std::uint64_t hash = key ^ secret.Start;
  // An odd factor loses nothing.
  hash = (hash ^ hash >> 32) * (secret.First | 1);
  hash = (hash ^ hash >> 32) * (secret.Second | 1);
  // Multiplying carries only upwards, so the high half is folded into the low bits once more.
  return hash ^ hash >> 32;
}

}  // namespace Zorvan
