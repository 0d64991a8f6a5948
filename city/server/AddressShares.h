#pragma once

#include <cstddef>
#include <map>
#include <string>
#include <utility>

namespace Zorvan {

struct HttpExchange;

// Room in the memory that all requests share, and what each address has taken of it. One thread at
// a time.
class AddressShares {
 public:
  // So many addresses share everything: none gets more than its part.
  static constexpr std::size_t AtLeast = 4;

  explicit AddressShares(std::size_t room) : _room(room) {}

  std::size_t Of(const std::string& address) const {
    const auto share = _shares.find(address);
    return share == _shares.end() ? 0 : share->second;
  }
  std::size_t Of(const HttpExchange* exchange) const {
    const auto taken = _taken.find(exchange);
    return taken == _taken.end() ? 0 : taken->second.second;
  }
  // What is larger than all the room has it alone.
  bool IsFullWith(std::size_t more) const { return _sum > 0 && _sum + more > _room; }
  // Who has nothing yet may take any size.
  bool IsWithinPart(const std::string& address, std::size_t more) const {
    const std::size_t own = Of(address);
    return own == 0 || own + more <= _room / AtLeast;
  }

  void Take(const HttpExchange* exchange, const std::string& address, std::size_t size) {
    if (size == 0) return;
    _taken[exchange] = {address, size};
    _shares[address] += size;
    _sum += size;
  }
  void Return(const HttpExchange* exchange) {
    const auto taken = _taken.extract(exchange);
    if (!taken) return;
    const auto& [address, size] = taken.mapped();
    _sum -= size;
    const auto share = _shares.find(address);
    if ((share->second -= size) == 0) _shares.erase(share);
  }

 private:
  const std::size_t _room;
  std::size_t _sum = 0;
  std::map<std::string, std::size_t> _shares;
  std::map<const HttpExchange*, std::pair<std::string, std::size_t>> _taken;
};

}  // namespace Zorvan
