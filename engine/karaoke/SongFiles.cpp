/*
 * Downloads songs' files into a folder of the cache, or into memory where the disk fails, and
 * hands out their bytes. Both ways in make room first and then share one download routine, which
 * lets only one download per path run. A load that lacks its file registers a need and cancels
 * what is fetched ahead; that waits until no need and no download is left, then goes on from its
 * unfinished part.
 */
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

// The hash makes a plain file name of whatever the name contains, and finds the file again when
// only its address has changed.
std::string PathOf(const SongFiles::File& file) {
  return std::string(SongFolder) + "/" + Sha256Hex(file.Name);
}

// Where nothing can be written, nothing can be deleted either.
void TryDelete(const std::string& path) {
  std::error_code ignored;
  std::filesystem::remove(SongStore().FullPath(path), ignored);
}

// What is too large counts as refused.
Task<HttpResponse> FetchAsync(HttpRequest request, CancelToken token) {
  CancelSource tooLarge = CancelSource::Linked({token});
  try {
    co_return co_await SendHttp(std::move(request), tooLarge.Token(),
                                [tooLarge](std::int64_t received, std::int64_t total) mutable {
                                  // Either number is enough to stop: the total before much has
                                  // come, the received bytes where the total is missing or too
                                  // low.
                                  if (std::max(received, total) > LargestSongFile)
                                    tooLarge.Cancel();
                                });
  } catch (const Canceled&) {
    // Both the caller and the size limit end up here. Only the caller's cancel is passed on; the
    // other becomes the 413 below.
    token.ThrowIfCanceled();
  }
  co_return HttpResponse::Answer(413);
}

// Into the folder. What the disk doesn't take ends as a DataProcessingError.
Task<HttpResponse> FetchToDiskAsync(std::string url, std::string path, CancelToken token) {
  const FileStore& files = SongStore();
  const std::string part = path + std::string(UnfinishedSong);
  // A cancel throws from here past the clean-up below, so the part stays for the next try to
  // resume.
  HttpResponse response = co_await FetchAsync(
      {.Url = std::move(url), .DownloadPath = files.FullPath(part), .ResumeDownload = true}, token);
  if (response.IsSuccess()) {
    std::error_code error;
    // Only a whole file gets the final name, so Has never takes a part for the song.
    std::filesystem::rename(files.FullPath(part), files.FullPath(path), error);
    if (error) response.Result = HttpResult::DataProcessingError;
  }
  // The next try goes on from what is there, unless that is wrong.
  if (!response.IsSuccess() && response.Result != HttpResult::ConnectionError) TryDelete(part);
  co_return response;
}

}  // namespace

SongFiles& SongFiles::Current() {
  static AppStatic<SongFiles> files;
  return *files;
}

Task<std::string> SongFiles::LoadAsync(File file, CancelToken token) {
  MakeRoom();
  const std::string path = PathOf(file);
  if (!Has(path)) {
    const std::shared_ptr<void> need = _needs.Take();
    // The need is taken before this, so that the fetch ahead, once it wakes, finds it and keeps
    // waiting until the download here is over.
    _ahead.Cancel();
    co_await DownloadAsync(file, token);
  }
  if (const std::string* bytes = FindInMemory(path)) co_return *bytes;
  std::optional<std::string> bytes = SongStore().Read(path);
  if (!bytes) throw DownloadError("a song's file has gone: " + file.Url);
  co_return std::move(*bytes);
}

Task<> SongFiles::FetchAheadAsync(File file, CancelToken token) {
  MakeRoom();
  // Goes round again after each interruption, and ends without a download when a load has brought
  // the file meanwhile.
  while (!Has(PathOf(file))) {
    co_await WaitUntil([this] { return !_needs.IsAny() && _running.empty(); }, token);
    try {
      co_await DownloadAsync(file, Restart(_ahead, {token}));
    } catch (const Canceled&) {
      // Somebody needs another one first. Afterwards it goes on from where it was.
      token.ThrowIfCanceled();
    }
  }
}

// Clears both places, since Has looks in both and a copy left in either would keep the next load
// from downloading.
void SongFiles::Forget(const File& file) {
  const std::string path = PathOf(file);
  TryDelete(path);
  std::erase_if(_inMemory, [&](const auto& kept) { return kept.first == path; });
}

Task<> SongFiles::DownloadAsync(File file, CancelToken token) {
  const std::string path = PathOf(file);
  // Two downloads would write to one file.
  while (_running.contains(path)) co_await NextFrame(token);
  // The wait may have been for this very file.
  if (Has(path)) co_return;
  // No co_await stands between the check above and this, so of several that waited one goes on and
  // the others wait again.
  _running.insert(path);
  // Runs on success, failure and cancel alike. A path left behind would block its own downloads
  // and all fetching ahead for good.
  const AtEnd ended([this, path] { _running.erase(path); });

  // Starts as a failure of the disk, so that with 32 MB or less free the disk is passed over and
  // memory is tried at once.
  HttpResponse response{.Result = HttpResult::DataProcessingError};
  // It would come twice where a disk is full halfway.
  if (SongStore().FreeMegabytes() > LargestSongFile >> 20)
    response = co_await FetchToDiskAsync(file.Url, path, token);
  if (response.IsSuccess()) co_return;
  // Only the disk's failure gets this second try; a lost line or a refusal fails the download.
  if (response.Result == HttpResult::DataProcessingError)
    response = co_await FetchAsync({.Url = file.Url}, token);
  if (!response.IsSuccess()) throw DownloadError("a song's file can't be had: " + file.Url);
  _inMemory.emplace_back(path, std::move(response.Body));
}

const std::string* SongFiles::FindInMemory(const std::string& path) const {
  for (const auto& [name, bytes] : _inMemory) {
    if (name == path) return &bytes;
  }
  return nullptr;
}

bool SongFiles::Has(const std::string& path) const {
  return FindInMemory(path) || SongStore().Exists(path);
}

// The oldest go first. A file may be older than its name here.
void SongFiles::MakeRoom() {
  struct Kept {
    std::int64_t Since = 0;
    std::int64_t Bytes = 0;
    std::string Path;
  };
  const FileStore& files = SongStore();
  std::vector<Kept> all;
  for (const std::string& path : files.List(SongFolder)) {
    struct stat file {};
    // Spares the running downloads, whose files carry the suffix. Without one, find gives npos and
    // the path stays whole.
    const bool isRunning = _running.contains(path.substr(0, path.find(UnfinishedSong)));
    if (!isRunning && stat(files.FullPath(path).c_str(), &file) == 0)
      all.push_back({file.st_ctim.tv_sec * Nanoseconds + file.st_ctim.tv_nsec, file.st_size, path});
  }
  std::ranges::sort(all, std::greater(), &Kept::Since);
  const std::int64_t oldest = (std::time(nullptr) - SecondsKept) * Nanoseconds;
  std::int64_t bytes = 0;
  for (const Kept& kept : all) {
    // Newest first, deleted ones counted too: of three files of 30 MB the sum reaches 90 at the
    // third, which goes, as does all that is older.
    bytes += kept.Bytes;
    if (kept.Since < oldest || bytes > MostSongBytes) TryDelete(kept.Path);
  }
  std::int64_t inMemory = 0;
  for (const auto& [path, song] : _inMemory) inMemory += static_cast<std::int64_t>(song.size());
  // A sum above the limit means that something is left, so front() is there.
  while (inMemory > MostSongBytes) {
    inMemory -= static_cast<std::int64_t>(_inMemory.front().second.size());
    _inMemory.erase(_inMemory.begin());
  }
}

}  // namespace Zorvan
