/*
 * Shows one row of a rich text by switching on the part for its kind and filling it, and follows
 * the links in it. Items are used for one row after another, so OnUpdateItemData first clears what
 * the last row left. Text is there at once, while a picture holds a place until its texture
 * arrives and then changes the row's height. A tap goes first to the runs of a text; what they
 * don't take comes to OnPointerClick, which follows the link of the row or block.
 */
#include "app/ui/rich/XMLItem.h"

#include <algorithm>

#include "app/ui/rich/XMLTextureProvider.h"
#include "app/ui/rich/XMLTransition.h"
#include "engine/assets/AssetLoader.h"
#include "engine/core/AtEnd.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"

namespace Zorvan {

namespace {

const Color FONT_COLOR = Color::Rgb(0x453b3f);

HorizontalAlignment AlignmentOf(XMLAlign align) {
  switch (align) {
    case XMLAlign::Left: return HorizontalAlignment::Left;
    case XMLAlign::Right: return HorizontalAlignment::Right;
    case XMLAlign::Center: return HorizontalAlignment::Center;
  }
  return HorizontalAlignment::Left;
}

// None where the text names nothing that is a picture and on the device.
std::shared_ptr<Sprite> LoadBackground(const std::string& name) {
  if (name.empty()) return nullptr;
  try {
    return AssetLoader::Current().Load<Sprite>(name);
  } catch (const AssetError&) {
    return nullptr;
  }
}

// Works for all kinds of row, as they share the base that holds the link.
const XMLLink& LinkOf(const XMLItemParam& param) {
  return std::visit([](const auto& row) -> const XMLLink& { return row.Link; }, param);
}

}  // namespace

void XMLItem::FollowRun(const Attribute& run) {
  if (run.Type() == Attribute::LinkType::Website) XMLTransition::OpenURL(run.Link.Url);
  if (run.Type() != Attribute::LinkType::Scene) return;
  XMLTransition::ChangeScene(run.Link.SceneName, _prepare).Forget();
}

void XMLItem::OnUpdateItemData(const XMLItemData& data) {
  _isLoading = false;
  _prepare = nullptr;
  _linkContent->Reset();
  _backImage->SetActive(std::holds_alternative<XMLTextItemParam>(data.Param));
  _imageContent->SetActive(std::holds_alternative<XMLImageItemParam>(data.Param));
  _linkContent->SetActive(std::holds_alternative<XMLLinkItemParam>(data.Param));
  std::visit([this](const auto& param) { Show(param); }, data.Param);
}

void XMLItem::Show(const XMLTextItemParam& param) {
  ShowText(_text, param);
  const XMLTextItemParam::Insets& inset = param.Padding;
  _backImage->Get<LayoutGroup>()->Padding = {inset.Left, inset.Top, inset.Right, inset.Bottom};
  _backImage->SetSprite(LoadBackground(param.SpriteName));
  _backImage->SetColor(param.BgColor);
}

void XMLItem::ShowText(XMLAttributeText* text, const XMLTextItemParam& param) {
  TextStyle style = text->Style();
  style.Size = static_cast<float>(param.FontSize);
  style.LineSpacing = LineSpacing;
  style.Horizontal = AlignmentOf(param.Align);
  text->SetStyle(std::move(style));
  text->SetColor(FONT_COLOR);
  text->SetCustomText(param.Text);
  text->RemoveClickable();
  for (const Attribute& run : param.Attributes) {
    // Runs without a link get no function, so a tap on them counts as a tap on the row.
    if (run.Type() == Attribute::LinkType::None) continue;
    text->SetClickable(run, [this](const Attribute& tapped) { FollowRun(tapped); });
  }
}

// The whole block leads where its first link does.
void XMLItem::Show(const XMLLinkItemParam& param) {
  for (std::size_t i = 0; i < _linkContent->Count(); ++i) {
    const bool isShown = i < param.ParamList.size();
    _linkContent->SetActive(i, isShown);
    if (!isShown) continue;
    XMLAttributeText* line = _linkContent->TextOf(i);
    ShowText(line, param.ParamList[i]);
    // ShowText has just made the linked runs clickable. They would take the tap before the row
    // sees it, and a second link could then lead elsewhere than the block does.
    line->RemoveClickable();
  }
  _linkContent->PlayArrowIconAnimation();
}

void XMLItem::Show(const XMLImageItemParam& param) {
  _image->SetAlpha(0);
  // Until the texture is there, a side that the text leaves open counts as 1, and the image stays
  // invisible.
  PlaceImage(param, {param.Width.value_or(1), param.Height.value_or(1)});
  LoadImageAsync(param, Row()->TextureProvider, RowToken()).Forget();
}

// Takes the parameters by value: they are needed after the wait, when the row they came from may
// be gone.
Task<> XMLItem::LoadImageAsync(XMLImageItemParam param,
                               std::shared_ptr<XMLTextureProvider> textures, CancelToken token) {
  if (!textures) co_return;
  std::shared_ptr<Texture> texture;
  {
    _isLoading = true;
    // Resets the flag also when the request throws or is cancelled; otherwise
    // XMLPanel::WaitForAllAsync would go on waiting for this row.
    const AtEnd loaded([this] { _isLoading = false; });
    texture = co_await textures->RequestAsync(param.ImageUrl, token);
  }
  // Without a texture the row keeps its place and the image stays invisible.
  if (!IsUsable(texture)) co_return;
  const auto width = static_cast<float>(texture->Width());
  const auto height = static_cast<float>(texture->Height());
  float shown = param.Width.value_or(width);
  // The wished height counts only for a picture wider than it is high, and there it overrules the
  // wished width: 800 by 400 with a height of 100 is shown 200 wide.
  if (width > height && param.Height) shown = width * *param.Height / height;
  // Never wider than the row. The height is then taken from the final width, so in a row of 150
  // the same picture becomes 150 by 75.
  shown = std::min(shown, RectTransform::Of(Owner())->Width());
  _image->SetTexture(texture);
  _image->SetColor(Color::White());
  PlaceImage(param, {shown, height * shown / width});
  // Comes after PlaceImage, which has set the new preferred height that the list must now take
  // into account.
  SizeChanged();
}

void XMLItem::PlaceImage(const XMLImageItemParam& param, Vector2 size) {
  const float place = param.Align == XMLAlign::Left ? 0 : param.Align == XMLAlign::Right ? 1 : 0.5f;
  _image->Rect()->Pin({place, 1}, {}, size);
  _imageContent->GetOrAdd<LayoutElement>()->PreferredHeight = size.Y;
}

void XMLItem::OnPointerClick(PointerEvent& event) {
  if (const Attribute* link = LinkOfBlock()) return FollowRun(*link);
  // A block without a linked run does nothing, even if the block itself carries a link;
  // KeyboardStops decides by the same rule.
  if (std::holds_alternative<XMLLinkItemParam>(Row()->Param)) return;
  XMLTransition::FollowRow(LinkOf(Row()->Param), _prepare);
}

// The result points into the row's data, so it must not be kept beyond this row.
const Attribute* XMLItem::LinkOfBlock() const {
  const auto* block = std::get_if<XMLLinkItemParam>(&Row()->Param);
  if (!block) return nullptr;
  for (const XMLTextItemParam& line : block->ParamList) {
    for (const Attribute& run : line.Attributes) {
      if (run.Type() != Attribute::LinkType::None) return &run;
    }
  }
  return nullptr;
}

std::vector<Rect> XMLItem::KeyboardStops() {
  // An item that has not been given a row yet offers no stop.
  if (!Row()) return {};
  const bool isBlock = std::holds_alternative<XMLLinkItemParam>(Row()->Param);
  const bool leads =
      isBlock ? LinkOfBlock() != nullptr : XMLTransition::Leads(LinkOf(Row()->Param));
  if (!leads) return {};
  return {RectTransform::Of(Owner())->WorldRect()};
}

}  // namespace Zorvan
