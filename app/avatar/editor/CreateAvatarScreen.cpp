/*
 * Builds the screen of the avatar editor and switches what it shows. OnCreate adds the manager,
 * lays out the sheet for the present orientation, makes the menus and modes, and then loads the
 * stage with its view and lens. The menus start transparent and deaf to touches until Reveal; Show
 * picks the bars and tabs for a state, ShowOnly opens one mode, and ShowMenus swaps the menus for
 * the preview hint. The Ref members are filled by BuildMenus and BuildStage, so the accessors and
 * Reveal need OnCreate to have run.
 */
#include "app/avatar/editor/CreateAvatarScreen.h"

#include "app/avatar/AvatarTexts.h"
#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/avatar/editor/collabo/CollaboAppealManager.h"
#include "app/avatar/editor/menus/UIToggle.h"
#include "app/avatar/editor/menus/UnderSlideMenu.h"
#include "app/avatar/editor/modes/SelectCharacterController.h"
#include "app/avatar/editor/modes/SelectControllers.h"
#include "app/avatar/editor/preview/AvatarViewManager.h"
#include "app/avatar/editor/preview/PreviewLens.h"
#include "app/avatar/editor/preview/TouchDetector.h"
#include "app/avatar/editor/tutorial/AvatarCreateTutorialController.h"
#include "app/core/scene/GlobalUISetting.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/global/SafeAreaPanel.h"
#include "engine/assets/AssetLoader.h"
#include "engine/core/Needed.h"
#include "engine/scene/Thing.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/ui/ToggleGroup.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

// The chosen one of two buttons takes no tap, and must not look switched off for that.
void ShowChosen(Button& button, bool isChosen) {
  button.SetInteractable(!isChosen);
  Theme::Style(&button, isChosen ? ButtonStyle::Primary : ButtonStyle::Secondary);
  // Comes after Theme::Style, so that the white holds whatever colours the style brings along.
  button.Colors.Disabled = Color::White();
}

}  // namespace

// Both are defined here rather than in the header, which knows the types of many members by
// forward declaration alone.
CreateAvatarScreen::CreateAvatarScreen() = default;
CreateAvatarScreen::~CreateAvatarScreen() = default;

std::optional<GlobalUISetting> CreateAvatarScreen::GetGlobalUISetting() {
  return std::nullopt;
}

// The manager comes first because BuildStage asks CreateAvatarManager::Instance() whether this is
// the first time. At that moment the modes, the palette and the lens do not exist yet, so the
// manager must not reach for them while it is being added.
void CreateAvatarScreen::OnCreate() {
  Owner()->Add<CreateAvatarManager>(Ref(this));
  Arrange();
  Screen::Current().OnChanged().Subscribe(this, [this] { Arrange(); });
  BuildMenus();
  BuildStage();
}

void CreateAvatarScreen::BuildMenus() {
  _createMenu->Add<SafeAreaPanel>();
  // Transparency and touches are separate settings of the group; Reveal has to undo both.
  auto* menus = _createMenu->GetOrAdd<CanvasGroup>();
  menus->Alpha = 0;
  menus->BlocksTouches = false;

  // The palette and the banners are children of the free area, so they follow when Arrange resizes
  // it. The modes below hang under _modes instead.
  _palette = Template::Instantiate<UnderSlideMenu>("Create/UnderSlideMenu", _freeArea->Owner());
  _collaboManager =
      Template::Instantiate<CollaboAppealManager>("Create/CollaboAppeals", _freeArea->Owner());
  _selectAvatar = PartsMenusController::Create<SelectAvatarController>(_modes);
  _selectCostume = PartsMenusController::Create<SelectCostumeController>(_modes);
  _selectAccessories = PartsMenusController::Create<SelectAccessoriesController>(_modes);
  _selectCharacter =
      Template::Instantiate<SelectCharacterController>("Create/SelectCharacter", _modes);
  _selectCharacter->Hide();
  _tutorial = Template::Instantiate<AvatarCreateTutorialController>("Create/Tutorial", Owner());

  auto* group = _costumeTab->Add<ToggleGroup>();
  // Both toggles join one group, which makes them alternatives. A toggle may hold several labels,
  // hence the inner loop.
  for (const auto& [toggle, text] :
       {std::pair(_changeCostumeToggle.Get(), &Texts::CostumeText),
        std::pair(_changeAccessoriesToggle.Get(), &Texts::AccessoryText)}) {
    toggle->FindLook();
    toggle->SetGroup(group);
    for (Text* label : toggle->Owner()->AllInChildren<Text>(true)) LocalizedText::Show(label, text);
  }
  LocalizedText::Show(_changePartsMenuButton->Label(), Texts::PartsText);
  LocalizedText::Show(_changeCostumeMenuButton->Label(), Texts::ClothingText);
  LocalizedText::Show(_saveButton->Label(), Texts::SaveText);
  LocalizedText::Show(_previewText, Texts::PreviewText);
  LocalizedText::Show(_resetText, Texts::ResetText);
  LocalizedText::Show(_previewHintText, Texts::AvatarPreviewHintText);
}

