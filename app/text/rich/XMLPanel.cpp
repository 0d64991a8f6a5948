/*
 * Shows marked-up text as rows of a scrolling list and makes the panel as high as its content,
 * within limits. The height is reckoned from the row data before any row is shown. Scrolling is
 * decided some frames later, once the visible rows have loaded. BuildParts must run before a text
 * is set.
 */
#include "app/text/rich/XMLPanel.h"

#include <algorithm>

#include "app/text/rich/XMLTextureProvider.h"
#include "engine/core/Wait.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/LayoutElement.h"
#include "engine/window/Screen.h"

namespace Zorvan {

// Calling it again does nothing. The height of 0 is raised to the minimum.
void XMLPanel::BuildParts() {
  if (_scroll) return;
  _scroll = CreateWidget<LoopList<XMLItem>>("xmlScroll", Owner());
  RectTransform::Of(_scroll->Owner())->Stretch();
  SetXmlPanelHeight(0);
}

void XMLPanel::SetXMLString(const std::string& xmlString, int defaultFontSize,
                            std::shared_ptr<XMLTextureProvider> textureProvider) {
  // Without a provider from the caller the panel makes its own and first destroys the textures of
  // its previous one. Textures of a caller's provider are never destroyed here.
  if (!textureProvider) {
    if (_ownTextures) _ownTextures->DestroyTextures();
    textureProvider = _ownTextures = std::make_shared<XMLTextureProvider>();
  }
  std::vector<XMLItemData> rows;
  float total = 0;
  for (XMLItemParam& param : XMLTransfer::ToRichText(xmlString, defaultFontSize)) {
    total += HeightOf(param);
    rows.push_back({std::move(param), textureProvider});
  }
  SetXmlPanelHeight(total);
  _scroll->Refill(std::move(rows));
  CheckScrollableAsync().Forget();
}

// Pictures count as high as their text wishes; they don't change the panel when they come.
float XMLPanel::HeightOf(const XMLItemParam& param) const {
  // A picture without a stated height counts as 1.
  if (const auto* image = std::get_if<XMLImageItemParam>(&param)) return image->Height.value_or(1);
  const auto* text = std::get_if<XMLTextItemParam>(&param);
  if (!text) return 0;
  TextStyle style;
  style.Size = static_cast<float>(text->FontSize);
  style.LineSpacing = XMLItem::LineSpacing;
  // Lines wrap at this width, so the panel must have its width before a text is set.
  const float width = RectTransform::Of(Owner())->Width() - text->Padding.Left - text->Padding.Right;
  return TextLayout::Measure(text->Text, style, width).Y + text->Padding.Top + text->Padding.Bottom;
}

void XMLPanel::SetXmlPanelHeight(float contentHeight) {
  const float max = Screen::Current().IsLandscape() ? CONTENT_HEIGHT_MAX_LAND : CONTENT_HEIGHT_MAX;
  _xmlContentHeight = std::clamp(contentHeight, CONTENT_HEIGHT_MIN, max);
  RectTransform::Of(Owner())->SetSize(Axis::Vertical, _xmlContentHeight);
  // The layout element carries the same height, so that a surrounding layout doesn't shrink the
  // panel back.
  auto* size = Owner()->GetOrAdd<LayoutElement>();
  size->PreferredHeight = size->MinHeight = _xmlContentHeight;
}

Task<> XMLPanel::WaitForAllAsync(CancelToken token) {
  const auto isLoading = [this] {
    for (int i = 0; i < static_cast<int>(_scroll->Rows().size()); ++i) {
      const XMLItem* item = _scroll->ItemOf(i);
      if (item && item->IsLoading()) return true;
    }
    return false;
  };
  // Waits a frame before the first look, as the refilled list may not have its items yet. Rows
  // without an item don't hold up the wait.
  do {
    co_await NextFrame(token);
  } while (_scroll && isLoading());
}

// What fits, or nearly so, does not scroll.
Task<> XMLPanel::CheckScrollableAsync() {
  co_await WaitForAllAsync(LifeToken());
  co_await NextFrame(LifeToken());
  const float view = _scroll->Viewport()->Height();
  // With content 600 high the limit is 588: a view of 590 stays still, one of 580 scrolls.
  _scroll->Vertical = view < _scroll->Content()->Height() * 0.98f;
}

void XMLPanel::OnDestroyed() {
  if (_ownTextures) _ownTextures->DestroyTextures();
}

}  // namespace Zorvan
