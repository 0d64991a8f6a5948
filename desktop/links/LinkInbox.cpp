#include "desktop/links/LinkInbox.h"

#include <fcntl.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <filesystem>
#include <system_error>

#include "engine/core/AtEnd.h"
#include "engine/http/Url.h"
#include "engine/store/Hash.h"
#include "engine/store/Random.h"

namespace Zorvan {

namespace {

namespace Files = std::filesystem;

constexpr std::size_t LongestLink = 8 << 10;
// An app's folder is named by so many random characters and the address of its city.
constexpr std::size_t IdLength = 12;

void Remove(const Files::path& socketPath) {
  unlink(socketPath.c_str());
  rmdir(socketPath.parent_path().c_str());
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

bool Connect(int socket, const Files::path& path) {
  const int error = Attach(connect, socket, path);
  // Left by an app that was killed.
  if (error == ECONNREFUSED) Remove(path);
  return !error;
}

// The inboxes of the running apps, until one is the right one.
bool Visit(const std::string& folder,
           const std::function<bool(int socket, const std::string& cityUrl)>& isRight) {
  std::error_code noFolder;
  for (const Files::directory_entry& inbox : Files::directory_iterator(folder, noFolder)) {
    const std::string name = inbox.path().filename().string();
    const int socket = NewSocket();
    const AtEnd closeSocket([&] { close(socket); });
    if (name.size() < IdLength || !Connect(socket, inbox.path() / "socket")) continue;
    if (isRight(socket, UnescapeUriData(name.substr(IdLength)))) return true;
  }
  return false;
}

}  // namespace

LinkInbox::LinkInbox(const std::string& folder, const std::string& cityUrl)
    : _path(folder + "/" + Sha256Hex(RandomBytes(8)).substr(0, IdLength) + EscapeUriData(cityUrl) +
            "/socket") {
  Files::create_directories(folder);
  Files::permissions(folder, Files::perms::owner_all);
  // Some file systems have no sockets; the app runs without one.
  std::error_code ignored;
  Files::create_directory(Files::path(_path).parent_path(), ignored);
  _socket = NewSocket();
  Attach(bind, _socket, _path);
}

LinkInbox::~LinkInbox() {
  Remove(_path);
  close(_socket);
}

std::optional<std::string> LinkInbox::Take() const {
  char link[LongestLink];
  const ssize_t size = recv(_socket, link, sizeof link, 0);
  if (size < 0) return std::nullopt;
  return std::string(link, static_cast<std::size_t>(size));
}

bool LinkInbox::HandOver(const std::string& folder, const std::string& link,
                         const std::function<bool(const std::string&)>& isRightCity) {
  if (link.size() > LongestLink) throw std::invalid_argument("This link is too long");
  return Visit(folder, [&](int socket, const std::string& cityUrl) {
    if (!isRightCity(cityUrl)) return false;
    if (send(socket, link.data(), link.size(), 0) >= 0) return true;
    throw std::system_error(errno, std::generic_category(), "The running app takes no link");
  });
}

std::vector<std::string> LinkInbox::Cities(const std::string& folder) {
  std::vector<std::string> cities;
  Visit(folder, [&](int, const std::string& cityUrl) {
    cities.push_back(cityUrl);
    return false;
  });
  return cities;
}

bool LinkInbox::Raise(const std::string& path) {
  const int socket = NewSocket();
  const AtEnd closeSocket([&] { close(socket); });
  return Connect(socket, path) && send(socket, "", 0, 0) == 0;
}

}  // namespace Zorvan
