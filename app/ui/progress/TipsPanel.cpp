#include "app/ui/progress/TipsPanel.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAbdlTipController.h"
#include "app/masterdata/controllers/MasterTipsTextController.h"
#include "app/text/ImageExtensions.h"
#include "engine/ui/LayoutElement.h"

namespace Zorvan {

void TipsPanel::OnUpdateItemData(const TipsData& data) {
  const auto* text = MasterDataManager::Current().TipsText->GetRecordById(data.Tip.TextId);
  _tipsText->SetText(text ? Localized(text->Japanese, text->English).Str() : "");
  const std::string address = MasterAbdlTipExtensions::LocalizedImageAddress(data.Tip).Str();
  _tipsImage->Owner()->SetActive(!address.empty());
  if (!address.empty()) {
    ImageExtensions::SetSpriteAsync(_tipsImage, address, false, RowToken()).Forget();
  }
}

void TipsLoopList::BuildParts() {
  LoopList::BuildParts();
  Horizontal = true;
  Vertical = false;
  // The pages turn by themselves and by swipes over the whole screen.
  Movement = ScrollMovement::Clamped;
  Items.OnItemCreated = [this](TipsPanel& panel) {
    panel.Owner()->GetOrAdd<LayoutElement>()->PreferredWidth = Viewport()->Width();
  };
}

void TipsLoopList::GlideTo(int page) {
  constexpr float Seconds = 0.3f;
  const float way = std::abs(page * Viewport()->Width() + Content()->AnchoredPosition().X);
  ScrollTo(page, std::max(way, 1.f) / Seconds);
}

}  // namespace Zorvan
