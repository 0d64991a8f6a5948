#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "app/assets/AssetRequest.h"
#include "app/core/util/TransformPoint.h"
#include "app/ui/views/IViewAssetProvider.h"
#include "engine/assets/AssetLoader.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

class Thing;
struct MasterArea;

// The app's one way to its downloadable assets: pictures, sounds, templates and scenes by key. The
// catalogue says what there is; every visit to the title loads it anew. A key's suffix may be
// left out or another, and it may name one of the app's own files.
class RemoteAssetManager : public IViewAssetProvider,
                           public std::enable_shared_from_this<RemoteAssetManager> {
 public:
  using Keys = std::vector<std::string>;
  using Progress = std::function<void(std::int64_t downloaded, std::int64_t total)>;

  RemoteAssetManager();
  ~RemoteAssetManager() override;
  RemoteAssetManager(const RemoteAssetManager&) = delete;

  // --- The catalogue of this version of the app, and the hash beside it.
  static constexpr const char* RemoteAssetPath = "Default";
  static std::string RemoteURL();
  static std::string CatalogName();
  static std::string CatalogURL() { return RemoteURL() + "/" + CatalogName(); }
  static std::string CatalogHashName();
  static std::string CatalogHashURL() { return RemoteURL() + "/" + CatalogHashName(); }

  // Lets go of everything and loads the catalogue, as soon as there is a network.
  Task<> InitializeAsync();
  // The catalogue may be out of date; it stays in use until the next InitializeAsync.
  void Invalidate();
  // True once after another catalogue has been published.
  Task<bool> IsNewAssetAvailable();
  static Task<std::string> GetCatalogHashManually();
  const std::optional<std::string>& CatalogId() const { return _catalogId; }
  // From the end of InitializeAsync until Invalidate.
  bool IsUpToDate() const { return _catalogId && !_catalogId->empty(); }

  // Addresses and labels.
  const std::set<std::string>& ValidKeys() const { return _validKeys; }
  const std::set<std::string>& AllAssetKeys();
  // From a file's name to its whole key; files without a folder are left out.
  const std::map<std::string, std::string>& AssetNameAddressDict();
  void ClearLocalizeCache();

  // --- Downloads. Keys that the catalogue does not know are left out.
  Keys GetAssetKeysOnInitialize() const;
  // All areas of a city come together.
  Keys GetAssetKeysOnAreaTransition(const MasterArea& area) const;
  // Assets of things whose time is over.
  Keys GetExpiredAssetKeys() const;

  // In bytes; 0 when it can't be told.
  Task<std::int64_t> CalcNeedDownloadSizeAsync(Keys keys, CancelToken token = {});
  // Whether all has come.
  Task<bool> DownloadAsync(Progress progress, Keys keys, CancelToken token = {});
  // Downloads what an area lacks, with everything that the user sees and is asked of it. Ends as
  // cancelled when that does not work out. Without a name the question does not mention the area.
  Task<> DownloadAreaAssetsAsync(const MasterArea& area, std::string areaName, bool needConfirm,
                                 CancelToken token = {});

  // These two lead back to the title when they are closed.
  static void ShowNotEnoughSpaceDialog(std::int64_t needBytes, std::int64_t freeMB);
  static void ShowDownloadFailedDialog();
  static Task<bool> ShowDownloadConfirmDialogAsync(std::int64_t needBytes,
                                                   std::string areaName = {});

  // Lets go of everything that is loaded; the files stay.
  Task<> ClearAsync();
  // Deletes the files too. False when that failed.
  Task<bool> ClearAllCache();
  // Deletes the keys' own files, not those that they share with others.
  Task<bool> ClearCacheWithoutDependencyAsync(Keys keys);
  // Deletes what the catalogue no longer names, and what has expired.
  Task<> RemoveObsoleteAssetsIfNeededAsync();

  // --- Loading. Every load that succeeded wants one ReleaseAsset of the same address. An asset of
  // another kind is none.
  template <class T>
  Task<std::shared_ptr<T>> LoadAssetAsync(std::string address, CancelToken token = {}) {
    co_return std::static_pointer_cast<T>(
        co_await LoadAsync(std::move(address), KindOf<T>(), std::move(token)));
  }
  // For what everybody needs: one that can't be read is reported, and an empty one takes its place.
  template <class T>
  Task<std::shared_ptr<T>> LoadOrEmptyAsync(std::string address, CancelToken token = {}) {
    std::shared_ptr<T> asset;
    try {
      asset = co_await LoadAssetAsync<T>(std::move(address), std::move(token));
    } catch (const DownloadError&) {
      throw;
    } catch (const std::runtime_error&) {
      App::Current().ReportFailure(std::current_exception());
    }
    co_return asset ? asset : std::make_shared<T>();
  }
  // At once, of what has been downloaded. Throws for what is still to come, which the other forms
  // wait for while the app goes on, and for an asset of another kind.
  template <class T>
  std::shared_ptr<T> LoadAsset(const std::string& address) {
    return std::static_pointer_cast<T>(LoadNow(address, KindOf<T>()));
  }
  // A load that fails calls back with none.
  template <class T>
  void LoadAsset(std::string address, std::function<void(std::shared_ptr<T>)> completed,
                 bool releaseImmediately = false) {
    LoadForAsync(
        std::move(address), KindOf<T>(),
        [completed = std::move(completed)](const std::shared_ptr<void>& asset) {
          if (completed) completed(std::static_pointer_cast<T>(asset));
        },
        releaseImmediately)
        .Forget();
  }
  // All assets with a label; they are released together, by the label.
  template <class T>
  Task<std::vector<std::shared_ptr<T>>> LoadAssetsAsync(std::string label, CancelToken token = {}) {
    using List = std::vector<std::shared_ptr<T>>;
    const AssetKind kind = {
        typeid(List*), [](std::string key) -> Task<std::shared_ptr<void>> {
          List assets;
          for (const std::string& one : AssetLoader::Current().KeysWithLabel(key)) {
            assets.push_back(co_await AssetLoader::Current().LoadAsync<T>(one));
          }
          co_return std::make_shared<List>(std::move(assets));
        }};
    co_return *std::static_pointer_cast<List>(
        co_await LoadAsync(std::move(label), kind, std::move(token)));
  }
  // The first address that is known; none when none of them is.
  template <class T>
  Task<std::shared_ptr<T>> LoadByKeysAsync(Keys addresses) {
    const std::optional<std::string> known = FirstKnown(addresses, SuffixesOf<T>());
    if (!known) co_return nullptr;
    co_return co_await LoadAssetAsync<T>(*known);
  }
  // The English variant of an asset lies beside it: "dir/name.png" and "dir/en/name-en.png".
  template <class T>
  Task<std::shared_ptr<T>> LoadOnCurrentLanguageAsync(std::string address) {
    return LoadByKeysAsync<T>({AddressInCurrentLanguage(address), address});
  }
  static std::string AddressInCurrentLanguage(const std::string& address);
  // "a--b-a" becomes "a-b".
  static std::string RemoveDuplicateSegments(std::string_view text);
  void ReleaseAsset(const std::string& address);
  Task<> ReleaseAllAsync();

  // --- Objects from things, models and templates of screens. An instance is handed back with
  // ReleaseInstance, or with automatic release by being destroyed. A parent that goes meanwhile
  // cancels the load.
  Task<Ref<SceneObject>> InstantiateAsync(std::string address, SceneObject* parent,
                                          bool autoRelease, CancelToken token = {}) {
    return InstantiateAtAsync(std::move(address), std::nullopt, parent, autoRelease, token);
  }
  Task<Ref<SceneObject>> InstantiateAsync(std::string address, TransformPoint place,
                                          SceneObject* parent, bool autoRelease,
                                          CancelToken token = {}) {
    return InstantiateAtAsync(std::move(address), place, parent, autoRelease, token);
  }
  Task<Ref<SceneObject>> InstantiateAsync(std::string address, SceneObject* parent = nullptr,
                                          CancelToken token = {}) {
    return InstantiateAsync(std::move(address), parent, true, token);
  }
  Task<Ref<SceneObject>> InstantiateAsync(std::string address, TransformPoint place,
                                          SceneObject* parent = nullptr, CancelToken token = {}) {
    return InstantiateAsync(std::move(address), place, parent, true, token);
  }
  static void ReleaseInstance(SceneObject* instance);
  Task<Ref<ViewBase>> InstantiateViewAsync(ViewClass view, SceneObject* parent,
                                           CancelToken token) override;
  void ReleaseView(ViewBase* view) override;

  // --- Scenes. One that is there already is not loaded again.
  struct SceneResult {
    bool IsSuccess = false;
    Scene* Instance = nullptr;
  };
  Task<SceneResult> LoadSceneAsync(std::string key, SceneMode mode = SceneMode::Additive,
                                   CancelToken token = {});
  Task<> UnloadSceneAsync(std::string key);
  Task<> UnloadScenesAsync(Keys keys);

 private:
  struct AssetKind {
    std::type_index Type;
    Task<std::shared_ptr<void>> (*LoadAsync)(std::string key);
    std::shared_ptr<void> (*LoadNow)(const std::string& key) = nullptr;
  };
  template <class T>
  static AssetKind KindOf() {
    return {typeid(T*),
            [](std::string key) -> Task<std::shared_ptr<void>> {
              co_return co_await AssetLoader::Current().LoadAsync<T>(key);
            },
            [](const std::string& key) -> std::shared_ptr<void> {
              return AssetLoader::Current().Load<T>(key);
            }};
  }
  struct LoadingAsset {
    std::int32_t ReferenceCounter = 0;
    // A picture may be in use as a texture and as a sprite.
    std::map<std::type_index, Task<std::shared_ptr<void>>> Handles;
  };
  struct StoredScene {
    std::string Name;
    std::shared_ptr<Thing> Content;
  };

  Task<std::shared_ptr<void>> LoadAsync(std::string address, AssetKind kind, CancelToken token);
  std::shared_ptr<void> LoadNow(const std::string& address, const AssetKind& kind);
  Task<> LoadForAsync(std::string address, AssetKind kind,
                      std::function<void(const std::shared_ptr<void>&)> use, bool isReleased);
  // The load that all users of the address share, begun if need be. It has one more user then.
  Task<std::shared_ptr<void>> Retain(const std::string& address, const AssetKind& kind);
  static std::optional<std::string> FirstKnown(const Keys& addresses, std::string_view suffixes);

  Task<> SetupAsync();
  Task<Ref<SceneObject>> InstantiateAtAsync(std::string address,
                                            std::optional<TransformPoint> place,
                                            SceneObject* parent, bool autoRelease,
                                            CancelToken token);
  Scene* FindScene(const std::string& key) const;
  AssetRequest RequestFor(const Keys& keys) const { return AssetRequest(keys, _validKeys); }
  Task<std::int64_t> CalcDownloadSizeInternalAsync(AssetRequest request, CancelToken token);
  Task<bool> DownloadInternalAsync(AssetRequest request, Progress progress, CancelToken token);
  Task<> DownloadForAreaAsync(AssetRequest request, std::string areaName, bool needConfirm,
                              CancelToken token);

  Task<> _setup;
  std::optional<std::string> _currentHash;
  std::optional<std::string> _catalogId;
  std::set<std::string> _validKeys;
  std::optional<std::set<std::string>> _allAssetKeys;
  std::optional<std::map<std::string, std::string>> _assetNameAddressDict;
  std::map<std::string, LoadingAsset> _loadingAssetTable;
  std::map<std::string, StoredScene> _sceneInstances;
};

}  // namespace Zorvan
