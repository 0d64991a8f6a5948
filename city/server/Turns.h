#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <deque>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Zorvan {

// Who asks the city for something: an address and, of those behind it, an account.
struct Caller {
  std::string Address = {};
  std::string Account = {};
};

// How long each has had what all share. Whoever comes anew counts as somebody who has had as much as
// the one whose turn it is: nobody saves up time. One thread at a time.
class TimeShares {
 public:
  double Of(const std::string& name) const {
    const auto known = _had.find(name);
    return known == _had.end() ? _least : std::max(_least, known->second);
  }
  // Of all who want it, this one has it now.
  void Begin(const std::string& name) { _least = Of(name); }
  void End(const std::string& name, double seconds) {
    _had[name] = Of(name) + seconds;
    // Else those who always come under new names would keep the others out.
    _least += seconds / NotedTurns;
    if (_had.size() <= _sizeUntilSweep) return;
    std::erase_if(_had, [this](const auto& one) { return one.second <= _least; });
    _sizeUntilSweep = 2 * _had.size() + NotedTurns;
  }

 private:
  static constexpr int NotedTurns = 16;

  std::map<std::string, double> _had;
  double _least = 0;
  std::size_t _sizeUntilSweep = NotedTurns;
};

// Those who wait for their turn. It goes to the address that has had the shortest time, and there to
// such an account: who asks for much, or for what takes long, waits for it alone. One thread at a
// time.
template <class T>
class Turns {
 public:
  // So many of one address have theirs at once.
  int MostOfAddress = 1;

  void Add(const Caller& caller, T one) {
    Address& address = _addresses[caller.Address];
    if (address.Accounts.empty()) address.Since = ++_last;
    Account& account = address.Accounts[caller.Account];
    if (account.Waiting.empty()) account.Since = ++_last;
    account.Waiting.push_back(std::move(one));
  }

  // None while all that wait are of addresses that have as many turns as they may. Finish gives it
  // back.
  std::optional<T> Take() {
    const auto next = First(_addresses, _times, [this](const Address& address) {
      return !address.Accounts.empty() && address.Working < MostOfAddress;
    });
    if (next == _addresses.end()) return std::nullopt;
    auto& [name, address] = *next;
    const auto account = First(address.Accounts, address.Times, [](const Account&) { return true; });
    _times.Begin(name);
    address.Times.Begin(account->first);
    address.Since = account->second.Since = ++_last;
    ++address.Working;
    T one = std::move(account->second.Waiting.front());
    account->second.Waiting.pop_front();
    if (account->second.Waiting.empty()) address.Accounts.erase(account);
    return one;
  }

  // Those that are to wait no longer.
  template <class F>
  std::vector<T> TakeBack(F isOver) {
    std::vector<T> over;
    for (auto& [name, address] : _addresses) {
      for (auto& [account, waiting] : address.Accounts) {
        std::erase_if(waiting.Waiting, [&](const T& one) {
          if (!isOver(one)) return false;
          over.push_back(one);
          return true;
        });
      }
      std::erase_if(address.Accounts, [](const auto& entry) { return entry.second.Waiting.empty(); });
    }
    std::erase_if(_addresses, [](const auto& entry) {
      return entry.second.Accounts.empty() && entry.second.Working == 0;
    });
    return over;
  }

  void Finish(const Caller& caller, double seconds) {
    const auto known = _addresses.find(caller.Address);
    Address& address = known->second;
    _times.End(caller.Address, seconds);
    address.Times.End(caller.Account, seconds);
    if (--address.Working == 0 && address.Accounts.empty()) _addresses.erase(known);
  }

 private:
  struct Account {
    std::deque<T> Waiting;
    // Has waited, or had a turn. Who has waited longest comes first where the times are the same.
    std::uint64_t Since = 0;
  };
  struct Address {
    std::map<std::string, Account> Accounts;
    TimeShares Times;
    int Working = 0;
    std::uint64_t Since = 0;
  };

  template <class All, class F>
  static typename All::iterator First(All& all, const TimeShares& times, F mayBeNext) {
    auto first = all.end();
    std::pair<double, std::uint64_t> place;
    for (auto one = all.begin(); one != all.end(); ++one) {
      if (!mayBeNext(one->second)) continue;
      const std::pair own(times.Of(one->first), one->second.Since);
      if (first != all.end() && place <= own) continue;
      first = one;
      place = own;
    }
    return first;
  }

  std::map<std::string, Address> _addresses;
  TimeShares _times;
  std::uint64_t _last = 0;
};

}  // namespace Zorvan
