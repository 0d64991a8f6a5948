/*
 * Holds the mode that decides whose names show, and steps through the modes with each click. A
 * change of Mode runs the subscriber from OnCreate, which updates the button's icon and caption
 * and, in the city, remembers the choice. Activate picks the mode for a new scene: off in a live,
 * the remembered one in the city, on elsewhere. The nameplates ask ShowsNameOf.
 */
#include "app/ui/global/nameplates/PlayerNameSwitcher.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/ui/UiTexts.h"
#include "app/ui/global/SceneNames.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

struct NameTagLook {
  const char* Icon;
  LocalizedText::CatalogueText Caption;
};

// In the order of the modes.
constexpr NameTagLook Looks[] = {{"name-tag", Texts::NamesAllText},
                          {"official", Texts::NamesOfficialText},
                          {"person", Texts::NamesOnlyMeText},
                          {"eye-off", Texts::NamesOffText}};

}  // namespace

void PlayerNameSwitcher::OnCreate() {
  RoundControl::OnCreate();
  Mode.Subscribe(this, [this](ShowMode mode) {
    const NameTagLook& look = Looks[static_cast<int>(mode)];
    SetLook(look.Icon, look.Caption);
    // Relies on Activate setting _scene before Mode. Otherwise the OFF of a live entered from the
    // city would be kept as the city's choice.
    if (IsScene(_scene, SceneNames::City)) _cityMode = mode;
  });
  MainSystem::Instance()->SceneTransition->OnSceneMainBaseLoaded.Subscribe(
      this, [this](SceneMainBase* sceneBase) {
        // Any other scene forgets the choice, while going from city to city keeps it.
        if (!IsScene(sceneBase, SceneNames::City)) _cityMode = ShowMode::ON;
      });
}

void PlayerNameSwitcher::Activate(SceneMainBase* sceneBase) {
  // The same scene asks again when its set of controls changes; the user's choice stays then.
  if (!sceneBase || _scene != sceneBase) {
    _scene = sceneBase;
    Mode.Set(IsScene(sceneBase, SceneNames::Live)   ? ShowMode::OFF
             : IsScene(sceneBase, SceneNames::City) ? _cityMode
                                                    : ShowMode::ON);
  }
  SetActive(true);
}

Task<> PlayerNameSwitcher::OnClickInternal() {
  PlaySe(Se::Ok);
  // Goes round: from OFF, (3 + 1) % 4 gives 0, which is ON.
  Mode.Set(static_cast<ShowMode>((static_cast<std::size_t>(Mode.Value()) + 1) % std::size(Looks)));
  co_return;
}

bool PlayerNameSwitcher::ShowsNameOf(bool isRemote, bool isOfficial) const {
  switch (Mode.Value()) {
    case ShowMode::ON:
      return true;
    case ShowMode::OFFICIAL_ME:
      return !isRemote || isOfficial;
    case ShowMode::ONLY_ME:
      return !isRemote;
    case ShowMode::OFF:
      break;
  }
  return false;
}

}  // namespace Zorvan
