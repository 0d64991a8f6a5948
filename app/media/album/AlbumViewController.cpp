/*
 * Runs the album screen: a grid of photos, a select mode, a detail view of one photo, and a picker
 * that hands a photo to its caller. Taps and buttons change _viewType, _shown or the marks on the
 * rows, and Refresh then derives what is visible from them. Sharing, saving and deleting all start
 * from the current selection and work on the files through AlbumFolder or AlbumReader. _isBusy
 * blocks taps, going back and new actions while a photo is being picked, prepared for sharing or
 * saved.
 */
#include "app/media/album/AlbumViewController.h"

#include <algorithm>

#include "app/media/MediaTexts.h"
#include "app/media/album/AlbumFolder.h"
#include "app/media/album/AlbumReader.h"
#include "app/media/album/PhotoStorage.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "app/ui/dialogs/CarefulQuestion.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/pictures/ImageUtility.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

// The other app has read the file by then.
constexpr double ShareSeconds = 1;
// Between two photos.
constexpr float Gap = 6;

// Whoever is asked for a photo may have taken none yet.
std::string NoPhotosText(std::initializer_list<TextValue>) {
  return Texts::PictureEmptyText() + "\n\n" + Texts::PictureWhereFromText();
}

std::string TimeTextOf(const std::string& photo) {
  const auto time = AlbumFolder::TimeOf(photo);
  return time ? time->Format("yyyy/MM/dd HH:mm") : "";
}

// Names the photos by the time they were taken, at most five: with seven failures there are five
// lines and then an ellipsis.
std::string NotSavedText(const std::vector<std::string>& photos) {
  constexpr std::size_t mostNamed = 5;
  std::string text = Texts::PhotoNotSavedText();
  for (std::size_t i = 0; i < std::min(photos.size(), mostNamed); ++i) {
    text += "\n" + TimeTextOf(photos[i]);
  }
  return photos.size() > mostNamed ? text + "\n…" : text;
}

// Waits first, if there is something to wait for, so that a photo still being written is in the
// list. The files are listed on a worker because that is slow.
Task<std::vector<AlbumScrollDataBase>> ListPhotosAsync(
    std::function<Task<>(CancelToken)> waitForPhoto, CancelToken token) {
  if (waitForPhoto) co_await waitForPhoto(token);
  const std::vector<std::string> names =
      co_await OnWorker([album = AlbumFolder::Current()] { return album.Photos(); });
  std::vector<AlbumScrollDataBase> photos;
  for (const std::string& name : names) photos.push_back({.Name = name});
  co_return photos;
}

}  // namespace

int AlbumViewController::RowAmountMax() {
  const bool isTablet = GlobalUIManager::CheckIsTablet();
  return GlobalUIManager::IsScreenLandscape() ? (isTablet ? 7 : 6) : (isTablet ? 5 : 3);
}

void AlbumViewController::OnCreate() {
  _shareButton->AddClickWithAnimation([this] { ShareAsync().Forget(); }, Se::Ok);
  _localSaveButton->AddClickWithAnimation([this] { SaveAsync().Forget(); }, Se::Ok);
  _deleteButton->AddClickWithAnimation([this] { DeleteAsync().Forget(); }, Se::Ok);
  _selectButton->AddClickWithAnimation([this] { UpdateViewType(ViewType::Select); }, Se::Select);
  // Clears the marks but stays in select mode; the back button is what leaves it.
  _cancelButton->AddClickWithAnimation([this] { Mark([](const Photo&) { return false; }); },
                                       Se::Cancel);
  _helpButton->AddClickWithAnimation(
      [] {
        OkCancelDialog::OpenAsync({.Message = "<align=\"left\">" + Texts::AlbumHelpBodyText(),
                                   .OKButtonText = Texts::CloseText()})
            .Forget();
      },
      Se::Ok);
  LocalizedText::Show(_shareText, Texts::ShareText);
  LocalizedText::Show(_localSaveText, Texts::SaveText);
  LocalizedText::Show(_deleteText, Texts::DeleteText);
  UserLanguage().Subscribe(this, [this] {
    _selectButton->SetLabel(Texts::SelectText());
    _cancelButton->SetLabel(Texts::CancelText());
    Refresh();
  });
  _showImage->SetPreserveAspect(true);

  _gridList->NothingHere = {NoPhotosText, "image"};
  _gridList->Spacing = Gap;
  _gridList->ItemSelectObservable().Subscribe(this,
                                              [this](const Photo& photo) { OnTapCell(photo); });
  _gridList->CountObservable().Subscribe(this, [this] { Refresh(); });
  // The number of columns depends on the orientation, so it is set before the list is laid out
  // again.
  GlobalUIManager::Current().orientation.Subscribe(this, [this] {
    _gridList->Columns = RowAmountMax();
    _gridList->ResetList();
  });
}

void AlbumViewController::Initialized(Options options) {
  _options = std::move(options);
}

