#pragma once

#include "app/ui/rich/XMLAttributeText.h"
#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/core/Tween.h"

namespace Zorvan {

// The lines of a block that leads somewhere, each with an arrow that beckons.
class XMLLinkContent : public Component {
 public:
  static constexpr float TEXT_MARGIN = 8;

  std::size_t Count() const { return _textItemRoot.size(); }
  XMLAttributeText* TextOf(std::size_t index) const { return _linkText[index]; }

  // Rows take turns: the next block has its own sizes, and is still until it is played.
  void Reset();
  using Component::SetActive;
  // The line and its arrow.
  void SetActive(std::size_t index, bool enable);
  void SetLayoutElement(std::size_t index, float width, float height);
  // In place of the height that the lines need.
  void SetRectTransformHeight(float height);

  void PlayArrowIconAnimation();
  void KillTween();

 private:
  void PlaceArrows(float x);

  Tween _sequence;

  ELEMENT_LIST(SceneObject, _textItemRoot, 2);
  ELEMENT_LIST(XMLAttributeText, _linkText, 2);
  ELEMENT_LIST(SceneObject, _arrowIcon, 2);
};

}  // namespace Zorvan
