/*
 * Shows a localized text, then fades it out after a short delay.
 */
#include "app/ui/widgets/CopiedMessage.h"

#include "app/text/LocalizedText.h"
#include "app/ui/UiTexts.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

void CopiedMessage::OnCreate() {
  LocalizedText::Show(_copiedText, Texts::CopiedText);
}

void CopiedMessage::Show() {
  CanvasGroup* group = Owner()->GetOrAdd<CanvasGroup>();
  // Otherwise an earlier fade would go on lowering the alpha set here.
  _fade.Stop();
  group->Alpha = 1;
  _fade = Animate(group, 0.5, [group](float gone) { group->Alpha = 1 - gone; }, {.Delay = 1});
}

}  // namespace Zorvan