// The stage is no child of the screen. It is moved into the screen's scene, and the view manager
// and the lens are then looked up in it.
void CreateAvatarScreen::BuildStage() {
  SceneObject* stage = AssetLoader::Current().Load<Thing>("Create/Stage")->Instantiate();
  App::Current().Scenes().MoveToScene(stage, Owner()->GetScene());
  _previewArea->Owner()->GetOrAdd<Graphic>();
  Needed(stage->Get<AvatarViewManager>()).SetPreviewArea(*_previewArea);
  _lens = stage->GetInChildren<PreviewLens>();
  // On the first visit the avatar is framed in the tutorial's area; Reveal later hands the lens
  // the ordinary free area.
  _lens->SetFreeArea(CreateAvatarManager::Instance()->IsFirst() ? _tutorialArea : _freeArea);
}

// Gives the sheet one edge of the screen and the free area the rest. Turned, on a canvas 2000 wide
// with a sheet width of 900, the sheet covers 1100 to 2000 and the free area 0 to 1100. Upright,
// the sheet takes the bottom 800 at full width. Both branches set the same properties, so nothing
// of the former orientation is left when this runs again.
void CreateAvatarScreen::Arrange() {
  constexpr float round = 52;
  if (Screen::Current().IsLandscape()) {
    _sheet->Get<Image>()->SetCorners({round, 0, 0, round});
    _freeArea->Stretch(0, 0, _sheetWidth, 0);
    _sheet->SetAnchors({1, 0}, {1, 1});
    _sheet->SetOffsetMin({-_sheetWidth, 0});
    _sheet->SetOffsetMax({0, 0});
  } else {
    _sheet->Get<Image>()->SetCorners({round, round, 0, 0});
    _freeArea->Stretch(0, 0, 0, _sheetHeight);
    _sheet->SetAnchors({0, 0}, {1, 0});
    _sheet->SetOffsetMin({0, 0});
    _sheet->SetOffsetMax({0, _sheetHeight});
  }
}

// Touches are let through at once, while the fade is still running.
void CreateAvatarScreen::Reveal() {
  _lens->SetFreeArea(_freeArea);
  auto* menus = _createMenu->Get<CanvasGroup>();
  menus->BlocksTouches = true;
  Animate(menus, 0.3, [menus](float alpha) { menus->Alpha = alpha; });
}

// CharacterEdit hides both bars and the costume tab. AvatarEdit shows the bars and marks the parts
// button as chosen; the remaining states show the tab as well and mark the clothing button.
// CharacterEdit is not clothing either, so it too marks the parts button.
void CreateAvatarScreen::Show(CreateAvatarMenuState state) {
  const bool isEditing = state != CreateAvatarMenuState::CharacterEdit;
  const bool isClothing = isEditing && state != CreateAvatarMenuState::AvatarEdit;
  _underMenu->SetActive(isEditing);
  _topMenu->SetActive(isEditing);
  _costumeTab->SetActive(isClothing);
  ShowChosen(*_changePartsMenuButton, !isClothing);
  ShowChosen(*_changeCostumeMenuButton, isClothing);
}

// The character mode is not among PartsModes and so is hidden separately. The wanted mode is
// skipped by address and shown last, when the others are already gone.
void CreateAvatarScreen::ShowOnly(MenuControllerBase& mode) {
  if (&mode != _selectCharacter) _selectCharacter->Hide();
  for (const Ref<PartsMenusController>& other : PartsModes()) {
    if (other.Get() != &mode) other->Hide();
  }
  mode.Show();
}

void CreateAvatarScreen::ShowMenus(bool isShown) {
  _createMenu->SetActive(isShown);
  // Switches the parent of the hint, so that whatever surrounds the text goes with it.
  _previewHintText->Owner()->Parent()->SetActive(!isShown);
}

// The conversion from UIToggle to Toggle needs the full UIToggle type, which the header does not
// include.
Toggle& CreateAvatarScreen::CostumeToggle() const {
  return *_changeCostumeToggle;
}
Toggle& CreateAvatarScreen::AccessoriesToggle() const {
  return *_changeAccessoriesToggle;
}
SelectCharacterController& CreateAvatarScreen::CharacterMode() const {
  return *_selectCharacter;
}
SelectAvatarController& CreateAvatarScreen::AvatarMode() const {
  return *_selectAvatar;
}
SelectCostumeController& CreateAvatarScreen::CostumeMode() const {
  return *_selectCostume;
}
SelectAccessoriesController& CreateAvatarScreen::AccessoriesMode() const {
  return *_selectAccessories;
}
UnderSlideMenu& CreateAvatarScreen::Palette() const {
  return *_palette;
}
CollaboAppealManager& CreateAvatarScreen::Collaborations() const {
  return *_collaboManager;
}
AvatarCreateTutorialController& CreateAvatarScreen::Tutorial() const {
  return *_tutorial;
}

// Leaves out the character mode; code that walks through all modes must handle that one itself, as
// ShowOnly does.
std::array<Ref<PartsMenusController>, 3> CreateAvatarScreen::PartsModes() const {
  return {_selectAvatar, _selectCostume, _selectAccessories};
}

}  // namespace Zorvan
