/*
 * Keeps orders as files until the city has answered them. Add() writes a file, and Update() sends
 * one order of the signed-in user at a time; the answer deletes the file and calls OnDelivered or
 * OnRefused. Since the files are the only list of open orders, they outlast a restart, and
 * IsOpen() just looks for one.
 */
#include "desktop/store/StoreOrders.h"

#include <optional>

#include "city/handlers/StoreOrder.h"
#include "engine/json/Json.h"
#include "engine/record/Uuid.h"

namespace Zorvan {

namespace {

constexpr const char* Suffix = ".order";

struct KeptOrder {
  RECORD(KeptOrder, (StoreOrder, Order, Required), (String, UserId, Required));
};

std::optional<KeptOrder> Read(const FileStore& files, const std::string& path) {
  try {
    return FromJson<KeptOrder>(files.Read(path).value_or(""));
  } catch (const JsonError&) {
    return std::nullopt;
  }
}

}  // namespace

StoreOrders::StoreOrders(const std::string& folder, HttpClient& http, std::string cityUrl,
                         std::function<Buyer()> buyer)
    : _files(folder),
      _http(http),
      _url(std::move(cityUrl) + StoreOrdersPath),
      _buyer(std::move(buyer)) {}

StoreOrders::~StoreOrders() {
  // The callback uses this object's files, so it must not come later.
  if (_call) _call->Cancel();
}

std::string StoreOrders::Add(const std::string& productId) {
  const std::string id = Uuid::Random().ToString();
  // The user's id is kept with the order so that it never goes out under the token of somebody
  // else who signs in later.
  _files.Write(id + Suffix, ToJson(KeptOrder{{id, productId}, _buyer().UserId}));
  // Makes the next Update() send without waiting for the interval, unless a call is still running.
  _nextAt = 0;
  return id;
}

bool StoreOrders::IsOpen(const std::string& orderId) const {
  return _files.Exists(orderId + Suffix);
}

void StoreOrders::Update(double now) {
  if (now < _nextAt || (_call && _call->IsRunning())) return;
  _nextAt = now + IntervalSeconds;
  const Buyer buyer = _buyer();
  if (buyer.Token.empty()) return;
  std::vector<std::string> own;
  for (const std::string& path : _files.List("", Suffix)) {
    const auto kept = Read(_files, path);
    if (kept && kept->UserId.Str() == buyer.UserId) own.push_back(path);
  }
  // One after the other, so that one that is refused for today holds up nobody.
  if (!own.empty()) Send(own[_turn++ % own.size()], buyer);
}

void StoreOrders::Send(const std::string& path, const Buyer& buyer) {
  // Update() has just read this file with success, so the result is used unchecked.
  const StoreOrder order = Read(_files, path)->Order;
  _call = _http.Send({.Method = "POST",
                      .Url = _url,
                      .Headers = {{"Content-Type", "application/json"},
                                  {"Authorization", "Bearer " + buyer.Token}},
                      .Body = ToJson(order),
                      .TimeoutSeconds = 20},
                     [this, path, id = order.OrderId.Str()](const HttpResponse& response) {
                       const bool isRefused = response.Status == 403 || response.Status == 404;
                       // Other answers, such as a 500 or no connection, leave the file for a later
                       // turn.
                       if (response.Status != 204 && !isRefused) return;
                       // Deleted before anybody is told, so IsOpen() is already false in the
                       // callbacks.
                       _files.Delete(path);
                       _nextAt = 0;
                       isRefused ? OnRefused(id) : OnDelivered(id);
                     });
}

}  // namespace Zorvan
