#include "engine/platform/SystemBrowser.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <future>
#include <thread>

#include "engine/http/Url.h"
#include "engine/text/Unicode.h"
#include "engine/text/Utf8.h"

namespace Zorvan::SystemBrowser {

namespace {
// An opener that finds no browser has said so by then.
constexpr std::chrono::milliseconds Patience(400);

bool Start(std::string program, std::string argument) {
  // A program outlives the app: it must keep none of our sockets, nor end with our terminal.
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
  posix_spawnattr_t attributes;
  posix_spawnattr_init(&attributes);
  posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID);

  char* const arguments[] = {program.data(), argument.data(), nullptr};
  pid_t child = 0;
  const int error = posix_spawnp(&child, program.c_str(), &files, &attributes, arguments, environ);
  posix_spawnattr_destroy(&attributes);
  posix_spawn_file_actions_destroy(&files);
  if (error) return false;

  // Some openers end only with the program.
  std::packaged_task<int()> wait([child] {
    int status = 0;
    waitpid(child, &status, 0);
    return status;
  });
  std::future<int> status = wait.get_future();
  std::thread(std::move(wait)).detach();
  return status.wait_for(Patience) == std::future_status::timeout || status.get() == 0;
}

}  // namespace

bool IsWebAddress(const std::string& url) {
  for (std::size_t at = 0; at < url.size();) {
    if (Unicode::IsDisturbing(Utf8::Next(url, at))) return false;
  }
  const Url parts = Url::Parse(url);
  return (parts.Scheme == "http" || parts.Scheme == "https") && !parts.Host().empty();
}

bool Open(const std::string& url, const std::string& opener) {
  return IsWebAddress(url) && Start(opener, url);
}

bool OpenFile(const std::string& path, const std::string& opener) {
  return path.starts_with('/') && std::filesystem::is_regular_file(path) && Start(opener, path);
}

}  // namespace Zorvan::SystemBrowser
