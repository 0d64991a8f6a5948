/*
 * Draws a report on a temporary page of its own and captures that page as a texture.
 */
#include "app/events/expo/report/StampCardReportExporter.h"

#include "app/events/expo/report/StampCardReportPage.h"
#include "engine/assets/Template.h"
#include "engine/core/AtEnd.h"
#include "engine/ui/ScreenPicture.h"

namespace Zorvan {

Task<std::shared_ptr<Texture>> StampCardReportExporter::ExportAsync(Settings settings) {
  // On no canvas, so that it shows only in its own picture.
  const Ref<StampCardReportPage> page =
      Template::Instantiate<StampCardReportPage>(StampCardReportPage::TemplateKey, nullptr);
  // The page is removed on every way out, including the cancellation below.
  const AtEnd removed([page] {
    if (page) Destroy(page->Owner());
  });
  page->SetMessage(settings.Message);
  for (std::size_t i = 0; i < page->UserImages().size(); ++i) {
    // With 2 pictures and 3 places, places 0 and 1 are filled and place 2 is hidden.
    const bool hasPicture = i < settings.UserImageSprites.size();
    page->UserImages()[i]->SetActive(hasPicture);
    if (hasPicture) page->UserImages()[i]->SetImage(settings.UserImageSprites[i]);
  }
  // The capture has to wait for the paper, or it would show a page without it.
  if (!co_await page->PrintAsync(settings.ShareCard)) throw Canceled();
  co_return ScreenPicture::Capture(RectTransform::Of(page->Owner()), StampCardReportPage::Width,
                                   StampCardReportPage::Height);
}

}  // namespace Zorvan
