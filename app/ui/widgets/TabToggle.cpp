/*
 * Keeps a tab's mark and text colour in step with its value; OnCreate applies them once, so that
 * the look fits before any change.
 */
#include "app/ui/widgets/TabToggle.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void TabToggle::BuildParts() {
  Owner()->GetOrAdd<Graphic>();
}

void TabToggle::OnCreate() {
  Toggle::OnCreate();
  ShowValue();
}

void TabToggle::ShowValue() {
  const Theme& theme = Theme::Current();
  Owner()->FindChild("mark")->SetActive(IsOn());
  GetInChildren<Text>(true)->SetColor(IsOn() ? theme.OnAccent : theme.InkSoft);
}

}  // namespace Zorvan
