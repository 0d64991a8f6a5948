/*
 * Ties a tab to its parts menu: a change of the toggle shows or hides the menu, and showing it
 * also hands the tab's CollaboId to the editor's manager. Set has to come first, as it stores the
 * menu and adds the listener.
 */
#include "app/avatar/editor/menus/SelectPartsMenuToggle.h"

#include "app/avatar/assembly/LoadFor.h"
#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/avatar/editor/menus/PartsMenuBase.h"
#include "app/avatar/editor/menus/PartsMenuKinds.h"
#include "app/avatar/editor/menus/UIToggle.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

SelectPartsMenuToggle::SelectPartsMenuToggle() = default;
SelectPartsMenuToggle::~SelectPartsMenuToggle() = default;

Toggle& SelectPartsMenuToggle::MenuToggle() const {
  return *_menuToggle;
}

void SelectPartsMenuToggle::Set(PartsMenuBase* menu, std::int64_t collaboId) {
  CollaboId = collaboId;
  _partsMenu = menu;
  // The id goes before the category, since several collaborations share one category: id 12 gives
  // "tab12".
  Owner()->SetName("tab" + (collaboId ? std::to_string(collaboId) : NameOf(menu->MenuType())));
  _menuToggle->FindLook();
  _menuToggle->OnValueChanged.AddListener([this](bool isOn) { OnChangeValue(isOn); });
  for (const Ref<Text>& label : _label) {
    LocalizedText::Show(label, PartsMenuKind::Of(menu->MenuType()).Label);
  }
  if (collaboId)
    LoadThumbnail(CreateAvatarManager::Instance()->GetCollaboThumbnailPath(collaboId)).Forget();
}

void SelectPartsMenuToggle::SetShown(bool isShown) {
  // Set without notifying, so that the listener from Set stays silent and OnChangeValue runs just
  // once, even when the toggle already had this value.
  _menuToggle->SetIsOnWithoutNotify(isShown);
  OnChangeValue(isShown);
}

void SelectPartsMenuToggle::OnChangeValue(bool flag) {
  if (!_partsMenu) return;
  if (!flag) return _partsMenu->Hide();
  _partsMenu->Show();
  CreateAvatarManager::Instance()->ShowCollabo(CollaboId);
}

Task<> SelectPartsMenuToggle::LoadThumbnail(std::string path) {
  if (path.empty()) co_return;
  // Loaded for the manager's object, but with this tab's own token, as the lines after the wait
  // touch its thumbnail.
  const auto picture = co_await LoadForAsync<Sprite>(CreateAvatarManager::Instance()->Owner(), path,
                                                     LifeToken());
  _thumbnail->SetSprite(picture);
  _thumbnail->SetPreserveAspect(true);
  _thumbnail->SetActive(true);
}

}  // namespace Zorvan
