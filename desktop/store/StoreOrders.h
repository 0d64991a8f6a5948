#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/http/HttpClient.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

// What was bought in the store and the city has not acknowledged yet. An order lies in a file until
// then, so that it survives the end of the app, and goes out only for the user who has placed it. The
// city counts each once, however often it comes.
class StoreOrders {
 public:
  static constexpr double IntervalSeconds = 5;

  struct Buyer {
    std::string UserId;
    // Of the app; empty while nobody is signed in.
    std::string Token;
  };

  // The buyer is asked for whenever orders go out.
  StoreOrders(const std::string& folder, HttpClient& http, std::string cityUrl,
              std::function<Buyer()> buyer);
  ~StoreOrders();
  StoreOrders(const StoreOrders&) = delete;

  // An order was counted.
  std::function<void(const std::string& orderId)> OnDelivered = [](const std::string&) {};
  // The city does not take an order, so there is none any more.
  std::function<void(const std::string& orderId)> OnRefused = [](const std::string&) {};

  // Returns the order's id. It goes out with the next Update.
  std::string Add(const std::string& productId);
  bool IsOpen(const std::string& orderId) const;
  // In every turn of the loop, with the seconds of any clock.
  void Update(double now);

 private:
  void Send(const std::string& path, const Buyer& buyer);

  FileStore _files;
  HttpClient& _http;
  std::string _url;
  std::function<Buyer()> _buyer;
  std::shared_ptr<HttpCall> _call;
  double _nextAt = 0;
  std::size_t _turn = 0;
};

}  // namespace Zorvan
