#include "engine/karaoke/SongFiles.h"

#include <sys/stat.h>

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <vector>

#include "engine/assets/AssetError.h"
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

constexpr const char* SongFolder = "songs";
constexpr std::string_view UnfinishedSong = ".part";
// More than an hour of singing. The others may reserve what they like.
constexpr std::int64_t LargestSongFile = 32 << 20, MostSongBytes = 64 << 20;
constexpr std::int64_t SecondsKept = 24 * 60 * 60, Nanoseconds = 1'000'000'000;

FileStore& SongStore() {
  return Platform::Current().Cache();
}

std::string PathOf(const SongFiles::File& file) {
  return std::string(SongFolder) + "/" + Sha256Hex(file.Name);
}

}  // namespace

SongFiles& SongFiles::Current() {
  static AppStatic<SongFiles> files;
  return *files;
}

Task<std::string> SongFiles::LoadAsync(File file, CancelToken token) {
  MakeRoom();
  if (!SongStore().Exists(PathOf(file))) {
    const std::shared_ptr<void> need = _needs.Take();
    _ahead.Cancel();
    co_await DownloadAsync(file, token);
  }
  std::optional<std::string> bytes = SongStore().Read(PathOf(file));
  if (!bytes) throw DownloadError("a song's file has gone: " + file.Url);
  co_return std::move(*bytes);
}

Task<> SongFiles::FetchAheadAsync(File file, CancelToken token) {
  MakeRoom();
  while (!SongStore().Exists(PathOf(file))) {
    co_await WaitUntil([this] { return !_needs.IsAny() && _running.empty(); }, token);
    try {
      co_await DownloadAsync(file, Restart(_ahead, {token}));
    } catch (const Canceled&) {
      // Somebody needs another one first. Afterwards it goes on from where it was.
      token.ThrowIfCanceled();
    }
  }
}

void SongFiles::Forget(const File& file) {
  SongStore().Delete(PathOf(file));
}

Task<> SongFiles::DownloadAsync(File file, CancelToken token) {
  const std::string path = PathOf(file), part = path + std::string(UnfinishedSong);
  // Two downloads would write to one file.
  while (_running.contains(path)) co_await NextFrame(token);
  FileStore& files = SongStore();
  if (files.Exists(path)) co_return;
  _running.insert(path);
  const AtEnd ended([this, path] { _running.erase(path); });

  files.CreateFolder(SongFolder);
  HttpRequest request;
  request.Url = file.Url;
  request.DownloadPath = files.FullPath(part);
  request.ResumeDownload = true;
  CancelSource tooLarge = CancelSource::Linked({token});
  HttpResponse response;
  try {
    response = co_await SendHttp(request, tooLarge.Token(),
                                 [tooLarge](std::int64_t received, std::int64_t total) mutable {
                                   if (std::max(received, total) > LargestSongFile)
                                     tooLarge.Cancel();
                                 });
  } catch (const Canceled&) {
    token.ThrowIfCanceled();
  }
  if (response.IsSuccess()) {
    std::filesystem::rename(files.FullPath(part), files.FullPath(path));
    co_return;
  }
  // The next try goes on from what is there, unless that is wrong.
  if (tooLarge.IsCanceled() || response.Result != HttpResult::ConnectionError) files.Delete(part);
  throw DownloadError("a song's file can't be had: " + file.Url);
}

// The oldest go first. A file may be older than its name here.
void SongFiles::MakeRoom() {
  struct Kept {
    std::int64_t Since = 0;
    std::int64_t Bytes = 0;
    std::string Path;
  };
  FileStore& files = SongStore();
  std::vector<Kept> all;
  for (const std::string& path : files.List(SongFolder)) {
    struct stat file {};
    const bool isRunning = _running.contains(path.substr(0, path.find(UnfinishedSong)));
    if (!isRunning && stat(files.FullPath(path).c_str(), &file) == 0)
      all.push_back({file.st_ctim.tv_sec * Nanoseconds + file.st_ctim.tv_nsec, file.st_size, path});
  }
  std::ranges::sort(all, std::greater(), &Kept::Since);
  const std::int64_t oldest = (std::time(nullptr) - SecondsKept) * Nanoseconds;
  std::int64_t bytes = 0;
  for (const Kept& kept : all) {
    bytes += kept.Bytes;
    if (kept.Since < oldest || bytes > MostSongBytes) files.Delete(kept.Path);
  }
}

}  // namespace Zorvan
