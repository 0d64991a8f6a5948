#pragma once

#include <charconv>
#include <cstdint>
#include <string>

namespace Zorvan {

// The number by which a relay knows that a newcomer has a ticket, before it keeps anything for it.
// As a part of the ticket's hash it gives nothing away.
inline std::uint32_t KnockOf(const std::string& ticketHash) {
  std::uint32_t knock = 0;
  std::from_chars(ticketHash.data(), ticketHash.data() + 8, knock, 16);
  return knock;
}

}  // namespace Zorvan
