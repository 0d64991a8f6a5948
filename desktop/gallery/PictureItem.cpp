/*
 * Each time a row gets new data, a sign stands in at once while the picture is read on a worker.
 * The row's token ties that work to the data it was started for, so a late picture can't land in a
 * tile that now shows another file.
 */
#include "desktop/gallery/PictureItem.h"

#include <atomic>

#include "engine/core/Tasks.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/Button.h"

namespace Zorvan {

namespace {

constexpr int ThumbnailSize = 320;

}  // namespace

void PictureItem::OnCreate() {
  _picture->Owner()->Add<AspectRatioFitter>()->Mode = AspectMode::EnvelopeParent;
  TextStyle style = _nameText->Style();
  style.RichText = false;
  style.Overflow = TextOverflow::Ellipsis;
  _nameText->SetStyle(std::move(style));
}

void PictureItem::OnUpdateItemData(const PictureFile& file) {
  ShowSign(file.IsFolder ? "folder" : "image");
  _nameText->SetPlainText(file.IsFolder ? file.Name() : "");
  // A picture takes taps only after it has been read.
  AllowTap(file.IsFolder);
  if (!file.IsFolder) ShowPictureAsync(file).Forget();
}

Task<> PictureItem::ShowPictureAsync(PictureFile file) {
  const CancelToken token = RowToken();
  // Pictures that were scrolled away before their turn are not even opened.
  const auto isWanted = std::make_shared<std::atomic<bool>>(true);
  // The worker checks this flag when its turn comes.
  token.OnCancel([isWanted] { *isWanted = false; });
  std::shared_ptr<Texture> picture = co_await OnWorker(
      [file, isWanted] { return *isWanted ? file.ReadThumbnail(ThumbnailSize) : nullptr; });
  // The row may have been given other data during the wait.
  token.ThrowIfCanceled();
  if (!picture) co_return ShowSign("warning");
  _picture->ShowIfAny(std::move(picture));
  _sign->SetEnabled(false);
  AllowTap(true);
}

void PictureItem::ShowSign(const std::string& icon) {
  _sign->SetIcon(icon);
  _sign->SetEnabled(true);
  // Takes away the picture of the file shown before.
  _picture->ShowIfAny(nullptr);
}

void PictureItem::AllowTap(bool isAllowed) {
  if (auto* button = Get<Button>()) button->SetInteractable(isAllowed);
}

}  // namespace Zorvan