// Starts afresh in the list, with no photo shown. The loader ignores the range it is asked for,
// since it returns all photos at once.
void AlbumViewController::Open() {
  _shown.clear();
  _viewType = ViewType::List;
  _gridList->Open(_gridList->WholeList, [this](int, int, CancelToken token) {
    return ListPhotosAsync(_options.WaitForPhoto, token);
  });
  Refresh();
}

// In the detail view the shown photo counts as the selection, so saving and deleting need not know
// which view they were started from.
std::vector<std::string> AlbumViewController::Selected() const {
  if (IsInDetail()) return {_shown};
  std::vector<std::string> names;
  for (const Photo& photo : _gridList->Rows()) {
    if (photo.IsSelected) names.push_back(photo.Name);
  }
  return names;
}

void AlbumViewController::OnTapCell(const Photo& photo) {
  if (_isBusy) return;
  if (IsPicker()) {
    PickAsync(photo.Name).Forget();
  } else if (_viewType == ViewType::Select) {
    // Flips the tapped photo and leaves the others: for the tapped one the comparison is with
    // true, for the rest with false, which keeps their mark.
    Mark([&](const Photo& each) { return each.IsSelected != (each.Name == photo.Name); });
  } else {
    ShowDetail(photo.Name);
  }
}

Task<> AlbumViewController::PickAsync(std::string name) {
  _isBusy = true;
  // Clears the flag however the coroutine ends, also when the photo can't be read.
  const AtEnd done([this] { _isBusy = false; });
  const std::shared_ptr<Texture> texture =
      co_await AlbumReader::Current().ReadAsync(name, false, LifeToken());
  if (!texture) co_return;
  _options.OnSelectImage(std::make_shared<Sprite>(texture));
  // What cuts the photo lies over the album from then on. Until it does, a second click picks none.
  co_await NextFrame(LifeToken());
}

// An empty name closes the detail view and empties the image.
void AlbumViewController::ShowDetail(const std::string& name) {
  _shown = name;
  PictureSlot::Show(_showImage, name.empty() ? PictureSource() : AlbumReader::Source(name, false));
  Refresh();
}

// Changing the view type always drops the marks. _viewType is set first because Mark reads it to
// decide whether the cells show their toggles.
void AlbumViewController::UpdateViewType(ViewType type) {
  if (_isBusy) return;
  _viewType = type;
  Mark([](const Photo&) { return false; });
}

template <class F>
void AlbumViewController::Mark(F isSelected) {
  _gridList->Change([&](std::vector<Photo>& photos) {
    for (Photo& photo : photos) {
      photo.IsSelected = isSelected(photo);
      photo.IsShowToggle = _viewType == ViewType::Select;
    }
  });
  Refresh();
}

// Works everything out anew from the current state, so it can be called after any change and in
// any order. The picker never gets the select button or the footer.
void AlbumViewController::Refresh() {
  const int count = _gridList->CountObservable().Value();
  const bool isSelecting = _viewType == ViewType::Select;
  const bool isAnySelected = !Selected().empty();
  _listView->SetActive(!IsInDetail());
  _detailView->SetActive(IsInDetail());
  _headerTitle->SetText(Texts::AlbumText() + " <size=73%>" + std::to_string(count) + "/" +
                        std::to_string(AlbumFolder::MAX_EXPORT_FILES) + "</size>");
  // In the list _shown is empty, which is no valid time, so the text is empty as well.
  _timeText->SetText(TimeTextOf(_shown));
  _selectButton->SetActive(!isSelecting && !IsPicker() && count > 0);
  _cancelButton->SetActive(isSelecting && isAnySelected);
  const bool hasFooter = !IsPicker() && isAnySelected;
  _editPanel->SetActive(hasFooter);
  // The last photos must not lie below it.
  const float footer = hasFooter ? RectTransform::Of(&*_editPanel)->Height() : 0;
  RectTransform::Of(_gridList->Owner())->SetOffsetMin({0, footer});
  _shareButton->SetActive(IsInDetail());
  _connectingCanvas->SetActive(_isBusy);
}

// Goes back one step at a time: from the detail to the list, from select mode to plain viewing,
// and only then out of the album.
void AlbumViewController::OnClickBackButton() {
  if (_isBusy) return;
  if (IsInDetail()) {
    ShowDetail("");
  } else if (_viewType == ViewType::Select) {
    UpdateViewType(ViewType::List);
  } else if (_options.OnChangeView) {
    _options.OnChangeView();
  }
}

