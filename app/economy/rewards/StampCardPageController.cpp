/*
 * Shows one page of a stamp card as received or unreceived, and can turn the second into the
 * first. The two pictures have a slot each and their alpha tells which is seen, so both are loaded
 * up front and the animation needs no further fetch. SetData has to come before
 * BeginReceiveAnimationAsync, which reads the stored details.
 */
#include "app/economy/rewards/StampCardPageController.h"

#include "app/masterdata/controllers/MasterStampCardPageController.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

constexpr double FadeSeconds = 1;

Task<> FadeAlpha(Graphic* graphic, float alpha, CancelToken token) {
  return Animate(graphic, graphic->GetColor().A, alpha, FadeSeconds,
                 [graphic](float now) { graphic->SetAlpha(now); })
      .Wait(token);
}

}  // namespace

void StampCardPageController::SetData(const StampCardPageDetails& stampCardPageDetails,
                                      bool forceUnreceived) {
  // Copied, so the caller's list may go; the animation later takes the received text from it.
  _stampCardPageDetails = stampCardPageDetails;
  const MasterStampCardPage& page = *stampCardPageDetails.MasterStampCardPage;
  const bool isReceived = stampCardPageDetails.StampCardPage.IsReceived && !forceUnreceived;
  _receivedMark->SetActive(isReceived);
  _descriptionText->SetColor(isReceived ? *_receivedTextColor : *_unreceivedTextColor);
  _descriptionText->SetText(MasterStampCardPageExtensions::LocalizedDescription(page, isReceived));
  _pageNumberText->SetText(std::to_string(page.PageNumber));
  _titleController->SetTitle(MasterStampCardPageExtensions::LocalizedTitle(page), isReceived);
  _receivedImage->SetAlpha(isReceived ? 1 : 0);
  _unreceivedImage->SetAlpha(isReceived ? 0 : 1);
  LoadImageAsync(page).Forget();
}

void StampCardPageController::SetEmpty() {
  PictureSlot::Clear(_unreceivedImage);
  PictureSlot::Clear(_receivedImage);
  _descriptionText->SetText("");
  _pageNumberText->SetText("");
  _receivedMark->SetActive(false);
}

Task<> StampCardPageController::LoadImageAsync(const MasterStampCardPage& page) {
  // A place can be given a new page while it still loads. If load 2 starts before load 1 ends,
  // load 1 finds _loadCount at 2 and leaves the flag for load 2 to clear.
  const int load = ++_loadCount;
  _isLoading.Set(true);
  // Runs on failure too, so a missing picture can't leave the page loading for good.
  const AtEnd loaded([self = Ref(this), load] {
    if (self && self->_loadCount == load) self->_isLoading.Set(false);
  });
  Task<> unreceived = PictureSlot::Of(_unreceivedImage)
                          .ShowAsync(PictureSource::Asset(page.UnreceivedAssetId.Str()));
  Task<> received =
      PictureSlot::Of(_receivedImage).ShowAsync(PictureSource::Asset(page.ReceivedAssetId.Str()));
  co_await WhenAll({unreceived, received});
}

Task<> StampCardPageController::BeginReceiveAnimationAsync(CancelToken token) {
  co_await WhenAll({FadeAlpha(_unreceivedImage, 0, token), FadeAlpha(_descriptionText, 0, token)});
  // Colour and text are swapped while the alpha is 0, so the change isn't seen.
  _descriptionText->SetColor(_receivedTextColor->WithAlpha(0));
  _descriptionText->SetText(MasterStampCardPageExtensions::LocalizedDescription(
      *_stampCardPageDetails.MasterStampCardPage, true));
  // Not awaited: it runs beside the second fade and has the same length.
  _titleController->PlayReceivedColorFade(FadeSeconds);
  co_await WhenAll({FadeAlpha(_receivedImage, 1, token), FadeAlpha(_descriptionText, 1, token)});
  _receivedMark->SetActive(true);
}

}  // namespace Zorvan
