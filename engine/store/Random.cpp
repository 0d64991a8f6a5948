/*
 * Takes random bytes from OpenSGL's sibling-free generator and throws rather than return the zeros
 * the string starts with.
 */
#include "engine/store/Random.h"

#include <openssl/rand.h>

namespace Zorvan {

std::string RandomBytes(std::size_t count) {
  std::string bytes(count, '\0');
  if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(count)) != 1) {
    throw std::runtime_error("The system gives no random numbers.");
  }
  return bytes;
}

}  // namespace Zorvan
