/*
 * Fills a tip's page with its text and picture and lays the pages side by side, each as wide as
 * the viewport, so that GlideTo can find page n at n widths along the content.
 */
#include "app/ui/progress/TipsPanel.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAbdlTipController.h"
#include "app/masterdata/controllers/MasterTipsTextController.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/ui/LayoutElement.h"

namespace Zorvan {

void TipsPanel::OnUpdateItemData(const TipsData& data) {
  const auto* text = MasterDataManager::Current().TipsText->GetRecordById(data.Tip.TextId);
  _tipsText->SetText(text ? Localized(text->Japanese, text->English).Str() : "");
  const String address = MasterAbdlTipExtensions::LocalizedImageAddress(data.Tip);
  _tipsImage->SetPreserveAspect(true);
  PictureSlot::Show(_tipsImage, PictureSource::Asset(address.Str()));
}

void TipsLoopList::BuildParts() {
  Horizontal = true;
  Vertical = false;
  // The pages turn by themselves and by swipes over the whole screen.
  Movement = ScrollMovement::Clamped;
  LoopList::BuildParts();
}

void TipsLoopList::ShowRow(SceneObject& cell, int row) {
  cell.GetOrAdd<LayoutElement>()->PreferredWidth = Viewport()->Width();
  LoopList::ShowRow(cell, row);
}

void TipsLoopList::GlideTo(int page) {
  constexpr float Seconds = 0.3f;
  // With pages 300 wide and the content at -300, page 2 is 300 away and gets a speed of 1000 a
  // second; the floor of 1 keeps the speed above zero at a page already reached.
  const float way = std::abs(page * Viewport()->Width() + Content()->AnchoredPosition().X);
  ScrollTo(page, std::max(way, 1.f) / Seconds);
}

}  // namespace Zorvan
