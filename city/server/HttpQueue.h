#pragma once

#include <condition_variable>
#include <deque>
#include <map>
#include <string>

#include "city/server/HttpExchange.h"

namespace Zorvan {

// Requests that wait for a worker. Their addresses take turns, and each has a few workers at most,
// so that who sends many or asks for much waits for it alone. One thread at a time.
class HttpQueue {
 public:
  void Add(HttpExchange* exchange) { _waiting[exchange->Caller()].push_back(exchange); }
  // None while all that wait are of addresses that have their workers. Finish gives the worker
  // back.
  HttpExchange* Take() {
    auto next = _waiting.upper_bound(_lastAddress);
    for (std::size_t tried = 0; tried < _waiting.size(); ++tried, ++next) {
      if (next == _waiting.end()) next = _waiting.begin();
      if (_workers[next->first] < MostWorkers) return TakeFrom(next);
    }
    return nullptr;
  }
  void Finish(const std::string& address) {
    if (--_workers[address] == 0) _workers.erase(address);
  }

  std::condition_variable HasWork;
  // Of one address.
  int MostWorkers = 1;

 private:
  using Waiting = std::map<std::string, std::deque<HttpExchange*>>;

  HttpExchange* TakeFrom(Waiting::iterator address) {
    _lastAddress = address->first;
    ++_workers[_lastAddress];
    HttpExchange* exchange = address->second.front();
    address->second.pop_front();
    if (address->second.empty()) _waiting.erase(address);
    return exchange;
  }

  Waiting _waiting;
  std::map<std::string, int> _workers;
  std::string _lastAddress;
};

}  // namespace Zorvan
