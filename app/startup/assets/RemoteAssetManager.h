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

#include "app/core/util/TransformPoint.h"
#include "app/startup/assets/AssetRequest.h"
#include "app/ui/views/IViewAssetProvider.h"
#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

struct MasterArea;

// The app's one way to its downloadable assets: pictures, sounds, templates and scenes by key. The
// catalogue says what there is; every visit to the title loads it anew. Keys are exact.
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

  // --- Loading. Every load that succeeded wants one ReleaseAsset of the same address.
  template <class T>
  Task<std::shared_ptr<T>> LoadAssetAsync(std::string address, CancelToken token = {}) {
    co_return std::static_pointer_cast<T>(
        co_await LoadAsync(std::move(address), KindOf<T>(), std::move(token)));
  }
  // At once. The asset must have been downloaded.
  template <class T>
  std::shared_ptr<T> LoadAsset(const std::string& address) {
    return std::static_pointer_cast<T>(LoadNow(address, KindOf<T>()));
  }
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
  // The first address that the catalogue knows; none when it knows none of them.
  template <class T>
  Task<std::shared_ptr<T>> LoadByKeysAsync(Keys addresses) {
    const std::optional<std::string> known = FirstKnown(addresses);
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

  // --- Objects from templates, downloaded or the app's own.
  Task<Ref<SceneObject>> InstantiateAsync(std::string address, SceneObject* parent = nullptr,
                                          CancelToken token = {});
  Task<Ref<SceneObject>> InstantiateAsync(std::string address, TransformPoint place,
                                          SceneObject* parent = nullptr, CancelToken token = {});
  static void ReleaseInstance(SceneObject* instance) { Destroy(instance); }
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
    std::type_index Type;
    Task<std::shared_ptr<void>> Handle;
  };

  Task<std::shared_ptr<void>> LoadAsync(std::string address, AssetKind kind, CancelToken token);
  std::shared_ptr<void> LoadNow(const std::string& address, const AssetKind& kind);
  Task<> LoadForAsync(std::string address, AssetKind kind,
                      std::function<void(const std::shared_ptr<void>&)> use, bool isReleased);
  // The asset's entry with one more user, or none when it is not being loaded.
  LoadingAsset* Retain(const std::string& address, const AssetKind& kind);
  std::optional<std::string> FirstKnown(const Keys& addresses);

  Task<> SetupAsync();
  Task<> FetchTemplateAsync(std::string key, CancelToken token);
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
  std::set<std::string> _sceneInstances;
};

}  // namespace Zorvan
