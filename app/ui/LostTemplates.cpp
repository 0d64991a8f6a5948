#include "app/ui/LostTemplates.h"

#include <memory>
#include <optional>
#include <set>
#include <string>

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/assets/Template.h"
#include "engine/assets/TemplateNode.h"

namespace Zorvan {

void RefuseLostTemplates(MainSystem& mainSystem) {
  struct State {
    bool HasArrived = false;
    std::set<std::string, std::less<>> OnTheWay;
  };
  const auto state = std::make_shared<State>();
  mainSystem.SceneTransition->OnSceneChangeFinished.Subscribe(&mainSystem, [state] {
    if (!SignedIn::Character().ID.empty()) state->HasArrived = true;
  });
  // Asked only for what is not there.
  Template::AddSource([state](std::string_view key) -> std::optional<std::string> {
    if (!OwnTemplates.contains(key) || state->OnTheWay.contains(key)) return std::nullopt;
    if (state->HasArrived) throw TemplateError("template \"" + std::string(key) + "\" is lost");
    state->OnTheWay.emplace(key);
    return std::nullopt;
  });
}

}  // namespace Zorvan
