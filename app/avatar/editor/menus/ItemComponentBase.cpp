/*
 * Fills a tile from its menu entry: marks at once, the picture later, when a menu asks for it.
 * SetData has to come first, because the other methods read the entry it stores. LoadIconAsync and
 * LoadIcon share _isLoaded, so a picture that has arrived isn't loaded again. A button that
 * SetDisable shows explains why the item can't be worn.
 */
#include "app/avatar/editor/menus/ItemComponentBase.h"

#include "app/api/ops/item/ItemDetails.h"
#include "app/avatar/AvatarTexts.h"
#include "app/avatar/assembly/LoadFor.h"
#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/core/util/SceneObjectExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/icons/IconUtilities.h"
#include "engine/ui/Image.h"

namespace Zorvan {

ItemComponentBase::ItemComponentBase() = default;
ItemComponentBase::~ItemComponentBase() = default;

// Meant for one call per tile: a second would add another listener and open the dialog twice for
// one tap.
void ItemComponentBase::SetData(const CreateMenuData& entry) {
  _menuData = entry;
  Owner()->SetName("item" + std::to_string(entry.PartsID));
  // Stays off until there is a sprite to draw.
  _iconImage->SetEnabled(false);
  _iconImage->SetPreserveAspect(true);
  ShowMarks();
  _disableButton->OnClick.AddListener([this] { OpenExclusionDialog(); });
}

void ItemComponentBase::ShowMarks() {
  _nftObj->SetActive(_menuData.IsNft);
  _collaboObj->SetActive(_menuData.CollaboId != 0);
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(_menuData.PartsID);
  // Without a master record the emote and music marks are left as they are.
  if (!item) return;
  IconUtilities::SetEmoteIcon(*item, *_emoteObj, *_groupEmoteObj);
  const Box<ItemDetails> copy = _menuData.FirstCopy();
  // With no copy there is no date to ask about, so the music mark is off. Otherwise the end that
  // comes back switches it on and is the time given for hiding it.
  const auto musicEnd =
      copy ? MasterItemExtensions::HasOpeningSound(*item, copy->CreatedAt) : std::nullopt;
  _bgmIcon->SetActive(musicEnd.has_value());
  if (musicEnd) SceneObjectExtensions::AutoHideAsync(*_bgmIcon, *musicEnd);
}

void ItemComponentBase::onEventToggle(bool isOn) const {
  if (isOn) CreateAvatarManager::Instance()->ShowCollabo(_menuData.CollaboId);
}

Task<> ItemComponentBase::LoadIconAsync(Ref<SceneObject> holder, CancelToken token) {
  if (_isLoaded || _menuData.ThumbnailPath.empty()) co_return;
  const auto picture = co_await LoadForAsync<Sprite>(holder, _menuData.ThumbnailPath, token);
  // The tile may have been destroyed during the wait, and then its image must not be touched.
  // _isLoaded is still false at this point, so a load that failed or was cancelled can be tried
  // again.
  if (IsDestroyed()) co_return;
  _iconImage->SetSprite(picture);
  _iconImage->SetEnabled(_isLoaded = true);
}

void ItemComponentBase::LoadIcon() {
  if (!_isLoaded) ChangeIcon(_menuData.ThumbnailPath);
}

// Doesn't ask _isLoaded, so it also replaces a picture that is already there; an empty path keeps
// the present one.
void ItemComponentBase::ChangeIcon(const std::string& path) {
  if (path.empty()) return;
  _iconImage->SetSprite(LoadFor<Sprite>(*Owner(), path));
  _iconImage->SetEnabled(_isLoaded = true);
}

void ItemComponentBase::SetDisable(bool flag, std::string name) {
  _disableButton->SetActive(flag);
  _disableItemName = std::move(name);
}

bool ItemComponentBase::IsDisable() const {
  // The button that SetDisable switches is the only record of this state.
  return _disableButton->Owner()->IsActiveSelf();
}

void ItemComponentBase::OpenExclusionDialog() const {
  OkCancelDialog::Open(
      {.DialogType = OkCancelDialog::OK,
       .Title = Texts::CannotEquipText(),
       .Message = Texts::CannotEquipWhileText({_disableItemName, _menuData.ItemName})},
      {.DialogType = EDialogType::Leave});
}

}  // namespace Zorvan
