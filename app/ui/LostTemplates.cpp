/*
 * Watches for the app's own templates that can't be found, and tells the user when a screen can't
 * be read. Until a scene change ends with a signed-in character, a missing template is only noted;
 * later a new one throws.
 */
#include "app/ui/LostTemplates.h"

#include <memory>
#include <optional>
#include <set>
#include <string>

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/assets/Template.h"
#include "engine/assets/TemplateNode.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

void RefuseLostTemplates(MainSystem& mainSystem) {
  struct State {
    bool HasArrived = false;
    std::set<std::string, std::less<>> OnTheWay;
  };
  // Both callbacks outlive this function and share the state, hence the shared pointer.
  const auto state = std::make_shared<State>();
  mainSystem.SceneTransition->OnSceneChangeFinished.Subscribe(&mainSystem, [state] {
    if (!SignedIn::Character().ID.empty()) state->HasArrived = true;
  });
  // Asked only for what is not there.
  Template::AddSource([state](std::string_view key) -> std::optional<std::string> {
    // A key noted on the way in stays tolerated afterwards. This source never supplies a template
    // itself.
    if (!OwnTemplates.contains(key) || state->OnTheWay.contains(key)) return std::nullopt;
    if (state->HasArrived) throw TemplateError("template \"" + std::string(key) + "\" is lost");
    state->OnTheWay.emplace(key);
    return std::nullopt;
  });
}

void TellOfUnreadableTemplate() {
  // A list may tell of it, and then the screen that it is on.
  static const AppStatic<Ref<OkCancelDialog>> Notice;
  // No second dialog is opened while this one is still referred to.
  if (!*Notice)
    *Notice = OkCancelDialog::Open({.Message = Texts::AnUnexpectedErrorHasOccurredText()});
}

}  // namespace Zorvan
