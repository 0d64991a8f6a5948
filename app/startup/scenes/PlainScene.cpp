/*
 * Shows the user's profile and the name of the place on a flat screen, with a button back to the
 * title. OnCreate sets what doesn't depend on the destination; InitializeAsync adds the place from
 * the scene's parameter.
 */
#include "app/startup/scenes/PlainScene.h"

#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/scene/AreaSceneParams.h"
#include "app/masterdata/Localized.h"
#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"
#include "app/ui/layout/UiLayers.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

namespace {

// A missing picture is passed on as a null texture.
void Show(RawImage* image, const std::shared_ptr<ProfileImage>& picture) {
  image->ShowIfAny(picture ? picture->Texture : nullptr);
}

}  // namespace

std::optional<GlobalUISetting> PlainScene::GetGlobalUISetting() {
  return GlobalUISetting{.EnableOnScreenControl = true,
                         .EnableElPanel = true,
                         .Control = ControlType::Menu | ControlType::LeftControls};
}

void PlainScene::OnCreate() {
  // Where the world would be.
  GetInParents<Canvas>()->SortOrder = UiLayers::Controls - 1;
  LocalizedText::Show(_titleButton->Label(), Texts::GoToTitleText);
  LocalizedText::Show(_noteText, Texts::ComingSoonBodyText);
  _titleButton->AddClickWithAnimation(
      [] { sceneTransition().GoTo(SceneTransitionManager::TITLE_SCENE); }, Se::Back);
  ShowUser();
}

Task<> PlainScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  // Null if the scene was opened without a parameter or with one of another kind; the text below
  // then falls back to a fixed one. The function holds a share of the parameter, so it can be
  // called later.
  const auto place = std::dynamic_pointer_cast<const MasterAreaSceneParams>(param);
  _placeText->Owner()->Add<LocalizedText>([place] {
    return place ? Localized(place->MasterArea->Name, place->MasterArea->NameEn).Str()
                 : Texts::ShopTagMyRoomText();
  });
  co_return;
}

// Reads the values once, at creation; later changes to the character don't show here.
void PlainScene::ShowUser() {
  const CharacterData& character = *playerData().User->CharacterData;
  // Name and profile are the user's own words, so they are set as plain text.
  _userNameText->SetPlainText(character.Name.Value());
  _profileText->SetPlainText(character.Profile.Value());
  _coinText->SetText(std::to_string(character.Coin.Value()) + " eL");
  Show(_headerImage, character.Header.Value());
  Show(_iconImage, character.Icon.Value());
}

}  // namespace Zorvan
