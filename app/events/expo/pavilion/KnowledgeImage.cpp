/*
 * Draws one card either as found or as a riddle. The state is kept, so that SetLanguage can draw
 * it anew after a change of language.
 */
#include "app/events/expo/pavilion/KnowledgeImage.h"

#include "app/events/expo/pavilion/KnowledgeCard.h"
#include "app/masterdata/Localized.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void KnowledgeImage::SetImageState(bool isComplete) {
  _isComplete = isComplete;
  SetLanguage();
}

void KnowledgeImage::SetLanguage() {
  // SetCard has to come first, since _card is used without a check.
  const KnowledgeCard::Words& words = *Localized(&_card->Japanese, &_card->English);
  _titleText->SetText(_isComplete ? words.Title : "？？？");
  _bodyText->SetText(_isComplete ? words.Text : words.Hint);
  _unknownMark->SetActive(!_isComplete);
  PictureSlot::Show(_image, _isComplete ? PictureSource::Asset(_card->Picture) : PictureSource());
}

}  // namespace Zorvan
