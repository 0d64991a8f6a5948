/*
 * Lets the user fill in a report and turns it into a stored picture. InitAsync reads the kept work
 * into _editData and copies it to the inputs and the preview page; after that a changed picture or
 * message updates the page, then _editData, then the file. Saving checks the report, has it drawn
 * on a separate page, writes the PNG and leaves the view. EndViewAsync hands the outcome to
 * whoever opened it.
 */
#include "app/events/expo/report/StampCardReportEditView.h"

#include "app/api/facade/NetworkClientContent.h"
#include "app/events/EventsTexts.h"
#include "app/events/expo/report/StampCardReportExporter.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/tables/CampaignTables.h"
#include "app/media/album/PhotoStorage.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"
#include "app/ui/tabs/TabPages.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/store/Base64.h"

namespace Zorvan {

namespace {

// What the page has room for.
constexpr int LongestMessage = 80;

// Text that isn't Base64 is decoded as no bytes, and bytes that give no texture yield a null
// picture, which SetImage ignores.
StampCardUserImageController::Picture ReadPicture(const String& base64) {
  const auto texture = Texture::Decode(DecodeBase64(base64).value_or(""));
  return texture ? std::make_shared<Sprite>(texture) : nullptr;
}

void Refuse(const std::string& reason) {
  OkCancelDialog::OpenAsync(
      {.Title = Texts::ErrorText(), .Message = reason, .OKButtonText = Texts::CloseText()})
      .Forget();
}

}  // namespace

void StampCardReportEditView::OnCreate() {
  UIViewBase::OnCreate();
  LocalizedText::Show(_titleText, Texts::StampCardReportTitleText);
  LocalizedText::Show(_imageInputModeToggle->GetInChildren<Text>(true),
                      Texts::StampCardReportImagesText);
  LocalizedText::Show(_messageInputModeToggle->GetInChildren<Text>(true),
                      Texts::StampCardReportMessageText);
  LocalizedText::Show(_imageHintText, Texts::StampCardReportImageHintText);
  LocalizedText::Show(_saveButton->Label(), Texts::StampCardReportSaveText);
  TabPages::Create(_inputRoot,
                   {{_imageInputModeToggle, nullptr, &*_imageInputPanel},
                    {_messageInputModeToggle, nullptr, &*_messageInputPanel}},
                   0)
      ->Select(0);
  _messageInput->CharacterLimit = LongestMessage;
  _messageInput->SetLines(LineType::MultiSubmit);
  _messageInput->OnBeginEdit.AddListener([this](BeginEditReason) { OfferSampleAsync().Forget(); });
  _messageInput->OnEndEdit.AddListener(
      [this](const std::string& message, EndEditReason) { KeepMessage(message); });
  _saveButton->AddClickWithAnimation([this] { DoSaveAsync().Forget(); }, Se::Select);
  _page = Template::Instantiate<StampCardReportPage>(StampCardReportPage::TemplateKey, &*_pageRoot);
  auto* room = RectTransform::Of(&*_pageRoot);
  const auto fill = [this](Vector2 size) {
    // The page keeps its fixed layout and is scaled by width alone: a room 600 wide gives 600 /
    // 1200 = 0.5, so the page is drawn 314 high.
    _page->Owner()->SetLocalScale(Vector3::One() * (size.X / StampCardReportPage::Width));
  };
  fill(room->Size());
  room->OnSizeChanged().Subscribe(this, fill);
}

Task<> StampCardReportEditView::InitAsync(const Params& params, CancelToken token) {
  if (!params.MasterShareCard) throw Canceled();
  _masterShareCard = params.MasterShareCard;
  _completionSource = params.CompletionSource;
  // Must come before PrepareEditDataAsync, which reads this text back as the message of a new
  // report.
  _defaultMessage->SetText(
      Localized(_masterShareCard->DefaultText, _masterShareCard->DefaultTextEn));
  co_await PrepareEditDataAsync();
  ShowPictures();
  _page->SetMessage(_editData.Message);
  _messageInput->SetText(_editData.Message);
  // The result is left aside: without its paper the report can still be edited, though the export
  // will be cancelled.
  co_await _page->PrintAsync(*_masterShareCard);
}

Task<> StampCardReportEditView::PrepareEditDataAsync() {
  const auto kept = co_await ShareCardFiles::ReadWorkAsync(*_masterShareCard);
  // The view may have gone while the worker read the file, so this comes before its members are
  // touched.
  LifeToken().ThrowIfCanceled();
  _editData = kept.value_or(ShareCardEditData{.Message = _defaultMessage->GetText()});
  // Makes the list match the selectors, so that a place is a valid index. With 3 selectors, a file
  // with 1 picture gains 2 empty texts, and one with 5 loses the last 2.
  _editData.UserImages.Edit().resize(_userImageSelectors.size());
}

void StampCardReportEditView::ShowPictures() {
  for (std::size_t place = 0; place < _userImageSelectors.size(); ++place) {
    StampCardUserImageController& selector = *_userImageSelectors[place];
    const auto kept = ReadPicture(_editData.UserImages[place]);
    selector.SetImage(kept);
    _page->UserImages()[place]->SetImage(kept);
    // Subscribed after the kept picture is set, so that restoring it isn't taken for a new choice
    // and written back.
    selector.UserImageSpriteObservable().SubscribeChanges(this,
                                                          [this, place] { KeepPicture(place); });
  }
}

void StampCardReportEditView::KeepPicture(std::size_t place) {
  // Not null here, because SetImage turns a null away before it sets the value.
  const auto& picture = _userImageSelectors[place]->UserImageSprite();
  _page->UserImages()[place]->SetImage(picture);
  _editData.UserImages.Edit()[place] = EncodeBase64(picture->Texture()->EncodePng());
  SaveEditData();
}

// What the user types takes the place of the words that were there for a start.
Task<> StampCardReportEditView::OfferSampleAsync() {
  // Words that differ from the default are the user's own; selecting them would let the next key
  // wipe them out.
  if (_messageInput->GetText() != _defaultMessage->GetText()) co_return;
  // The tap puts the caret where it went down.
  co_await EndOfUpdate(LifeToken());
  _messageInput->SetSelection(0, LongestMessage);
}

void StampCardReportEditView::KeepMessage(const std::string& message) {
  _page->SetMessage(message);
  _editData.Message = message;
  SaveEditData();
}

void StampCardReportEditView::SaveEditData() {
  ShareCardFiles::WriteWork(*_masterShareCard, _editData);
}

Task<> StampCardReportEditView::DoSaveAsync() {
  if (_isSaving) co_return;
  _isSaving = true;
  // The task may outlive the view, so the flag is reset through a Ref that is tested first. This
  // also runs when the export is refused, and the user can then try again.
  const AtEnd over([view = Ref(this)] {
    if (view) view->_isSaving = false;
  });
  const std::shared_ptr<Texture> picture = co_await DoExportAsync();
  // Encoding happens off the caller's thread; the captured pointer keeps the texture alive
  // meanwhile.
  std::string png = co_await OnWorker([picture] { return picture->EncodePng(); });
  const bool isKept = co_await OrFalse(
      ShareCardFiles::WritePictureAsync(*_masterShareCard, std::move(png)), LifeToken());
  LifeToken().ThrowIfCanceled();
  if (!isKept) co_return PhotoStorage::ShowWarningAsync().Forget();
  // Set before going back, since EndViewAsync reports this flag.
  _isSaved = true;
  BackButtonActionAsync().Forget();
}

Task<std::shared_ptr<Texture>> StampCardReportEditView::DoExportAsync() {
  const CancelToken token = LifeToken();
  std::vector<StampCardUserImageController::Picture> pictures;
  for (const auto& place : _page->UserImages()) {
    if (place->UserImageSprite()) pictures.push_back(place->UserImageSprite());
  }
  // Every place needs a picture: 2 out of 3 are refused. This is checked first because it needs no
  // request to the server.
  if (pictures.size() < _page->UserImages().size()) {
    Refuse(Texts::NotEnoughImageChoice());
    throw Canceled();
  }
  if (co_await NetworkClientContent::Current().RequestCheckNgWord(_page->Message(), token)) {
    Refuse(Texts::InvalidInputText());
    throw Canceled();
  }
  co_return co_await StampCardReportExporter::ExportAsync(
      {.ShareCard = *_masterShareCard, .Message = _page->Message(), .UserImageSprites = pictures});
}

Task<> StampCardReportEditView::EndViewAsync(CancelToken) {
  // Leaving without a successful save reports false.
  _completionSource.TrySetResult(_isSaved);
  co_return;
}

}  // namespace Zorvan
