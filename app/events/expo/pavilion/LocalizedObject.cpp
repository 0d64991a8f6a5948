#include "app/events/expo/pavilion/LocalizedObject.h"

#include "app/text/UserLanguage.h"
#include "app/user/UserSettings.h"

namespace Zorvan {

void LocalizedObject::OnFirstFrame() {
  UserLanguage().Subscribe(this, [this] { UpdateLocalizedObjects(); });
}

void LocalizedObject::UpdateLocalizedObjects() {
  const UserSettings& settings = UserSettings::Current();
  if (!settings.IsJa() && !settings.IsEn()) return;
  _japanese->SetActive(settings.IsJa());
  _english->SetActive(settings.IsEn());
}

}  // namespace Zorvan
