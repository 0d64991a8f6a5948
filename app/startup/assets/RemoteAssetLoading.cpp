/*
 * Shares one table entry per address among the users of an asset and counts them. LoadAsync and
 * LoadNow first ask Retain for the entry and make one when there is none; ReleaseAsset drops it
 * with its last user. The rest picks the address for the user's language and takes repeated parts
 * out of it.
 */
#include "app/core/util/StringExtensions.h"
#include "app/startup/assets/RemoteAssetManager.h"
#include "app/startup/user/UserSettings.h"

// Assets with their number of users.
namespace Zorvan {

RemoteAssetManager::LoadingAsset* RemoteAssetManager::Retain(const std::string& address,
                                                             const AssetKind& kind) {
  const auto found = _loadingAssetTable.find(address);
  if (found == _loadingAssetTable.end()) return nullptr;
  LoadingAsset& asset = found->second;
  if (!asset.Handle.IsPending() && asset.Handle.Status() != TaskStatus::Succeeded) {
    // The next load tries again.
    _loadingAssetTable.erase(found);
    return nullptr;
  }
  // Callers cast the shared void pointer without a check, so a wrong type has to be stopped here,
  // before it is counted.
  if (asset.Type != kind.Type) {
    throw AssetError("\"" + address + "\" is in use as an asset of another kind");
  }
  ++asset.ReferenceCounter;
  return &asset;
}

Task<std::shared_ptr<void>> RemoteAssetManager::LoadAsync(std::string address, AssetKind kind,
                                                          CancelToken token) {
  token.ThrowIfCanceled();
  if (const LoadingAsset* known = Retain(address, kind)) {
    // A copy, because the entry behind known may be released during the wait.
    const Task<std::shared_ptr<void>> handle = known->Handle;
    co_return co_await handle;
  }
  // The load goes on when the caller stops waiting: others may want the asset too.
  const Task<std::shared_ptr<void>> handle = kind.LoadAsync(address);
  _loadingAssetTable.insert_or_assign(address, LoadingAsset{1, kind.Type, handle});
  const CompletionSource<> ended(token);
  handle.OnEnd([ended] { ended.TrySetResult(); });
  co_await ended.GetTask();
  co_return handle.Result();
}

std::shared_ptr<void> RemoteAssetManager::LoadNow(const std::string& address,
                                                  const AssetKind& kind) {
  if (const LoadingAsset* known = Retain(address, kind)) {
    // A pending load is not waited for here: the asset is loaded directly, and the pending entry
    // still counts this user.
    return known->Handle.IsPending() ? kind.LoadNow(address) : known->Handle.Result();
  }
  const std::shared_ptr<void> asset = kind.LoadNow(address);
  // A finished task gives this entry the same form as that of an asynchronous load, so later
  // callers of either kind can use it.
  const CompletionSource<std::shared_ptr<void>> loaded;
  loaded.TrySetResult(asset);
  _loadingAssetTable.insert_or_assign(address, LoadingAsset{1, kind.Type, loaded.GetTask()});
  return asset;
}

Task<> RemoteAssetManager::LoadForAsync(std::string address, AssetKind kind,
                                        std::function<void(const std::shared_ptr<void>&)> use,
                                        bool isReleased) {
  use(co_await LoadAsync(address, kind, {}));
  if (isReleased) ReleaseAsset(address);
}

void RemoteAssetManager::ReleaseAsset(const std::string& address) {
  const auto found = _loadingAssetTable.find(address);
  // An unknown address is ignored. A count of 2 falls to 1 and the entry stays; the next call
  // erases it, though holders of the shared_ptr keep the asset.
  if (found != _loadingAssetTable.end() && --found->second.ReferenceCounter < 1) {
    _loadingAssetTable.erase(found);
  }
}

Task<> RemoteAssetManager::ReleaseAllAsync() {
  // Entries go whatever their count is.
  _loadingAssetTable.clear();
  while (!_sceneInstances.empty()) co_await UnloadSceneAsync(*_sceneInstances.begin());
}

std::optional<std::string> RemoteAssetManager::FirstKnown(const Keys& addresses) {
  for (const std::string& address : addresses) {
    if (AllAssetKeys().contains(address)) return address;
  }
  return std::nullopt;
}

std::string RemoteAssetManager::AddressInCurrentLanguage(const std::string& address) {
  if (UserSettings::Current().IsJa()) return RemoveDuplicateSegments(address);
  // Without a slash rfind gives npos, and adding 1 makes it 0, the start of the address.
  const std::size_t start = address.rfind('/') + 1;
  const std::string name = address.substr(start, address.rfind('.') - start);
  if (name.empty()) return RemoveDuplicateSegments(address);
  return RemoveDuplicateSegments(
      StringExtensions::ReplaceAll(address, name, "en/" + name + "-en"));
}

std::string RemoteAssetManager::RemoveDuplicateSegments(std::string_view text) {
  std::set<std::string> known;
  std::string result;
  for (const std::string& segment : StringExtensions::Split(text, '-')) {
    // Keeps the first of equal parts, in order: "x-y-y-z" becomes "x-y-z". Only whole parts are
    // compared, so "en.png" does not repeat "en".
    if (segment.empty() || !known.insert(segment).second) continue;
    if (!result.empty()) result += '-';
    result += segment;
  }
  return result;
}

}  // namespace Zorvan
