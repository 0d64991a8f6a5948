#pragma once

#include <memory>

#include "app/ui/lists/ScrollItemBase.h"
#include "app/ui/rich/XMLAttributeText.h"
#include "app/ui/rich/XMLItemParam.h"
#include "app/ui/rich/XMLLinkContent.h"
#include "app/ui/rich/XMLTransition.h"
#include "engine/ui/IKeyboardStops.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

class XMLTextureProvider;

struct XMLItemData {
  XMLItemParam Param;
  std::shared_ptr<XMLTextureProvider> TextureProvider;

  bool operator==(const XMLItemData&) const = default;
};

// A row of a rich text: a text, a picture or a block that leads somewhere.
class XMLItem : public ScrollItemBase<XMLItemData>,
                public IPointerClickHandler,
                public IKeyboardStops {
 public:
  static constexpr float LineSpacing = -5;

  // Its picture is on the way.
  bool IsLoading() const { return _isLoading; }
  // A step before a tap changes the scene; the next row that it shows has none.
  void SetPrepareSceneChange(XMLTransition::Prepare prepare) { _prepare = std::move(prepare); }
  void OnPointerClick(PointerEvent& event) override;
  // The whole row, where it leads somewhere.
  std::vector<Rect> KeyboardStops() override;

 protected:
  void OnUpdateItemData(const XMLItemData& data) override;

 private:
  void Show(const XMLTextItemParam& param);
  void Show(const XMLImageItemParam& param);
  void Show(const XMLLinkItemParam& param);
  void ShowText(XMLAttributeText* text, const XMLTextItemParam& param);
  Task<> LoadImageAsync(XMLImageItemParam param, std::shared_ptr<XMLTextureProvider> textures,
                        CancelToken token);
  void PlaceImage(const XMLImageItemParam& param, Vector2 size);

  void FollowRun(const Attribute& run);
  // Of a block that leads where its first link does.
  const Attribute* LinkOfBlock() const;

  bool _isLoading = false;
  XMLTransition::Prepare _prepare;

  ELEMENT(Image, _backImage);
  ELEMENT(XMLAttributeText, _text);
  ELEMENT(SceneObject, _imageContent);
  ELEMENT(RawImage, _image);
  ELEMENT(XMLLinkContent, _linkContent);
};

}  // namespace Zorvan
