#include "engine/assets/BundleCache.h"

#include <sys/stat.h>

#include <filesystem>
#include <mutex>
#include <tuple>

#include "engine/assets/AssetError.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Cancel.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"
#include "engine/store/Hash.h"
#include "engine/store/MappedFile.h"

namespace Zorvan {

namespace {

constexpr std::string_view Unfinished = ".part";
constexpr int MostBreaks = 5;
constexpr double SecondsAfterBreak = 2;

// A large file that is there under several names, as when the server runs in this program, is read
// only once while nobody writes to it.
std::string HashOf(const std::string& path) {
  constexpr off_t large = 1 << 20;
  static std::mutex guard;
  static std::map<std::tuple<dev_t, ino_t, time_t, long>, std::string> known;
  struct stat now {};
  const auto file = MappedFile::Open(path);
  if (!file || stat(path.c_str(), &now) != 0) return {};
  if (now.st_size < large) return Sha256Hex(file->Bytes());

  const auto version =
      std::tuple(now.st_dev, now.st_ino, now.st_mtim.tv_sec, now.st_mtim.tv_nsec);
  {
    const std::lock_guard lock(guard);
    if (const auto found = known.find(version); found != known.end()) return found->second;
  }
  std::string hash = Sha256Hex(file->Bytes());
  const std::lock_guard lock(guard);
  return known[version] = std::move(hash);
}

bool IsWhole(const std::string& fullPath, const std::string& hash) {
  return HashOf(fullPath) == hash;
}

}  // namespace

bool BundleCache::Has(const CatalogBundle& bundle) {
  const std::string hash = bundle.Hash;
  FileStore& files = Platform::Current().Cache();
  if (files.Size(PathOf(hash)) != bundle.Size) return false;
  if (_checked.contains(hash)) return true;
  // Files may have been damaged since they were written; each run looks once.
  if (!IsWhole(files.FullPath(PathOf(hash)), hash)) {
    files.Delete(PathOf(hash));
    return false;
  }
  _checked.insert(hash);
  return true;
}

Task<> BundleCache::CheckAsync(std::vector<BundleSource> bundles) {
  FileStore& files = Platform::Current().Cache();
  std::map<std::string, std::string> paths;
  for (const auto& [bundle, url] : bundles) {
    const std::string hash = bundle.Hash;
    if (_checked.contains(hash) || files.Size(PathOf(hash)) != bundle.Size) continue;
    paths.emplace(hash, files.FullPath(PathOf(hash)));
  }
  if (paths.empty()) co_return;
  // A damaged one is left to whoever asks for it.
  std::set<std::string> whole = co_await OnWorker([paths = std::move(paths)] {
    std::set<std::string> hashes;
    for (const auto& [hash, path] : paths) {
      if (IsWhole(path, hash)) hashes.insert(hash);
    }
    return hashes;
  });
  _checked.merge(whole);
}

Task<> BundleCache::DownloadAsync(CatalogBundle bundle, std::string url, Progress progress,
                                  CancelToken token) {
  const std::string hash = bundle.Hash;
  // Two downloads would write to one file.
  while (_running.contains(hash)) co_await NextFrame(token);
  if (Has(bundle)) {
    if (progress) progress(bundle.Size);
    co_return;
  }
  _running.insert(hash);
  const AtEnd ended([this, hash] { _running.erase(hash); });

  FileStore& files = Platform::Current().Cache();
  const std::string part = PathOf(hash) + std::string(Unfinished);
  files.CreateFolder("bundles");
  HttpRequest request;
  request.Url = url;
  request.DownloadPath = files.FullPath(part);
  request.ResumeDownload = true;
  // The rest of an earlier download may be damaged itself; then it starts anew.
  bool isResumed = files.Exists(part);
  CancelSource tooLong = CancelSource::Linked({token});
  const auto watch = [progress, tooLong, bundle](std::int64_t received, std::int64_t) mutable {
    if (received > bundle.Size) return tooLong.Cancel();
    if (progress) progress(received);
  };
  for (int breaks = 0;;) {
    HttpResponse response;
    try {
      response = co_await SendHttp(request, tooLong.Token(), watch);
    } catch (const Canceled&) {
      if (token.IsCanceled()) throw;
      // The user has agreed to less, and the disk may not hold it.
      files.Delete(part);
      throw DownloadError("download of " + url + " is larger than announced");
    }
    // A connection that breaks in the middle is often back soon.
    const bool isBroken = response.Result == HttpResult::ConnectionError && files.Size(part) > 0;
    if (isBroken && ++breaks <= MostBreaks) {
      isResumed = true;
      co_await Delay(SecondsAfterBreak, token);
      continue;
    }
    constexpr int nothingMissing = 416;
    if (!response.IsSuccess() && response.Status != nothingMissing) {
      // The next try goes on from what is there, unless that is wrong or only fills the disk.
      const bool isWrong = response.Result == HttpResult::DataProcessingError;
      if (isWrong || files.Size(part) > bundle.Size) files.Delete(part);
      throw DownloadError("download of " + url + " failed: " + response.Error);
    }
    const bool isWhole =
        co_await OnWorker([path = request.DownloadPath, hash] { return IsWhole(path, hash); });
    if (isWhole) break;
    files.Delete(part);
    if (!std::exchange(isResumed, false)) throw DownloadError("download of " + url + " is damaged");
  }
  std::filesystem::rename(files.FullPath(part), files.FullPath(PathOf(hash)));
  _checked.insert(hash);
  if (progress) progress(bundle.Size);
}

const Bundle* BundleCache::Open(const CatalogBundle& bundle) {
  const std::string hash = bundle.Hash;
  if (const auto open = _open.find(hash); open != _open.end()) return &open->second;
  if (!Has(bundle)) return nullptr;
  auto file = MappedFile::Open(Platform::Current().Cache().FullPath(PathOf(hash)));
  auto read = file ? Bundle::Read(std::move(*file)) : std::nullopt;
  if (!read) return nullptr;
  return &_open.emplace(hash, std::move(*read)).first->second;
}

void BundleCache::Remove(const CatalogBundle& bundle) {
  _open.erase(bundle.Hash);
  _checked.erase(bundle.Hash);
  Platform::Current().Cache().Delete(PathOf(bundle.Hash));
}

void BundleCache::RemoveAllBut(const std::set<std::string>& hashes) {
  FileStore& files = Platform::Current().Cache();
  for (const std::string& path : files.List("bundles")) {
    std::string hash = path.substr(path.rfind('/') + 1);
    if (hash.ends_with(Unfinished)) hash.resize(hash.size() - Unfinished.size());
    // A download that is on its way still writes to its file.
    if (hashes.contains(hash) || _running.contains(hash)) continue;
    _open.erase(hash);
    _checked.erase(hash);
    files.Delete(path);
  }
}

void BundleCache::Clear() {
  RemoveAllBut({});
}

}  // namespace Zorvan
