/*
 * Each update switches one object on and the other off; whatever language isn't Japanese gets the
 * English one.
 */
#include "app/events/expo/pavilion/LocalizedObject.h"

#include "app/masterdata/Localized.h"
#include "app/text/UserLanguage.h"

namespace Zorvan {

void LocalizedObject::OnFirstFrame() {
  UserLanguage().Subscribe(this, [this] { UpdateLocalizedObjects(); });
}

void LocalizedObject::UpdateLocalizedObjects() {
  _japanese->SetActive(IsJapaneseChosen());
  _english->SetActive(!IsJapaneseChosen());
}

}  // namespace Zorvan
