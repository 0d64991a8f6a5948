#include "app/ui/dialogs/RangeTipsItem.h"

#include <regex>

#include "app/masterdata/Localized.h"
#include "app/masterdata/tables/TipTables.h"
#include "app/ui/graphics/AdaptiveUIImage.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "engine/ui/LayoutPass.h"

namespace Zorvan {

namespace {
constexpr float VERTICAL_SPACING = 50;
}

void RangeTipsItem::OnCreate() {
  _textLinkButton->AddClickSeEvent(Se::Ok);
  _textLinkButton->OnClick.AddListener([this] {
    if (!_linkUrl.empty()) Platform::Current().Device().Browser->Open(_linkUrl);
  });
}

Task<> RangeTipsItem::SetData(MasterRangeTipsPage page) {
  _title->SetText(Localized(page.TitleText, page.TitleTextEn).Str());
  const std::string text = Localized(page.Text, page.TextEn).Str();
  const std::optional<LinkedText> linked = ParseText(text);
  _description->SetText(linked ? linked->Description : text);
  _linkUrl = linked ? linked->Url : "";
  _textLinkButton->SetActive(linked.has_value());
  if (linked) _textLinkButton->SetLabel(linked->Label);

  const String picture = Localized(page.AssetId, page.AssetIdEn);
  co_await PictureSlot::Of(_image).ShowAsync(PictureSource::Asset(picture.Str()));
  _image->Owner()->GetOrAdd<AdaptiveUIImage>()->OnImageAdaptive();
}

std::optional<RangeTipsItem::LinkedText> RangeTipsItem::ParseText(const std::string& text) {
  static const std::regex link(R"(<link=["']([^>]*)["']>([^<]*)</link>)");
  std::smatch found;
  if (!std::regex_search(text, found, link)) return std::nullopt;
  return LinkedText{found.prefix(), found[1], found[2]};
}

Vector2 RangeTipsItem::NowSelectObjectPos() {
  const float height = LayoutPass::PreferredHeight(_layout);
  return {0, _layout->AnchoredPosition().Y - height + VERTICAL_SPACING};
}

void RangeTipsItem::OnEachFrame() {
  if (!OnTurn) return;
  if (const int pages = _swipe.PagesToTurn()) OnTurn(pages > 0);
}

}  // namespace Zorvan
