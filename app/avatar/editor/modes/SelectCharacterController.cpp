/*
 * Lets the user page through the bodies and decide on one. The current page is SelectNumber in
 * SelectCharacterManager, so it outlasts the hiding of this screen; the arrows change it, and the
 * select button creates that body and switches the editor to its next state. Paging and deciding
 * share _isChangingPage, so a click that comes while either is running is dropped.
 */
#include "app/avatar/editor/modes/SelectCharacterController.h"

#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/avatar/editor/preview/SelectCharacterManager.h"
#include "app/core/util/CollectionExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "engine/core/AtEnd.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void SelectCharacterController::Init() {
  LocalizedText::Show(_selectButton->Label(), Texts::DecisionText);
  _leftButton->OnClick.AddListener([this] { OnClickLeft().Forget(); });
  _rightButton->OnClick.AddListener([this] { OnClickRight().Forget(); });
  _selectButton->OnClick.AddListener([this] { OnClickSelect().Forget(); });
}

Task<> SelectCharacterController::ShowInner() {
  const auto characters = SelectCharacterManager::Instance();
  characters->SelectCharacterDecision = false;
  // The screen and its marks appear only after this wait, when the body has been selected.
  co_await characters->SelectMenuCharacter(characters->SelectNumber);
  ShowMarks();
  MenuControllerBase::Show();
}

void SelectCharacterController::Hide() {
  _pageMarks->DestroyChildren();
  MenuControllerBase::Hide();
}

void SelectCharacterController::ShowMarks() {
  const SelectCharacterManager& characters = *SelectCharacterManager::Instance();
  _pageMarks->DestroyChildren();
  for (int i = 0; i < std::ssize(characters.CharacterData); ++i) {
    const bool isOn = i == characters.SelectNumber;
    auto* mark = CreateUi(isOn ? "currentPage" : "page", _pageMarks)->Add<Image>();
    mark->SetCorners(10);
    mark->SetColor(isOn ? Theme::Current().Accent : Theme::Current().Line);
  }
}

Task<> SelectCharacterController::BrowseAsync(int step) {
  // The exchange sets the flag and returns its old value: a second click finds true and leaves.
  // AtEnd stands below this check, so that a dropped click does not clear the flag of the one
  // still running.
  if (std::exchange(_isChangingPage, true)) co_return;
  const AtEnd changed([this] { _isChangingPage = false; });
  const auto characters = SelectCharacterManager::Instance();
  characters->SelectNumber =
      Mod(characters->SelectNumber + step, std::ssize(characters->CharacterData));
  ShowMarks();
  co_await characters->SelectMenuCharacter(characters->SelectNumber);
}

Task<> SelectCharacterController::OnClickSelect() {
  if (std::exchange(_isChangingPage, true)) co_return;
  const AtEnd changed([this] { _isChangingPage = false; });
  const auto characters = SelectCharacterManager::Instance();
  const auto editor = CreateAvatarManager::Instance();
  // The steps below take over the created body, so they wait for it. If the creation throws, the
  // editor's state is still unchanged.
  co_await characters->CreateCharacter(characters->SelectNumber);
  characters->SelectCharacterDecision = editor->IsisStartEditMenu = true;
  editor->State = CreateAvatarMenuState::AvatarEdit;
  editor->ChangeAvatarMenu(true);
  editor->TakeSelectedCharacter();
  co_await editor->EquipStartUpAsync();
  editor->MenuType = EnumMenuCategory::Hair;
}

}  // namespace Zorvan
