/*
 * Gives the editor's manager its handles on the screen: buttons and toggles to listen to, modes
 * and helpers to call, and a few methods that switch what is visible. The ELEMENT members refer to
 * parts of the laid-out screen, while the Ref members are created or looked up during OnCreate.
 * The accessors dereference without a check, so those for modes and helpers may be called once
 * OnCreate is through.
 */
#pragma once

#include <array>

#include "app/core/SceneMainBase.h"
#include "app/core/scene/EndsWhenLeft.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// Forward declarations suffice for references and Ref members here. Code that calls into these
// types has to include their headers itself.
class AvatarCreateTutorialController;
class CollaboAppealManager;
class MenuControllerBase;
class PartsMenusController;
class PreviewLens;
class SelectAccessoriesController;
class SelectAvatarController;
class SelectCharacterController;
class SelectCostumeController;
class Text;
class TouchDetector;
class UIToggle;
class UnderSlideMenu;
// Declared without an underlying type, which means int; the full definition must agree or the two
// will not compile together.
enum class CreateAvatarMenuState;

// What there is of the avatar editor: the stage, the controls around it, and where they lie on an
// upright and on a turned screen. CreateAvatarManager says what they do.
class CreateAvatarScreen : public SceneMainBase, public EndsWhenLeft {
 public:
  CreateAvatarScreen();
  ~CreateAvatarScreen() override;

  std::optional<GlobalUISetting> GetGlobalUISetting() override;
  // A link may lead elsewhere from here.
  bool IsOver() const override { return true; }

  Button& BackButton() const { return *_backButton; }
  Button& SaveButton() const { return *_saveButton; }
  Button& PreviewButton() const { return *_previewButton; }
  Button& ResetButton() const { return *_resetButton; }
  Button& FilterButton() const { return *_filterButton; }
  Button& PartsButton() const { return *_changePartsMenuButton; }
  Button& ClothingButton() const { return *_changeCostumeMenuButton; }
  Toggle& CostumeToggle() const;
  Toggle& AccessoriesToggle() const;

  SelectCharacterController& CharacterMode() const;
  SelectAvatarController& AvatarMode() const;
  SelectCostumeController& CostumeMode() const;
  SelectAccessoriesController& AccessoriesMode() const;
  std::array<Ref<PartsMenusController>, 3> PartsModes() const;
  UnderSlideMenu& Palette() const;
  CollaboAppealManager& Collaborations() const;
  AvatarCreateTutorialController& Tutorial() const;

  // Until then the controls are neither seen nor touched.
  void Reveal();
  void Show(CreateAvatarMenuState state);
  void ShowOnly(MenuControllerBase& mode);
  void ShowMenus(bool isShown);
  // Tells the active flag that ShowMenus sets, not the fade: it can be true before Reveal, while
  // the menus are still transparent.
  bool ShowsMenus() const { return _createMenu->IsActiveSelf(); }

 protected:
  void OnCreate() override;

 private:
  void BuildStage();
  void BuildMenus();
  void Arrange();

  ELEMENT(TouchDetector, _previewArea);
  ELEMENT(Text, _previewHintText);
  ELEMENT(SceneObject, _createMenu);
  // What the sheet leaves of the screen.
  ELEMENT(RectTransform, _freeArea);
  // Where the lens frames the avatar on a first visit, until Reveal.
  ELEMENT(RectTransform, _tutorialArea);
  ELEMENT(RectTransform, _sheet);
  // Parent of the four modes.
  ELEMENT(SceneObject, _modes);
  ELEMENT(SceneObject, _topMenu);
  ELEMENT(SceneObject, _underMenu);
  ELEMENT(SceneObject, _costumeTab);
  ELEMENT(Button, _backButton);
  ELEMENT(Button, _saveButton);
  ELEMENT(Button, _previewButton);
  ELEMENT(Button, _resetButton);
  ELEMENT(Button, _filterButton);
  ELEMENT(Button, _changePartsMenuButton);
  ELEMENT(Button, _changeCostumeMenuButton);
  ELEMENT(UIToggle, _changeCostumeToggle);
  ELEMENT(UIToggle, _changeAccessoriesToggle);
  ELEMENT(Text, _previewText);
  ELEMENT(Text, _resetText);
  // Counts on an upright screen; _sheetWidth takes its place on a turned one.
  TUNED(float, _sheetHeight, 800);
  TUNED(float, _sheetWidth, 900);

  Ref<SelectCharacterController> _selectCharacter;
  Ref<SelectAvatarController> _selectAvatar;
  Ref<SelectCostumeController> _selectCostume;
  Ref<SelectAccessoriesController> _selectAccessories;
  // Belongs to the stage, not to this screen's own controls; BuildStage finds it there.
  Ref<PreviewLens> _lens;
  Ref<UnderSlideMenu> _palette;
  Ref<CollaboAppealManager> _collaboManager;
  Ref<AvatarCreateTutorialController> _tutorial;
};

}  // namespace Zorvan
