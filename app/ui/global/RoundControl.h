#pragma once

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/GlobalControlBase.h"
#include "app/ui/widgets/NoticeBadge.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The usual shared control: a round button with an icon and a word below it. Of all of them only
// one acts at a time.
//   class CameraButton : public RoundControl {
//     void OnCreate() override { RoundControl::OnCreate(); SetLook("camera", Texts::CameraText); }
//     Task<> OnClickInternal() override;
//   };
class RoundControl : public GlobalControlBase {
 public:
  static constexpr const char* DefaultTemplateKey = "GlobalUI/RoundControl";

  void SetInteractable(bool isInteractable) override;

 protected:
  void OnCreate() override;

  void SetLook(std::string icon, LocalizedText::CatalogueText caption);
  // Filled with the accent colour, for something that is switched on.
  void SetHighlighted(bool isHighlighted);

  ELEMENT(Button, _button);
  ELEMENT(NoticeBadge, _noticeBadge);

 private:
  LocalizedText::CatalogueText _caption = nullptr;
  Color _restingColor;

  ELEMENT(Image, _icon);
  ELEMENT(Text, _captionText);
};

}  // namespace Zorvan
