#include "engine/assets/BundleCache.h"

#include <filesystem>

#include "engine/assets/AssetError.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Cancel.h"
#include "engine/core/Wait.h"
#include "engine/http/SendAndWait.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"
#include "engine/store/Hash.h"
#include "engine/store/MappedFile.h"

namespace Zorvan {

namespace {

constexpr std::string_view Unfinished = ".part";
constexpr int MostBreaks = 5;
constexpr double SecondsAfterBreak = 2;

bool IsWhole(const std::string& path, const std::string& hash) {
  const auto file = MappedFile::Open(Platform::Current().Cache().FullPath(path));
  return file && Sha256Hex(file->Bytes()) == hash;
}

}  // namespace

bool BundleCache::Has(const CatalogBundle& bundle) {
  const std::string hash = bundle.Hash;
  FileStore& files = Platform::Current().Cache();
  if (files.Size(PathOf(hash)) != bundle.Size) return false;
  if (_checked.contains(hash)) return true;
  // Files may have been damaged since they were written; each run looks once.
  if (!IsWhole(PathOf(hash), hash)) {
    files.Delete(PathOf(hash));
    return false;
  }
  _checked.insert(hash);
  return true;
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
      throw DownloadError("download of " + url + " failed: " + response.Error);
    }
    if (IsWhole(part, hash)) break;
    files.Delete(part);
    if (!std::exchange(isResumed, false)) throw DownloadError("download of " + url + " is damaged");
  }
  std::filesystem::rename(files.FullPath(part), files.FullPath(PathOf(hash)));
  _checked.insert(hash);
  if (progress) progress(bundle.Size);
}

void BundleCache::DownloadNow(const CatalogBundle& bundle, const std::string& url) {
  HttpRequest request;
  request.Url = url;
  const HttpResponse response = SendAndWait(Platform::Current().Http(), std::move(request));
  if (!response.IsSuccess()) throw DownloadError("download of " + url + " failed: " + response.Error);
  if (Sha256Hex(response.Body) != bundle.Hash.Str()) {
    throw DownloadError("download of " + url + " is damaged");
  }
  FileStore& files = Platform::Current().Cache();
  files.CreateFolder("bundles");
  files.Write(PathOf(bundle.Hash), response.Body);
  _checked.insert(bundle.Hash);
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
