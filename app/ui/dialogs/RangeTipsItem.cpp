/*
 * Shows one page of tips. SetData splits a link off the text with ParseText, keeps its address in
 * _linkUrl for the button's click, and then waits for the picture. Each frame, a swipe is passed
 * on to OnTurn if that is set.
 */
#include "app/ui/dialogs/RangeTipsItem.h"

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
  // Added once and reads _linkUrl at the click, so a later SetData needs no new listener.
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
  constexpr std::string_view Begin = "<link=";
  const std::string_view all = text;
  // A search that starts at npos finds nothing, so a missing tag or '>' carries through, and the
  // one check of end covers all three.
  const std::size_t tag = all.find(Begin), tagEnd = all.find('>', tag), end = all.find('<', tagEnd);
  if (end == all.npos || !all.substr(end).starts_with("</link>")) return std::nullopt;
  // In Go <link="u">See</link> tag is 3 and tagEnd 12, so this takes 12 - 3 - 6 = 3 characters
  // from 9 on: the u with its quotes.
  const std::string_view url = all.substr(tag + Begin.size(), tagEnd - tag - Begin.size());
  const auto isQuote = [](char c) { return c == '"' || c == '\''; };
  if (url.size() < 2 || !isQuote(url.front()) || !isQuote(url.back())) return std::nullopt;
  return LinkedText{text.substr(0, tag), std::string(url.substr(1, url.size() - 2)),
                    text.substr(tagEnd + 1, end - tagEnd - 1)};
}

Vector2 RangeTipsItem::NowSelectObjectPos() {
  const float height = LayoutPass::PreferredHeight(_layout);
  // A layout at -100 that is 300 tall gives -100 - 300 + 50 = -350.
  return {0, _layout->AnchoredPosition().Y - height + VERTICAL_SPACING};
}

void RangeTipsItem::OnEachFrame() {
  if (!OnTurn) return;
  // Only the direction counts: 2 calls OnTurn(true) once, -1 calls OnTurn(false).
  if (const int pages = _swipe.PagesToTurn()) OnTurn(pages > 0);
}

}  // namespace Zorvan
