#pragma once

#include <memory>
#include <string>

#include "app/ui/lists/LoopList.h"
#include "app/ui/rich/XMLItem.h"
#include "app/ui/rich/XMLTransfer.h"
#include "engine/ui/Widget.h"

namespace Zorvan {

// Shows a text in the markup of news and events. It is as high as the text wants, within limits,
// and scrolls what is longer.
//   ELEMENT(XMLPanel, _bodyPanel);
//   _bodyPanel->SetXMLString(news.Body);
class XMLPanel : public Widget {
 public:
  static constexpr float CONTENT_HEIGHT_MAX = 1250;
  static constexpr float CONTENT_HEIGHT_MAX_LAND = 600;
  static constexpr float CONTENT_HEIGHT_MIN = 400;

  // Pictures are kept by the provider; without one the panel has its own.
  void SetXMLString(const std::string& xmlString,
                    int defaultFontSize = XMLTransfer::DEFAULT_FONT_SIZE,
                    std::shared_ptr<XMLTextureProvider> textureProvider = nullptr);
  // Until the rows in view have all that they show.
  Task<> WaitForAllAsync(CancelToken token = {});

  float XmlContentHeight() const { return _xmlContentHeight; }
  void SetXmlPanelHeight(float contentHeight);

  void BuildParts() override;

 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  void Fit();
  void FitHeight();
  float HeightOf(const XMLItemParam& param) const;
  Task<> CheckScrollableAsync();

  Ref<LoopList<XMLItem>> _scroll;
  std::shared_ptr<XMLTextureProvider> _ownTextures;
  float _measuredWidth = 0;
  float _xmlContentHeight = CONTENT_HEIGHT_MIN;
};

}  // namespace Zorvan
