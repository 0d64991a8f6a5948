#pragma once

#include <functional>
#include <optional>
#include <string>

#include "app/ui/ScreenSwipe.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterRangeTipsPage;

// One page of the tips that a place in the city has: a picture, a text, perhaps a link.
class RangeTipsItem : public Component {
 public:
  // Turns to the next page, or back; unset until the dialog has all of its pages.
  std::function<void(bool isRight)> OnTurn;

  // Ends when the picture is there.
  Task<> SetData(MasterRangeTipsPage page);
  // Where what goes below the text begins, from the page's middle.
  Vector2 NowSelectObjectPos();

  // The text of a page is a description with at most one link at its end:
  //   Come in! <link="https://…">See the programme</link>
  struct LinkedText {
    std::string Description;
    std::string Url;
    std::string Label;
  };
  // None for a text without a whole link.
  static std::optional<LinkedText> ParseText(const std::string& text);

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  ELEMENT(RectTransform, _layout);
  ELEMENT(Text, _title);
  ELEMENT(Image, _image);
  ELEMENT(Text, _description);
  ELEMENT(Button, _textLinkButton);

  std::string _linkUrl;
  ScreenSwipe _swipe;
};

}  // namespace Zorvan
