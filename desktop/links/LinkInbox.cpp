#include "desktop/links/LinkInbox.h"

#include <fcntl.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <filesystem>
#include <system_error>

#include "engine/core/AtEnd.h"
#include "engine/store/Hash.h"
#include "engine/store/Random.h"

namespace Zorvan {

namespace {

namespace Files = std::filesystem;

constexpr std::size_t LongestLink = 8 << 10;

std::string Digest(std::string_view text) {
  return Sha256Hex(text).substr(0, 12);
}

int NewSocket() {
  return socket(AF_UNIX, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
}

// Binds or connects; 0, or the error. An address holds 107 bytes, so it leads through the open
// folder, whose own path may be longer.
int Attach(decltype(&connect) attach, int socket, const Files::path& path) {
  const int folder = open(path.parent_path().c_str(), O_PATH | O_DIRECTORY | O_CLOEXEC);
  const AtEnd closeFolder([&] { close(folder); });
  sockaddr_un address{.sun_family = AF_UNIX};
  ("/proc/self/fd/" + std::to_string(folder) + "/" + path.filename().string())
      .copy(address.sun_path, sizeof address.sun_path - 1);
  return attach(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address) ? errno : 0;
}

bool Send(const Files::path& path, const std::string& link) {
  const int socket = NewSocket();
  const AtEnd closeSocket([&] { close(socket); });
  const int error = Attach(connect, socket, path);
  // Left by an app that was killed.
  if (error == ECONNREFUSED) unlink(path.c_str());
  if (error) return false;
  if (send(socket, link.data(), link.size(), 0) >= 0) return true;
  throw std::system_error(errno, std::generic_category(), "The running app takes no link");
}

}  // namespace

LinkInbox::LinkInbox(const std::string& folder, const std::string& cityUrl)
    : _path(folder + "/" + Digest(cityUrl) + "-" + Digest(RandomBytes(8))) {
  Files::create_directories(folder);
  Files::permissions(folder, Files::perms::owner_all);
  // Some file systems have no sockets; the app runs without one.
  _socket = NewSocket();
  Attach(bind, _socket, _path);
}

LinkInbox::~LinkInbox() {
  unlink(_path.c_str());
  close(_socket);
}

std::optional<std::string> LinkInbox::Take() const {
  char link[LongestLink];
  const ssize_t size = recv(_socket, link, sizeof link, 0);
  if (size <= 0) return std::nullopt;
  return std::string(link, static_cast<std::size_t>(size));
}

bool LinkInbox::HandOver(const std::string& folder, const std::string& cityUrl,
                         const std::string& link) {
  if (link.size() > LongestLink) throw std::invalid_argument("This link is too long");
  std::error_code noFolder;
  for (const Files::directory_entry& inbox : Files::directory_iterator(folder, noFolder)) {
    const bool isThere =
        cityUrl.empty() || inbox.path().filename().string().starts_with(Digest(cityUrl));
    if (isThere && Send(inbox.path(), link)) return true;
  }
  return false;
}

}  // namespace Zorvan
