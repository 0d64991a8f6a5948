#include "app/ui/dialogs/RangeTipsItem.h"

#include "app/masterdata/Localized.h"
#include "app/masterdata/tables/TipTables.h"
#include "app/text/ImageExtensions.h"
#include "app/ui/graphics/AdaptiveUIImage.h"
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
  _textLinkButton->Owner()->SetActive(linked.has_value());
  if (linked) _textLinkButton->SetLabel(linked->Label);

  co_await ImageExtensions::SetSpriteAsync(_image, Localized(page.AssetId, page.AssetIdEn).Str(),
                                           false, LifeToken());
  _image->Owner()->GetOrAdd<AdaptiveUIImage>()->OnImageAdaptive();
}

std::optional<RangeTipsItem::LinkedText> RangeTipsItem::ParseText(const std::string& text) {
  constexpr std::string_view Open = "<link=\"", Middle = "\">", Close = "</link>";
  const std::size_t open = text.find(Open);
  const std::size_t middle = open == text.npos ? open : text.find(Middle, open);
  const std::size_t close = middle == text.npos ? middle : text.find(Close, middle);
  if (close == text.npos) return std::nullopt;
  const std::size_t url = open + Open.size(), label = middle + Middle.size();
  return LinkedText{text.substr(0, open), text.substr(url, middle - url),
                    text.substr(label, close - label)};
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
