#include "app/ui/rich/XMLPanel.h"

#include <algorithm>

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/Localized.h"
#include "app/ui/lists/ScrollbarFadeController.h"
#include "app/ui/rich/XMLTextureProvider.h"
#include "engine/core/Wait.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutPass.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

// The markup ties a paragraph's words together, which suits Japanese; English would break in the
// middle of a word. The runs keep their places.
void BreakBetweenWords(XMLItemParam& param) {
  auto* row = std::get_if<XMLTextItemParam>(&param);
  if (row) row->Text = StringExtensions::ReplaceAll(row->Text, "\u00a0", " ");
}

}  // namespace

void XMLPanel::BuildParts() {
  if (_scroll) return;
  _scroll = CreateWidget<LoopList<XMLItem>>("xmlScroll", Owner());
  RectTransform::Of(_scroll->Owner())->Stretch();
  _scroll->Spacing = 0;
  SetXmlPanelHeight(0);
}

void XMLPanel::OnCreate() {
  RectTransform::Of(Owner())->OnSizeChanged().Subscribe(this, [this](Vector2 size) {
    if (size.X != _measuredWidth) Fit();
  });
  // Its limits differ, also where its width does not.
  Screen::Current().OnChanged().Subscribe(this, [this] { Fit(); });
}

void XMLPanel::Fit() {
  FitHeight();
  CheckScrollableAsync().Forget();
}

void XMLPanel::SetXMLString(const std::string& xmlString, int defaultFontSize,
                            std::shared_ptr<XMLTextureProvider> textureProvider) {
  if (!textureProvider) {
    if (_ownTextures) _ownTextures->DestroyTextures();
    textureProvider = _ownTextures = std::make_shared<XMLTextureProvider>();
  }
  std::vector<XMLItemData> rows;
  for (XMLItemParam& param : XMLTransfer::ToRichText(xmlString, defaultFontSize)) {
    if (!IsJapaneseChosen()) BreakBetweenWords(param);
    rows.push_back({std::move(param), textureProvider});
  }
  // Before its first layout the panel does not have its width yet.
  if (const auto* canvas = GetInParents<Canvas>()) LayoutPass::Run(canvas->Rect());
  _scroll->Refill(std::move(rows));
  Fit();
}

void XMLPanel::FitHeight() {
  _measuredWidth = RectTransform::Of(Owner())->Width();
  float total = 0;
  for (const XMLItemData& row : _scroll->Rows()) total += HeightOf(row.Param);
  SetXmlPanelHeight(total);
}

// Pictures count as high as their text wishes; they don't change the panel when they come.
float XMLPanel::HeightOf(const XMLItemParam& param) const {
  if (const auto* image = std::get_if<XMLImageItemParam>(&param)) return image->Height.value_or(1);
  const auto* text = std::get_if<XMLTextItemParam>(&param);
  if (!text) return 0;
  TextStyle style;
  style.Size = static_cast<float>(text->FontSize);
  style.LineSpacing = XMLItem::LineSpacing;
  const float width =
      RectTransform::Of(Owner())->Width() - text->Padding.Left - text->Padding.Right;
  return TextLayout::Measure(text->Text, style, width).Y + text->Padding.Top + text->Padding.Bottom;
}

void XMLPanel::SetXmlPanelHeight(float contentHeight) {
  const float max = Screen::Current().IsLandscape() ? CONTENT_HEIGHT_MAX_LAND : CONTENT_HEIGHT_MAX;
  _xmlContentHeight = std::clamp(contentHeight, CONTENT_HEIGHT_MIN, max);
  RectTransform::Of(Owner())->SetSize(Axis::Vertical, _xmlContentHeight);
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
  do {
    co_await NextFrame(token);
  } while (_scroll && isLoading());
}

// What fits, or nearly so, does not scroll.
Task<> XMLPanel::CheckScrollableAsync() {
  co_await WaitForAllAsync(LifeToken());
  co_await NextFrame(LifeToken());
  const float view = _scroll->Viewport()->Height();
  _scroll->Vertical = view < _scroll->Content()->Height() * 0.98f;
  // A text that is cut between two lines would look finished.
  if (auto* fade = GetInChildren<ScrollbarFadeController>(true)) {
    fade->SetEnabled(false);
    RectTransform::Of(fade->Owner())->SetAnchoredPosition({24, 0});  // beside the text
    fade->Get<CanvasGroup>()->Alpha = _scroll->Vertical ? 1 : 0;
  }
}

void XMLPanel::OnDestroyed() {
  if (_ownTextures) _ownTextures->DestroyTextures();
}

}  // namespace Zorvan
