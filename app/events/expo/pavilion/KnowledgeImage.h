#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct KnowledgeCard;

// One card of the knowledge board. Before it is found it only says where to look.
class KnowledgeImage : public Component {
 public:
  void SetCard(const KnowledgeCard& card) { _card = &card; }
  void SetImageState(bool isComplete);
  // Draws it anew, in the language of this moment.
  void SetLanguage();

 private:
  const KnowledgeCard* _card = nullptr;
  bool _isComplete = false;

  ELEMENT(Image, _image);
  ELEMENT(SceneObject, _unknownMark);
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _bodyText);
};

}  // namespace Zorvan
