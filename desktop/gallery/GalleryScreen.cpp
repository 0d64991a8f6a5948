/*
 * Keeps the way from the first folder to the shown one as a stack: tapping a folder pushes, going
 * back pops, and ShowAsync fills the list from the top. Folders are read on a worker, so the stack
 * may change before a listing arrives.
 */
#include "desktop/gallery/GalleryScreen.h"

#include "engine/core/Tasks.h"
#include "engine/input/Input.h"

namespace Zorvan {

void GalleryScreen::OnCreate() {
  _backButton->OnClick.AddListener([this] { GoBack(); });
  _closeButton->OnClick.AddListener([this] { OnLeave(""); });
  TextStyle style = _titleText->Style();
  // Folder names are shown as they are, not read as markup.
  style.RichText = false;
  style.Overflow = TextOverflow::Ellipsis;
  _titleText->SetStyle(std::move(style));
  _pictureList->CellWidth = 320;
  _pictureList->Spacing = 12;
  _pictureList->Padding = {24, 24};
  _pictureList->Items.OnClickRow.AddListener([this](const PictureFile& file) { Tap(file); });
}

void GalleryScreen::OnEachFrame() {
  if (Input::Current().WentDown(Key::Escape)) GoBack();
}

void GalleryScreen::Open(const PictureFolder& folder, const std::string& emptyText) {
  _emptyText->SetText(emptyText);
  _way = {folder};
  ShowAsync().Forget();
}

void GalleryScreen::Tap(const PictureFile& file) {
  if (!file.IsFolder) return OnLeave(file.Path);
  _way.emplace_back(file.Path);
  ShowAsync().Forget();
}

void GalleryScreen::GoBack() {
  // Back in the first folder closes the screen.
  if (_way.size() < 2) return OnLeave("");
  _way.pop_back();
  ShowAsync().Forget();
}

Task<> GalleryScreen::ShowAsync() {
  // A copy, since the stack may change during the wait.
  const PictureFolder folder = _way.back();
  _titleText->SetPlainText(PictureFile{folder.Path()}.Name());
  _backButton->SetActive(_way.size() > 1);
  _emptyText->SetEnabled(false);
  _pictureList->Refill({});
  std::vector<PictureFile> files = co_await OnWorker([folder] { return folder.List(); });
  // The user may have gone on meanwhile.
  if (_way.back().Path() != folder.Path()) co_return;
  _emptyText->SetEnabled(files.empty());
  _pictureList->Refill(std::move(files));
}

}  // namespace Zorvan
