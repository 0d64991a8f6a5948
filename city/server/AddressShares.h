#pragma once

#include <cstddef>
#include <map>
#include <string>

#include "city/server/HttpConnection.h"

namespace Zorvan {

// An account of something that all connections share, such as memory: what each of them has taken,
// and each address. One thread at a time.
class AddressShares {
 public:
  // So many addresses share everything: none gets more than its part.
  static constexpr std::size_t AtLeast = 4;

  explicit AddressShares(std::size_t room) : AddressShares(room, room / AtLeast) {}
  AddressShares(std::size_t room, std::size_t part) : _room(room), _part(part) {}

  std::size_t Of(const HttpConnection& one) const {
    const auto taken = _taken.find(&one);
    return taken == _taken.end() ? 0 : taken->second;
  }
  // How much others have to return first. What is larger than all the room has it alone.
  std::size_t MissingFor(std::size_t more) const {
    return _sum > 0 && _sum + more > _room ? _sum + more - _room : 0;
  }
  // Who has nothing yet may take any size.
  bool IsWithinPart(const std::string& address, std::size_t more) const {
    const auto share = _shares.find(address);
    return share == _shares.end() || share->second + more <= _part;
  }

  void Take(const HttpConnection& one, std::size_t size) {
    if (size == 0) return;
    _taken[&one] += size;
    _shares[one.Address] += size;
    _sum += size;
  }
  // All that it has, and tells how much that was.
  std::size_t Return(const HttpConnection& one) {
    const auto taken = _taken.extract(&one);
    if (!taken) return 0;
    const std::size_t size = taken.mapped();
    _sum -= size;
    const auto share = _shares.find(one.Address);
    if ((share->second -= size) == 0) _shares.erase(share);
    return size;
  }

 private:
  const std::size_t _room, _part;
  std::size_t _sum = 0;
  std::map<std::string, std::size_t> _shares;
  std::map<const HttpConnection*, std::size_t> _taken;
};

}  // namespace Zorvan
