#pragma once

#include <string>

#include "city/relay/RelayServer.h"
#include "city/server/HttpServer.h"
#include "city/server/OperatorLog.h"

namespace Zorvan {

class City;

struct CityServerOptions {
  HttpServerOptions Http;
  // The host name under which guests know the city; without one they use its address.
  std::string Name;
};

// Opens a city to the network until it is destroyed; unless told otherwise, to this machine only.
class CityServer {
 public:
  // Throws std::runtime_error when the address can't be had.
  explicit CityServer(City& city, CityServerOptions options = {});
  ~CityServer();

  int Port() const { return _http.Port(); }
  // What leads an app here, without a slash at the end.
  std::string Url() const;
  // Where apps of this machine find the city, whatever its name leads to.
  std::string AddressHere() const;

 private:
  HttpServer::Answer Answer(const HttpRequest& request);

  City& _city;
  const CityServerOptions _options;
  // Anybody can call it by any name.
  OperatorLog _refusedNames{20};
  // On the same port number as HTTP where one is given, so that one rule opens a firewall to both.
  RelayServer _relay;
  HttpServer _http;
};

}  // namespace Zorvan
