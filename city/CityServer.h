#pragma once

#include <memory>
#include <string>

namespace Zorvan {

class City;

// Opens a city to real HTTP on this machine, on a thread of its own, until it is destroyed.
class CityServer {
 public:
  // Port 0 takes any free one. Throws std::runtime_error when the port can't be had.
  explicit CityServer(City& city, int port = 0);
  ~CityServer();
  CityServer(const CityServer&) = delete;

  int Port() const { return _port; }
  // Without a slash at the end.
  std::string Url() const { return "http://127.0.0.1:" + std::to_string(_port); }

 private:
  struct Connection;
  std::unique_ptr<Connection> _connection;
  int _port = 0;
};

}  // namespace Zorvan
