/*
 * Creates the console panel at the first opening and keeps it for later ones. The button is
 * inactive from its creation until something activates it.
 */
#include "app/realtime/unused/GMChatButton.h"

#include "app/realtime/unused/GMChatPanel.h"
#include "engine/assets/Template.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

void GMChatButton::OnCreate() {
  _consoleButton->OnClick.AddListener([this] { Open(); });
  SetActive(false);
}

void GMChatButton::Open() {
  if (!_panel) _panel = Template::Instantiate<GMChatPanel>(GetInParents<Canvas>()->Owner());
  _panel->Get<GMChatPanel>()->Open();
}

}  // namespace Zorvan
