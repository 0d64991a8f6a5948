#include "engine/platform/SystemBrowser.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <future>
#include <thread>

#include "engine/http/Url.h"

namespace Zorvan::SystemBrowser {

namespace {
// An opener that finds no browser has said so by then.
constexpr std::chrono::milliseconds Patience(400);
}  // namespace

bool IsWebAddress(const std::string& url) {
  if (std::ranges::any_of(url, [](unsigned char c) { return c < ' ' || c == 0x7F; })) return false;
  const Url parts = Url::Parse(url);
  return (parts.Scheme == "http" || parts.Scheme == "https") && !parts.Host().empty();
}

bool Open(const std::string& url, const std::string& opener) {
  if (!IsWebAddress(url)) return false;

  // A browser outlives the app: it must keep none of our sockets, nor end with our terminal.
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
  posix_spawnattr_t attributes;
  posix_spawnattr_init(&attributes);
  posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);

  std::string program = opener, address = url;
  char* const arguments[] = {program.data(), address.data(), nullptr};
  pid_t child = 0;
  const int error = posix_spawnp(&child, program.c_str(), &files, &attributes, arguments, environ);
  posix_spawnattr_destroy(&attributes);
  posix_spawn_file_actions_destroy(&files);
  if (error) return false;

  // Some openers end only with the browser.
  std::packaged_task<int()> wait([child] {
    int status = 0;
    waitpid(child, &status, 0);
    return status;
  });
  std::future<int> status = wait.get_future();
  std::thread(std::move(wait)).detach();
  return status.wait_for(Patience) == std::future_status::timeout || status.get() == 0;
}

}  // namespace Zorvan::SystemBrowser
