
/*
 * Shares one load per address and kind among its users and counts the users per address. LoadAsync
 * and LoadNow add a user, ReleaseAsset takes one away, and the last to go drops the entry with its
 * handles. The remaining functions choose an address by language and by what the loader can
 * resolve.
 */
#include "app/assets/RemoteAssetManager.h"
#include "app/core/util/StringExtensions.h"
#include "app/masterdata/Localized.h"
#include "engine/core/App.h"

// Assets with their number of users.
namespace Zorvan {

Task<std::shared_ptr<void>> RemoteAssetManager::Retain(const std::string& address,
                                                       const AssetKind& kind) {
  LoadingAsset& asset = _loadingAssetTable[address];
  ++asset.ReferenceCounter;
  // Kinds have handles of their own but share the counter, so a texture and a sprite of one
  // address are two users of one entry.
  Task<std::shared_ptr<void>>& handle = asset.Handles[kind.Type];
  // One that failed is tried again.
  if (!handle.IsValid() || (!handle.IsPending() && handle.Status() != TaskStatus::Succeeded)) {
    handle = kind.LoadAsync(address);
  }
  return handle;
}

Task<std::shared_ptr<void>> RemoteAssetManager::LoadAsync(std::string address, AssetKind kind,
                                                          CancelToken token) {
  token.ThrowIfCanceled();
  // The load goes on when the caller stops waiting: others may want the asset too.
  const Task<std::shared_ptr<void>> handle = Retain(address, kind);
  handle.State()->MarkObserved();
  // Ends with the shared load or with this caller's token, whichever comes first, so a cancelled
  // wait leaves the load to the others.
  const CompletionSource<> ended(token);
  handle.OnEnd([ended] { ended.TrySetResult(); });
  try {
    co_await ended.GetTask();
    co_return handle.Result();
  } catch (const WrongAssetKind&) {
    co_return nullptr;
  } catch (...) {
    // Nobody releases what they did not get.
    ReleaseAsset(address);
    throw;
  }
}

std::shared_ptr<void> RemoteAssetManager::LoadNow(const std::string& address,
                                                  const AssetKind& kind) {
  // Loads before touching the table, so a throw leaves no user behind that nobody would release.
  const std::shared_ptr<void> asset = kind.LoadNow(address);
  const CompletionSource<std::shared_ptr<void>> loaded;
  loaded.TrySetResult(asset);
  LoadingAsset& entry = _loadingAssetTable[address];
  ++entry.ReferenceCounter;
  entry.Handles.insert_or_assign(kind.Type, loaded.GetTask());
  return asset;
}

Task<> RemoteAssetManager::LoadForAsync(std::string address, AssetKind kind,
                                        std::function<void(const std::shared_ptr<void>&)> use,
                                        bool isReleased) {
  std::shared_ptr<void> asset;
  try {
    asset = co_await LoadAsync(address, kind, {});
  } catch (const std::runtime_error&) {
    // LoadAsync has already given the use back, so the flag is cleared; releasing again could take
    // away another user's.
    App::Current().ReportFailure(std::current_exception());
    isReleased = false;
  }
  use(asset);
  if (isReleased) ReleaseAsset(address);
}

void RemoteAssetManager::ReleaseAsset(const std::string& address) {
  const auto found = _loadingAssetTable.find(address);
  if (found != _loadingAssetTable.end() && --found->second.ReferenceCounter < 1) {
    _loadingAssetTable.erase(found);
  }
}

// Users still counted are forgotten. UnloadSceneAsync erases its key before it waits, so the loop
// comes to an end.
Task<> RemoteAssetManager::ReleaseAllAsync() {
  _loadingAssetTable.clear();
  while (!_sceneInstances.empty()) co_await UnloadSceneAsync(_sceneInstances.begin()->first);
}

std::optional<std::string> RemoteAssetManager::FirstKnown(const Keys& addresses,
                                                          std::string_view suffixes) {
  for (const std::string& address : addresses) {
    // The order is the preference: LoadOnCurrentLanguageAsync puts the plain address last, as the
    // fallback.
    if (AssetLoader::Current().Resolve(address, suffixes)) return address;
  }
  return std::nullopt;
}

std::string RemoteAssetManager::AddressInCurrentLanguage(const std::string& address) {
  if (IsJapaneseChosen()) return RemoveDuplicateSegments(address);
  // Without a slash, npos + 1 wraps to 0 and the name starts at the beginning; without a dot, the
  // count is huge and substr stops at the end.
  const std::size_t start = address.rfind('/') + 1;
  const std::string name = address.substr(start, address.rfind('.') - start);
  if (name.empty()) return RemoveDuplicateSegments(address);
  return RemoveDuplicateSegments(StringExtensions::ReplaceAll(address, name, "en/" + name + "-en"));
}

std::string RemoteAssetManager::RemoveDuplicateSegments(std::string_view text) {
  std::set<std::string> known;
  std::string result;
  for (const std::string& segment : StringExtensions::Split(text, '-')) {
    // The first occurrence keeps its place. Only hyphens separate, so "en" and "en.png" count as
    // different.
    if (segment.empty() || !known.insert(segment).second) continue;
    if (!result.empty()) result += '-';
    result += segment;
  }
  return result;
}

}  // namespace Zorvan
