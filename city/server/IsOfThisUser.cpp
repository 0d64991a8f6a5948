#include "city/server/IsOfThisUser.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdio>
#include <fstream>
#include <optional>
#include <string>

namespace Zorvan {

namespace {

// One end of a connection, as the system lists it.
struct End {
  unsigned Address = 0, Port = 0;

  bool operator==(const End&) const = default;
};

End EndOf(int socket, decltype(&getsockname) which) {
  sockaddr_in address{};
  socklen_t size = sizeof address;
  if (which(socket, reinterpret_cast<sockaddr*>(&address), &size) != 0) return {};
  return {address.sin_addr.s_addr, ntohs(address.sin_port)};
}

// Where programs' ends stand. Some reach the address 127.0.0.1 as ::ffff:127.0.0.1, and their ends
// stand among those of IPv6.
struct Listing {
  const char *Path, *Line;
};
constexpr Listing Listings[] = {
    {"/proc/net/tcp", " %*d: %8X:%4X %8X:%4X %*X %*X:%*X %*X:%*X %*X %u %*d %lu"},
    {"/proc/net/tcp6",
     " %*d: 0000000000000000FFFF0000%8X:%4X 0000000000000000FFFF0000%8X:%4X"
     " %*X %*X:%*X %*X:%*X %*X %u %*d %lu"}};

// None when the connection from one end to the other isn't listed.
std::optional<bool> IsOurs(const Listing& list, const End& other, const End& own) {
  std::ifstream file(list.Path);
  for (std::string line; std::getline(file, line);) {
    End from, to;
    unsigned user = 0;
    unsigned long socket = 0;
    const int count = std::sscanf(line.c_str(), list.Line, &from.Address, &from.Port, &to.Address,
                                  &to.Port, &user, &socket);
    // What nobody holds any more is listed as the administrator's, and as no file.
    if (count == 6 && from == other && to == own) return socket != 0 && user == geteuid();
  }
  return std::nullopt;
}

}  // namespace

bool IsOfThisUser(int socket) {
  const End own = EndOf(socket, getsockname), other = EndOf(socket, getpeername);
  // The lists come in pieces, and a line may slip away between two of them.
  constexpr int MostLooks = 3;
  for (int looks = 0; looks < MostLooks; ++looks) {
    for (const Listing& list : Listings) {
      if (const std::optional<bool> isOurs = IsOurs(list, other, own)) return *isOurs;
    }
  }
  return false;
}

}  // namespace Zorvan
