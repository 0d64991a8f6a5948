/*
 * Settles by one open file, lock in the phone's folder, which start has that folder. The flock on
 * it marks the first app; its contents are the path of that app's inbox, and an empty file means
 * that nobody listens. The waits try the lock again, so _isFirst can turn true after construction.
 */
#include "desktop/links/OneStart.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <filesystem>
#include <thread>

#include "desktop/links/LinkInbox.h"

namespace Zorvan {

OneStart::OneStart(const std::string& phoneFolder) {
  std::filesystem::create_directories(phoneFolder);
  // The lock lasts as long as any copy of the descriptor, so O_CLOEXEC keeps programs started from
  // here from holding it on.
  _file = open((phoneFolder + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  Claim();
}

void OneStart::Claim() {
  // Some file systems have no locks; the app runs without one.
  _isFirst = flock(_file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
  // What an app has left that was killed.
  if (_isFirst) StopListening();
}

OneStart::~OneStart() { close(_file); }

void OneStart::ClaimLater() {
  std::this_thread::sleep_for(std::chrono::milliseconds(50));
  Claim();
}

void OneStart::WaitForFirst() {
  // 200 tries of 50 ms end after about ten seconds.
  for (int tries = 0; !_isFirst && !IsListening() && tries < 200; ++tries) ClaimLater();
}

bool OneStart::OutlivesFirst() {
  for (int tries = 0; !_isFirst && tries < 40; ++tries) ClaimLater();
  return _isFirst;
}

void OneStart::ListenAt(const LinkInbox& inbox) const {
  const std::string& path = inbox.Path();
  // Cuts nothing off: a longer path from before would leave its tail, so Claim() empties the file
  // first.
  if (pwrite(_file, path.data(), path.size(), 0) < 0) return;
}

void OneStart::StopListening() const {
  if (ftruncate(_file, 0) != 0) return;
}

bool OneStart::IsListening() const {
  struct stat file {};
  return fstat(_file, &file) == 0 && file.st_size > 0;
}

bool OneStart::RaiseFirst() const {
  std::string path(4096, '\0');
  const ssize_t size = pread(_file, path.data(), path.size(), 0);
  if (size <= 0) return false;
  path.resize(static_cast<std::size_t>(size));
  return LinkInbox::Raise(path);
}

}  // namespace Zorvan
