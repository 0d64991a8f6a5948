/*
 * Lets a performer see and replace one of her pictures on the server. The chosen picture is
 * checked for size, confirmed, encoded and sent, and then shown from the path that the server
 * returns. LiverAdImageUploadDialog holds this flow, and LiverPosterImageUploadDialog changes only
 * its virtual steps: texts, requests and confirmation. The names run crosswise: the base class
 * uses the poster requests, the derived one the signboard requests.
 */
#include "app/live/boards/LiverAdImageUploadDialog.h"

#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/liver/LiverBoardRecords.h"
#include "app/live/LiveTexts.h"
#include "app/live/boards/LiverAdImageConfirmationDialog.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tasks.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {

namespace {

// None when the user picks nothing, or no picture.
Task<std::shared_ptr<Texture>> PickAsync() {
  // Turns the gallery's callback into something to await: the callback holds a copy of the source
  // and completes it with the path, and the coroutine goes on from there.
  const CompletionSource<std::string> picked;
  Platform::Current().Device().Gallery->Pick(
      "image/*", [picked](std::string path) { picked.TrySetResult(std::move(path)); });
  const std::string path = co_await picked.GetTask();
  // An unreadable file reaches Decode as empty bytes. Callers must expect null.
  co_return path.empty() ? nullptr : Texture::Decode(ReadFile(path).value_or(""));
}

}  // namespace

void LiverAdImageUploadDialog::Initialize() {
  _sizeDescriptionText->SetText(
      Texts::ImageRequirementsText({UploadImageWidth, UploadImageHeight}));
  // Virtual, so it is called here and not from a constructor, where an override in a derived class
  // wouldn't run.
  ShowTexts();
  _selectButton->AddClickSeEvent(Se::Ok);
  _selectButton->OnClick.AddListener([this] { SelectCameraRollImageAsync().Forget(); });
  _closeButton->OnClick.AddListener([this] { Close(); });
  // Cleared before the load starts, so the slot stays empty while the request runs and also when
  // the server has no picture.
  PictureSlot::Clear(_posterImage);
  LoadAsync().Forget();
}

Task<> LiverAdImageUploadDialog::LoadAsync() {
  const std::string path = co_await GetPictureAsync();
  // The dialog may have been closed during the request, so this is tested before the slot is
  // touched.
  if (!IsDestroyed() && !path.empty()) PictureSlot::Show(_posterImage, PictureSource::Url(path));
}

Task<> LiverAdImageUploadDialog::SelectCameraRollImageAsync() {
  const std::shared_ptr<Texture> picture = co_await PickAsync();
  if (!picture || IsDestroyed()) co_return;
  // The size must match exactly, as nothing is scaled: 393 by 512 passes, while 512 by 393 and 786
  // by 1024 are refused.
  if (picture->Width() != UploadImageWidth || picture->Height() != UploadImageHeight) {
    OkCancelDialog::Open(
        {.Message = Texts::ImageSizeNotSpecifiedText({UploadImageWidth, UploadImageHeight}),
         .OKButtonText = Texts::CloseText()},
        {.DialogType = EDialogType::Leave});
    // The upload dialog stays open, so another picture can be picked.
    co_return;
  }
  // The answer is awaited first and the dialog's life tested after it, since it may end while the
  // question is open.
  if (!co_await ConfirmAsync(picture) || IsDestroyed()) co_return;
  // Encoding is handed to a worker, and the lambda's shared pointer keeps the texture alive until
  // it is done.
  std::string png = co_await OnWorker([picture] { return picture->EncodePng(); });
  const std::string path = co_await SetPictureAsync(std::move(png));
  // An empty path leaves the former picture in place.
  if (!IsDestroyed() && !path.empty()) PictureSlot::Show(_posterImage, PictureSource::Url(path));
}

// --- The poster in the buildings.

void LiverAdImageUploadDialog::ShowTexts() {
  LocalizedText::Show(_titleText, Texts::AdImageRegistrationText);
  LocalizedText::Show(_imageEmptyText, Texts::AdImageEmptyText);
  LocalizedText::Show(_decideButtonText, Texts::AdImageUploadDoText);
}

Task<std::string> LiverAdImageUploadDialog::GetPictureAsync() {
  co_return (co_await NetworkClientLiver::Current().RequestLiverPosterImageGetAsync())
      .ImagePath.Str();
}

Task<std::string> LiverAdImageUploadDialog::SetPictureAsync(std::string png) {
  // This reply is the path itself, while the get request wraps it in ImagePath.
  co_return (co_await NetworkClientLiver::Current().RequestLiverPosterImageSetAsync(std::move(png)))
      .Str();
}

Task<bool> LiverAdImageUploadDialog::ConfirmAsync(std::shared_ptr<Texture> picture) {
  co_return (co_await LiverAdImageConfirmationDialog::OpenAsync({picture})).selectOK;
}

// --- The signboard at the door.

void LiverPosterImageUploadDialog::ShowTexts() {
  // The base version isn't called, so the three shared texts have to be set here as well.
  LocalizedText::Show(_titleText, Texts::PosterSettingText);
  LocalizedText::Show(_imageEmptyText, Texts::PosterImageEmptyText);
  LocalizedText::Show(_decideButtonText, Texts::PosterImageUploadDoText);
  LocalizedText::Show(_helpText, Texts::PosterHelpText);
}

Task<std::string> LiverPosterImageUploadDialog::GetPictureAsync() {
  co_return (co_await NetworkClientLiver::Current().RequestSignboardImageGetAsync())
      .ImagePath.Str();
}

Task<std::string> LiverPosterImageUploadDialog::SetPictureAsync(std::string png) {
  co_return (co_await NetworkClientLiver::Current().RequestSignboardImageSetAsync(std::move(png)))
      .Str();
}

Task<bool> LiverPosterImageUploadDialog::ConfirmAsync(std::shared_ptr<Texture> picture) {
  // Takes the same argument and gives the same result as in the base class; only the dialog type
  // differs.
  co_return (co_await LiverPosterImageConfirmationDialog::OpenAsync({picture})).selectOK;
}

}  // namespace Zorvan
