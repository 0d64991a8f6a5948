/*
 * Places and fills one page of tips. SetTextData has Arrange pick a layout by orientation, page
 * size and karaoke, then sets the texts and pictures and shows only the parts that the page has.
 * Two items are reused for all pages, so each call must set every part anew, including those to
 * hide.
 */
#include "app/ui/tips/TutorialTipsItem.h"

#include "app/api/facade/ZorvanService.h"
#include "app/masterdata/Localized.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "app/ui/tips/TipsPage.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

// From the middle of the screen: panel and description by the middle of their upper edge, the
// others by their centre.
struct Layout {
  // LargeTitle may stay zero for a layout without a large page, where SetTextData hides that text.
  Vector2 Panel, PanelSize, Picture, PictureSize, Description, DescriptionSize, LargeTitle;
};
// clang-format off
constexpr Layout Upright        {{0, 525}, {780, 1050}, {0, 120},    {620, 600}, {0, -230},  {600, 230}, {}};
constexpr Layout Sideways       {{0, 350}, {1350, 780}, {-260, -50}, {620, 600}, {355, 220}, {550, 230}, {}};
constexpr Layout LargeUpright   {{0, 570}, {740, 1140}, {0, 220},    {510, 510}, {0, -190},  {510, 230}, {0, -90}};
constexpr Layout LargeSideways  {{0, 350}, {1350, 780}, {-321, -35}, {510, 510}, {300, 100}, {510, 230}, {300, 220}};
constexpr Layout KaraokeSideways{{0, 292}, {1350, 640}, {-348, -26}, {510, 510}, {280, 150}, {630, 350}, {227, 220}};
// clang-format on

Layout LayoutOf(const TipsPage& page, bool isLandscape, bool isKaraoke) {
  // In landscape, karaoke goes before the large look; upright it makes no difference.
  if (isLandscape) return isKaraoke ? KaraokeSideways : page.IsLarge ? LargeSideways : Sideways;
  Layout layout = page.IsLarge ? LargeUpright : Upright;
  // Without a title the description moves up from -190 to -120, into the free room.
  if (page.IsLarge && page.Title.empty()) layout.Description = {0, -120};
  return layout;
}

void Put(Component* part, Vector2 position, std::optional<Vector2> size = {}) {
  auto* rect = RectTransform::Of(part->Owner());
  if (size) rect->SetSize(*size);
  rect->SetAnchoredPosition(position);
}

void Hang(Component* part, Vector2 top, Vector2 size) {
  // Turns an upper edge into a centre: the upright panel has its top at 525 and a height of 1050,
  // so its centre is at 0.
  Put(part, {top.X, top.Y - size.Y / 2}, size);
}

}  // namespace

void TutorialTipsItem::OnCreate() {
  _subPageButton->AddClickSeEvent(Se::Ok);
  _subPageButton->OnClick.AddListener([this] {
    // Tested at the click, since the owner sets the handler only after the item has been created.
    if (OnOpenSubPage) OnOpenSubPage();
  });
  LocalizedText::Show(_faqButton->Label(), Texts::FaqButtonText);
  _faqButton->OnClick.AddListener([] { ZorvanService::ShowFaqAsync().Forget(); });
}

void TutorialTipsItem::Arrange(const TipsPage& page, bool isKaraoke) {
  const bool isLandscape = Screen::Current().IsLandscape();
  const Layout layout = LayoutOf(page, isLandscape, isKaraoke);
  Hang(_panelImage, layout.Panel, layout.PanelSize);
  Put(_tipsImage, layout.Picture, layout.PictureSize);
  Hang(_descriptionText, layout.Description, layout.DescriptionSize);
  _descriptionText->SetAlignment(
      HorizontalAlignment::Left,
      isLandscape && isKaraoke ? VerticalAlignment::Middle : VerticalAlignment::Top);
  Put(_largeTitleText, layout.LargeTitle);
  // Sits 70 above the panel's lower edge, under the description: upright that is 525 - 1050 + 70 =
  // -455.
  Put(_subPageButton, {layout.Description.X, layout.Panel.Y - layout.PanelSize.Y + 70});
  Put(_faqButton, isLandscape ? Vector2{Localized(217.f, 462.f), 64}
                              : Vector2{Localized(-160.f, 82.f), -386});
  Put(_iconImage, isLandscape ? Vector2{-575, 300} : Vector2{-310, 505});
  Put(_speechBalloon, isLandscape ? Vector2{-41, 330} : Vector2{60, 505},
      Vector2{isLandscape ? 900.f : 580.f, 112});
  // TutorialTips reads this right after SetTextData and adds its own offset for landscape, so -575
  // becomes -405 there, or -295 for karaoke.
  _dotRowY = page.IsLarge ? -600 : -575;
}

void TutorialTipsItem::SetTextData(const TipsPage& page, bool isKaraoke) {
  Arrange(page, isKaraoke);
  const bool hasTitle = !page.Title.empty();
  // A title shows either in the balloon or as the large text, never in both, though both receive
  // it.
  _speechBalloon->SetActive(hasTitle && !page.IsLarge);
  _largeTitleText->SetActive(hasTitle && page.IsLarge);
  _titleText->SetText(page.Title);
  _largeTitleText->SetText(page.Title);
  // A large page hides its icon even if it has one.
  _iconImage->SetActive(page.Icon && !page.IsLarge);
  _iconImage->SetSprite(page.Icon);
  _tipsImage->SetActive(page.Picture != nullptr);
  _tipsImage->SetSprite(page.Picture);
  _descriptionText->SetText(page.Text);
  _subPageButton->SetActive(page.SubPage != nullptr);
  if (page.SubPage) _subPageButton->SetLabel(page.SubPage->Title);
  _faqButton->SetActive(page.HasFaqButton);
}

}  // namespace Zorvan
