/*
 * Works out which asset keys are needed, measures what is missing, downloads it and clears what is
 * obsolete. The keys come from all master data tables by way of KeySet and become an AssetRequest
 * before the loader sees them. DownloadForAreaAsync runs the full sequence: size, free space,
 * confirmation, download. It returns normally if the caller may go on and throws Canceled if not.
 */
#include "app/assets/RemoteAssetManager.h"

#include <system_error>
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/storage/Storage.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterWorldController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/progress/ProgressDialog.h"
#include "engine/assets/AssetError.h"
#include "engine/core/Guard.h"

// What is needed, how much of it is missing, and getting it.
namespace Zorvan {

namespace {

// Each key once; empty ones are none.
class KeySet {
 public:
  void Add(std::string key) {
    if (!key.empty()) _keys.insert(std::move(key));
  }
  // What one kind of question yields from all tables.
  template <class... TArgs>
  void AddAll(Rows<String> (MasterControllerBase::*question)(TArgs...) const,
              std::type_identity_t<TArgs>... args) {
    // The question is a pointer to a member function, so one loop serves every kind of key; each
    // table answers with its own override or the base version.
    for (const auto& table : MasterDataManager::Current().Controllers()) {
      for (const String& key : ((*table).*question)(args...)) Add(key.Str());
    }
  }
  void Remove(const RemoteAssetManager::Keys& keys) {
    for (const std::string& key : keys) _keys.erase(key);
  }
  // Sorted by key, as the set keeps them, whatever the order of the tables.
  RemoteAssetManager::Keys List() const { return {_keys.begin(), _keys.end()}; }

