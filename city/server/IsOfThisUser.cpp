#include "city/server/IsOfThisUser.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdio>
#include <fstream>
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

}  // namespace

bool IsOfThisUser(int socket) {
  const End own = EndOf(socket, getsockname), other = EndOf(socket, getpeername);
  // The list comes in pieces, and a line may slip away between two of them.
  constexpr int MostLooks = 3;
  for (int looks = 0; looks < MostLooks; ++looks) {
    std::ifstream list("/proc/net/tcp");
    for (std::string line; std::getline(list, line);) {
      End from, to;
      unsigned user = 0;
      unsigned long file = 0;
      const int count = std::sscanf(
          line.c_str(), " %*d: %8X:%4X %8X:%4X %*X %*X:%*X %*X:%*X %*X %u %*d %lu", &from.Address,
          &from.Port, &to.Address, &to.Port, &user, &file);
      // What nobody holds any more is listed as the administrator's, and as no file.
      if (count == 6 && from == other && to == own) return file != 0 && user == geteuid();
    }
  }
  return false;
}

}  // namespace Zorvan