Task<> AlbumViewController::ShareAsync() {
  if (_isBusy || !IsInDetail()) co_return;
  const AlbumFolder album = AlbumFolder::Current();
  std::string path;
  {
    // Busy only while the PNG is being written; the block ends before any dialog opens, so the
    // album does not stay locked behind it.
    _isBusy = true;
    Refresh();
    const AtEnd done([this] {
      _isBusy = false;
      if (!IsDestroyed()) Refresh();
    });
    // The name is copied for the worker, as _shown may change meanwhile. A failure shows as an
    // empty path.
    path = co_await OrNone(
        OnWorker([album, name = _shown] { return album.WriteSharePicture(name); }), LifeToken());
  }
  if (path.empty()) {
    co_await OkCancelDialog::OpenAsync({.Message = Texts::ShareFailedText()});
    co_return;
  }
  Platform::Current().Device().Sharing->Share({.FilePath = path});
  // Off until the PNG is deleted: DeleteSharePicture removes all shared files, so it would also
  // take the one of a second share begun in the meantime.
  if (!IsDestroyed()) _shareButton->SetInteractable(false);
  // Not bound to LifeToken, so the PNG is removed even if the album is closed during the wait.
  // From here on the view may be gone, hence the check before the button is touched.
  co_await Delay(ShareSeconds, {}, TimeKind::Unscaled);
  album.DeleteSharePicture();
  if (!IsDestroyed()) _shareButton->SetInteractable(true);
}

// Saves the selected photos to the device's gallery one by one, after asking for permission. The
// names are taken at the start, so a later change of the marks does not alter what is saved.
Task<> AlbumViewController::SaveAsync() {
  const std::vector<std::string> names = Selected();
  if (_isBusy || names.empty()) co_return;
  if (!co_await RuntimePermissionUtil::RequestStorageImagePermissionAsync()) {
    co_return co_await RuntimePermissionUtil::OpenPermissionDeniedDialogAsync();
  }
  const AlbumFolder album = AlbumFolder::Current();
  std::vector<std::string> failed;
  GallerySave answer = GallerySave::Saved;
  {
    _isBusy = true;
    Refresh();
    // Runs on each way out of the block, including the early return when there is no room.
    const AtEnd done([this] {
      _isBusy = false;
      if (!IsDestroyed()) Refresh();
    });
    for (const std::string& name : names) {
      // Asked before each photo, since every one saved takes up room. Those already saved stay
      // saved.
      if (!PhotoStorage::HasRoom()) {
        PhotoStorage::ShowWarningAsync().Forget();
        co_return;
      }
      const auto photo = co_await AlbumReader::Current().ReadAsync(name, false, LifeToken());
      // A photo that can't be read counts as failed, and the rest are still tried. A denial ends
      // the loop instead, as it concerns permission and not this photo.
      answer = photo ? co_await ImageUtility::AddToGalleryAsync(photo, name) : GallerySave::Failed;
      if (answer == GallerySave::Denied) break;
      // Noted right after each success, so the photos done so far keep their note even if the loop
      // stops early.
      answer == GallerySave::Saved ? album.NoteIsInGallery(name, true) : failed.push_back(name);
    }
  }
  if (answer == GallerySave::Denied) {
    co_await RuntimePermissionUtil::OpenPermissionDeniedDialogAsync();
  } else if (!failed.empty()) {
    // They stay marked for another try.
    if (!IsDestroyed() && !IsInDetail()) {
      Mark([&](const Photo& photo) { return std::ranges::count(failed, photo.Name) > 0; });
    }
    co_await OkCancelDialog::OpenAsync({.Message = NotSavedText(failed)});
  } else {
    co_await OkCancelDialog::OpenAsync({.Title = Texts::SaveCompleteText(),
                                        .Message = Texts::PhotoSavedToCameraRollText(),
                                        .OKButtonText = Texts::CloseText()});
  }
}

// Asks first, then deletes on a worker and takes from the grid only what was really deleted.
Task<> AlbumViewController::DeleteAsync() {
  const std::vector<std::string> names = Selected();
  if (_isBusy || names.empty()) co_return;
  const auto answer = co_await CarefulQuestion::AskAsync(
      {.Title = Texts::ConfirmDeletion(),
       .Message = Texts::CanIDeleteItText({static_cast<std::int32_t>(names.size())}),
       .OKButtonText = Texts::DeleteDoText(),
       .CancelButtonText = Texts::CancelText()});
  if (!answer.SelectOK) co_return;
  const std::vector<std::string> kept = co_await OnWorker([album = AlbumFolder::Current(), names] {
    std::vector<std::string> left = names;
    // DeleteFile returns true on success, so what remains in the list is what could not be
    // deleted.
    std::erase_if(left, [&](const std::string& name) { return album.DeleteFile(name); });
    return left;
  });
  // The view may have closed during the deletion. The files are gone by then, but the grid must no
  // longer be touched.
  LifeToken().ThrowIfCanceled();
  const auto isIn = [](const std::vector<std::string>& list, const std::string& name) {
    return std::ranges::find(list, name) != list.end();
  };
  // If A, B and C were chosen and B could not be deleted, A and C leave the grid and B stays.
  _gridList->Remove(
      [&](const Photo& photo) { return isIn(names, photo.Name) && !isIn(kept, photo.Name); });
  ShowDetail("");
  // Select mode goes on while photos are left, and ends with the last one. Either way the marks
  // are cleared, also on photos that could not be deleted.
  UpdateViewType(_gridList->Rows().empty() ? ViewType::List : _viewType);
}

}  // namespace Zorvan