 private:
  std::set<std::string> _keys;
};

// Takes its argument by value and uses no manager, so callers can forget the task and throw at
// once while the dialog stays open. The title scene follows when the dialog closes.
Task<> ShowThenGoToTitleAsync(OkCancelDialog::Argument argument) {
  argument.DialogType = OkCancelDialog::OK;
  argument.OKButtonText = Texts::ErrorReturnTitleText();
  co_await OkCancelDialog::OpenAsync(argument,
                                     {.DialogType = EDialogType::Question, .IsPriority = true});
  MainSystem::Instance()->SceneTransition->GoTo(SceneTransitionManager::TITLE_SCENE, nullptr,
                                                {.IsForced = true});
}

}  // namespace

RemoteAssetManager::Keys RemoteAssetManager::GetAssetKeysOnInitialize() const {
  KeySet keys;
  keys.Add("initial");
  keys.AddAll(&MasterControllerBase::GetAssetKeysOnInitialize);
  // Comes after all additions, so a key that one table calls expired is left out even if another
  // asks for it.
  keys.Remove(GetExpiredAssetKeys());
  return keys.List();
}

RemoteAssetManager::Keys RemoteAssetManager::GetAssetKeysOnAreaTransition(
    const MasterArea& area) const {
  KeySet keys;
  // Without a world, just the keys of the area remain.
  if (const MasterWorld* world = MasterAreaExtensions::GetWorld(area)) {
    keys.Add(MasterWorldExtensions::GetLabel(world));
    keys.AddAll(&MasterControllerBase::GetAssetKeysOnWorldTransition, *world);
  }
  // A CITY area brings the keys of every CITY area with the same WorldId; any other type brings
  // only its own.
  if (area.Type == EnumAreaType::CITY) {
    const MasterAreaController& areas = *MasterDataManager::Current().Area;
    for (const MasterArea* neighbour : areas.GetRecordsByWorldId(area.WorldId.ToInt32())) {
      if (neighbour->Type != EnumAreaType::CITY) continue;
      keys.AddAll(&MasterControllerBase::GetAssetKeysOnAreaTransition, *neighbour);
    }
  } else {
    keys.AddAll(&MasterControllerBase::GetAssetKeysOnAreaTransition, area);
  }
  keys.Remove(GetExpiredAssetKeys());
  return keys.List();
}

// The same list is kept out of downloads and cleared by RemoveObsoleteAssetsIfNeededAsync, so what
// was cleared is not fetched again by the key lists above.
RemoteAssetManager::Keys RemoteAssetManager::GetExpiredAssetKeys() const {
  KeySet keys;
  keys.AddAll(&MasterControllerBase::GetExpiredAssetKeys);
  return keys.List();
}

Task<std::int64_t> RemoteAssetManager::CalcNeedDownloadSizeAsync(Keys keys, CancelToken token) {
  return CalcDownloadSizeInternalAsync(RequestFor(keys), std::move(token));
}

Task<std::int64_t> RemoteAssetManager::CalcDownloadSizeInternalAsync(AssetRequest request,
                                                                     CancelToken token) {
  std::int64_t size = 0;
  // The check has to finish before the size is read. If the token is cancelled by then, the result
  // stays 0.
  co_await AssetLoader::Current().CheckAsync(request.Keys());
  if (!token.IsCanceled())
    RunGuarded([&] { size = AssetLoader::Current().DownloadSize(request.Keys()); });
  co_return size;
}

Task<bool> RemoteAssetManager::DownloadAsync(Progress progress, Keys keys, CancelToken token) {
  return DownloadInternalAsync(RequestFor(keys), std::move(progress), std::move(token));
}

// False stands for a cancellation as well as a failure, so a caller who must tell them apart asks
// the token.
Task<bool> RemoteAssetManager::DownloadInternalAsync(AssetRequest request, Progress progress,
                                                     CancelToken token) {
  try {
    co_await AssetLoader::Current().DownloadAsync(request.Keys(), std::move(progress), token);
    co_return true;
  } catch (const Canceled&) {
    co_return false;
  } catch (const DownloadError&) {
    co_return false;
  } catch (const std::system_error&) {
    // The disk is full.
    co_return false;
  }
}

// No coroutine itself: the area is read before the task is returned, so the reference need not
// outlive this call.
Task<> RemoteAssetManager::DownloadAreaAssetsAsync(const MasterArea& area, std::string areaName,
                                                   bool needConfirm, CancelToken token) {
  return DownloadForAreaAsync(RequestFor(GetAssetKeysOnAreaTransition(area)), std::move(areaName),
                              needConfirm, std::move(token));
}

Task<> RemoteAssetManager::DownloadForAreaAsync(AssetRequest request, std::string areaName,
                                                bool needConfirm, CancelToken token) {
  // The request is copied, as the download below needs the same keys that are measured here.
  const std::int64_t size = co_await CalcDownloadSizeInternalAsync(request, token);
  if (size == 0) co_return;

  const std::int64_t freeMB = Storage::GetFreeDiscSpaceMB();
  // Compares whole units of 1 << 20 bytes: 157,286,400 bytes are 150, so 100 free ones are too
  // few.
  if (freeMB < size >> 20) {
    ShowNotEnoughSpaceDialog(size, freeMB);
    throw Canceled();
  }
  if (needConfirm && !co_await ShowDownloadConfirmDialogAsync(size, areaName)) throw Canceled();

  const Ref<ProgressDialog> dialog = ProgressDialog::Open(EnumAbdlTipsSceneType::ADD_DL, true);
  // Progress may still arrive after the dialog has closed, hence the test on each call.
  const auto progress = [dialog](std::int64_t downloaded, std::int64_t total) {
    if (dialog) dialog->UpdateLoadingText(downloaded, total);
  };
  if (!co_await DownloadInternalAsync(request, progress, token)) {
    // A cancellation leaves here, without the message about a failed download.
    token.ThrowIfCanceled();
    // Whoever was called away meanwhile, which closes the dialog, no longer needs the area.
    if (dialog) ShowDownloadFailedDialog();
    throw Canceled();
  }
  if (dialog) dialog->CloseDialogAsync().Forget();
}

void RemoteAssetManager::ShowNotEnoughSpaceDialog(std::int64_t needBytes, std::int64_t freeMB) {
  const std::string need = Megabytes::ToDisplay(needBytes);
  // Free space goes back to bytes first: with 150 units needed and 100 free, 52,428,800 bytes are
  // missing. The caller's check ensures that the difference is positive.
  const std::string missing = Megabytes::ToDisplay(needBytes - (freeMB << 20));
  ShowThenGoToTitleAsync({.Message = Texts::ResourceDownLoadError1Text({need, missing})}).Forget();
}

void RemoteAssetManager::ShowDownloadFailedDialog() {
  ShowThenGoToTitleAsync(
      {.Title = Texts::ErrorText(), .Message = Texts::ResourceDownloadFailedText()})
      .Forget();
}

Task<bool> RemoteAssetManager::ShowDownloadConfirmDialogAsync(std::int64_t needBytes,
                                                              std::string areaName) {
  const std::string size = Megabytes::ToDisplay(needBytes);
  OkCancelDialog::Argument argument = {.DialogType = OkCancelDialog::OK_Cancel,
                                       .CancelButtonText = Texts::CancelText()};
  // An empty name asks a plain download question; otherwise the text names the area and the button
  // speaks of entering it.
  if (areaName.empty()) {
    argument.Message = Texts::ResourceDownloadText({size});
    argument.OKButtonText = Texts::DownloadText();
  } else {
    argument.Message = Texts::InstitutionResourceDownLoadText({areaName, size});
    argument.OKButtonText = Texts::EnterText();
  }
  const DialogOptions options = {.DialogType = EDialogType::Leave, .IsPriority = true};
  co_return (co_await OkCancelDialog::OpenAsync(argument, options)).SelectOK;
}

Task<> RemoteAssetManager::ClearAsync() {
  // The assets are released before the bundles close.
  co_await ReleaseAllAsync();
  AssetLoader::Current().Bundles().CloseAll();
}

Task<bool> RemoteAssetManager::ClearAllCache() {
  co_await ClearAsync();
  co_return RunGuarded([] { AssetLoader::Current().Bundles().Clear(); });
}

Task<bool> RemoteAssetManager::ClearCacheWithoutDependencyAsync(Keys keys) {
  // Takes the bundles of the keys themselves and leaves those they depend on, which other keys may
  // share.
  co_return RunGuarded([&] { AssetLoader::Current().RemoveOwnBundles(keys); });
}

Task<> RemoteAssetManager::RemoveObsoleteAssetsIfNeededAsync() {
  // Without a catalogue nothing can be told obsolete.
  if (!_catalogId || _catalogId->empty()) co_return;
  // First go the bundles that the current catalogue no longer refers to, then those of expired
  // keys.
  AssetLoader::Current().RemoveUnreferencedBundles(*_catalogId);
  co_await ClearCacheWithoutDependencyAsync(RequestFor(GetExpiredAssetKeys()).Keys());
}

}  // namespace Zorvan
