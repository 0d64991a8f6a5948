/*
 * Runs a parts menu from building it to dressing the avatar. BuildAs makes the content and the
 * toggle group, which Init needs to add tiles; Show starts loading their pictures. A choice goes
 * through Record, which notes it in the manager, and then Wear, which changes the model and has
 * the choice undone if that fails. Plain tiles share a toggle group. Gift tiles stay outside it
 * and ask through a dialog, so the methods here clear one kind when the other is chosen.
 */
#include "app/avatar/editor/menus/PartsMenuBase.h"

#include <algorithm>

#include "app/avatar/AvatarTexts.h"
#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/avatar/editor/menus/GiftItemComponent.h"
#include "app/avatar/editor/menus/GiftItemSelectDialog.h"
#include "app/avatar/editor/menus/PartsItemComponent.h"
#include "app/avatar/editor/preview/AvatarModelLoader.h"
#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/AssetError.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/ui/Text.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

namespace {

constexpr const char* TileKey = "Create/PartsItem";
constexpr std::size_t BatchCount = 6;

std::string NothingToWearText(std::initializer_list<TextValue>) {
  return Texts::CreateNoneItemText() + "\n\n" + Texts::CreateWhereToGetText();
}

template <class TRow>
TRow* RowOf(const std::vector<Ref<TRow>>& rows, std::int32_t partsId) {
  for (const Ref<TRow>& row : rows) {
    if (row->MenuData().PartsID == partsId) return row;
  }
  return nullptr;
}

}  // namespace

PartsMenuBase::PartsMenuBase() = default;
PartsMenuBase::~PartsMenuBase() = default;

SceneObject* PartsMenuBase::CreateHidden(EnumMenuCategory menuType, SceneObject* parent) {
  SceneObject* object = CreateUi("menu" + NameOf(menuType), parent);
  // Inactive from the start; Show is what activates it.
  object->SetActive(false);
  return object;
}

void PartsMenuBase::BuildAs(EnumMenuCategory menuType) {
  _menuType = menuType;
  Template::Build("Create/PartsMenu", Owner());
  _toggleGroup = _content->Add<Zorvan::ToggleGroup>();
  // PartsMenu turns this off again for parts that must be worn.
  _toggleGroup->AllowAllOff = true;
  LocalizedText::Show(_noneText, NothingToWearText);
}

EnumItemCategory PartsMenuBase::ChangeAvatarEditType2ItemCategory(EnumMenuCategory category) {
  const bool isPart = AvatarModelLoader::ConvertToPartsType(category) != EnumPartsType::None;
  // The cast relies on both enums having the same numbers for the parts.
  return isPart ? static_cast<EnumItemCategory>(category) : EnumItemCategory::None;
}

// --- The tiles.

std::vector<CreateMenuData> PartsMenuBase::RegistItems() const {
  using enum EnumItemCategory;
  const EnumItemCategory category = ChangeAvatarEditType2ItemCategory(_menuType);
  // These are made for one body, so just the entries whose path contains its prefix are offered.
  const bool fitsOneBody = category == Skin || category == Ear || category == Freckles;
  const std::string prefix =
      fitsOneBody ? CreateAvatarManager::Instance()->UserDataManager.BodyPrefix() : "";
  std::vector<CreateMenuData> entries;
  for (const CreateMenuData& entry : CreateAvatarManager::Instance()->MenuItems) {
    if (entry.ItemCategory != category || entry.DataPath.find(prefix) == std::string::npos)
      continue;
    entries.push_back(entry);
  }
  // Stable, so entries of equal priority keep the order of MenuItems: A, B, C with priorities 2,
  // 1, 2 become B, A, C.
  std::ranges::stable_sort(entries, {}, &CreateMenuData::Priority);
  return entries;
}

void PartsMenuBase::Init() {
  const std::vector<CreateMenuData> entries = RegistItems();
  _noneText->SetActive(entries.empty());
  for (const CreateMenuData& entry : entries) {
    // An item with photo copies needs the question which copy to wear, so it gets a gift tile.
    // _itemList holds both kinds in menu order, for loading the pictures.
    ItemComponentBase* row = entry.PhotoCopies().empty() ? AddToggleRow() : AddGiftRow();
    row->SetData(entry);
    _itemList.emplace_back(row);
  }
  // If the menu was shown before it had tiles, the loading found nothing to do and has to be
  // started again.
  if (_isMenuActive) Show();
}

ItemComponentBase* PartsMenuBase::AddToggleRow() {
  auto* row = Template::Instantiate<PartsItemComponent>(TileKey, _content);
  row->PartsToggle().SetGroup(_toggleGroup);
  row->PartsToggle().OnValueChanged.AddListener([row](bool isOn) {
    // Tiles that are switched on while IsStartUp isn't set make no sound.
    if (isOn && CreateAvatarManager::Instance()->IsStartUp) PlaySe(Se::Ok);
    row->onEventToggle(isOn);
  });
  return _toggleList.emplace_back(row);
}

ItemComponentBase* PartsMenuBase::AddGiftRow() {
  auto* row = Template::Instantiate<GiftItemComponent>(TileKey, _content);
  row->OnClick.AddListener([this, row] { OpenGiftItemSelectDialog(*row); });
  // DeselectItem arrives here. CurrDetail is read at that moment and not when the tile is made.
  row->OnSelect = [this, row](bool flag) { OnFinishGiftSelect(flag, *row, row->CurrDetail); };
  return _giftButtonList.emplace_back(row);
}

void PartsMenuBase::Delete() {
  if (_content) _content->DestroyChildren();
  _itemList.clear();
  _toggleList.clear();
  _giftButtonList.clear();
  // Otherwise the pictures of the next set of tiles would be skipped up to the old index.
  _restartIndex = 0;
}

// --- Showing.

void PartsMenuBase::OnEnabled() {
  CreateAvatarManager::Instance()->MenuType = _menuType;
}

void PartsMenuBase::Show() {
  SetActive(true);
  _isMenuActive = true;
  // A loading still under way isn't doubled: it finds the menu active again and goes on.
  if (!_iconLoading.IsPending()) _iconLoading = LoadIconAllAsync();
}

void PartsMenuBase::Hide() {
  SetActive(false);
  _isMenuActive = false;
}

// A few a frame, and only while the menu shows.
Task<> PartsMenuBase::LoadIconAllAsync() {
  const CancelToken token = LifeToken();
  while (_isMenuActive && _restartIndex < _itemList.size()) {
    const std::size_t begin = _restartIndex;
    // Moved on before the wait, and kept in a member, so a menu that is hidden and shown again
    // continues with the next batch. With 14 tiles the batches are 0 to 5, 6 to 11, and 12 and 13.
    _restartIndex = std::min(begin + BatchCount, _itemList.size());
    std::vector<Task<>> batch;
    for (std::size_t i = begin; i < _restartIndex; ++i) {
      // One that can't be had leaves its own tile empty, and no other.
      batch.push_back(OrNone(
          _itemList[i]->LoadIconAsync(CreateAvatarManager::Instance()->Owner(), token), token));
    }
    co_await WhenAll(std::move(batch));
    co_await NextFrame(token);
  }
}

// --- Choosing.

void PartsMenuBase::OnClickToggle(bool isOn, ItemComponentBase& row) {
  isOn ? ProcToggleOn(row) : ProcToggleOff(row);
}

void PartsMenuBase::ProcToggleOn(ItemComponentBase& row) {
  // The choice is recorded at once, while the model may change later; KeepIfWornAsync takes the
  // record back if it can't.
  Wear(Record(row, row.MenuData().ToEquip(_menuType, SelectColor, row.MenuData().FirstCopy())));
  // Gifts are outside the toggle group, so their ticks have to be removed by hand.
  ClearGifts();
}

// Leaves _selectData alone; OnFinishGiftSelect sets it itself before it calls this.
void PartsMenuBase::ProcToggleOff(ItemComponentBase& row) {
  const CreateAvatarEquipItem equip = row.MenuData().ToEquip(_menuType, SelectColor, nullptr);
  CreateAvatarManager::Instance()->DeleteEquipData(equip);
  AvatarModelLoader::Instance()->ResetSelectMeshRenderer(equip);
}

PartsMenuBase::Choice PartsMenuBase::Record(ItemComponentBase& row,
                                            const CreateAvatarEquipItem& equip) {
  _selectData = row.MenuData();
  CreateAvatarManager::Instance()->SetEquipData(_selectData, equip);
  // The tile travels with the choice, so that a failed change can deselect it.
  return {equip, &row};
}

void PartsMenuBase::Wear(const Choice& choice) {
  // An item without a data path has no mesh to change and stays merely recorded.
  if (choice.Equip.DataPath.empty()) return;
  KeepIfWornAsync(choice, AvatarModelLoader::Instance()->ChangeMesh(choice.Equip, choice.Row))
      .Forget();
}

// What can't be put on must not be saved with the avatar either.
Task<> PartsMenuBase::KeepIfWornAsync(Choice choice, Task<bool> change) {
  // The choice is a parameter by value, because this coroutine can outlive the call that started
  // it.
  try {
    // A plain false is turned into an exception, so that both kinds of failure are reported and
    // undone in one place.
    if (!co_await change) throw AssetError(choice.Equip.DataPath + " can't be put on");
  } catch (const Canceled&) {
    // Something else was chosen meanwhile.
  } catch (const std::exception&) {
    App::Current().ReportFailure(std::current_exception());
    // For a plain tile this switches the toggle off, for a gift it calls OnSelect with false;
    // either way ProcToggleOff deletes the recorded item.
    if (choice.Row) choice.Row->DeselectItem();
    // The menu may have been destroyed during the wait.
    if (!IsDestroyed()) WearFirstIfNeeded(choice.Row);
  }
}

// Nobody can be without some parts.
void PartsMenuBase::WearFirstIfNeeded(const Ref<ItemComponentBase>& lost) {
  if (_toggleList.empty() || _toggleGroup->AllowAllOff || _toggleGroup->IsAnyOn()) return;
  PartsItemComponent* first = _toggleList.front();
  // If the first tile is the one that just failed, it isn't tried again, as that could go round
  // for ever.
  if (lost.Get() != first) first->PartsToggle().SetIsOn(true);
}

void PartsMenuBase::SelectReset() {
  _toggleGroup->TurnAllOff();
  for (const Ref<GiftItemComponent>& gift : _giftButtonList) {
    // At most one gift has a CurrDetail, since RecordGift clears them all before it sets one.
    // Deselecting ends in ClearGifts, which empties it.
    if (gift->CurrDetail) gift->DeselectItem();
  }
}

void PartsMenuBase::SetEquipFirst() {
  // Calls the handler directly, so the tile's toggle isn't switched. Gift tiles aren't considered,
  // and without a plain tile nothing happens.
  if (!_toggleList.empty()) ProcToggleOn(*_toggleList.front());
}

// --- Gifts.

void PartsMenuBase::OpenGiftItemSelectDialog(GiftItemComponent& row) {
  // The answer may come after the menu or the tile is gone, so both are held as Ref and tested
  // before use.
  const auto onSelect = [menu = Ref(this), row = Ref(&row)](bool isOn, Box<ItemDetails> copy) {
    if (menu && row) menu->OnFinishGiftSelect(isOn, *row, std::move(copy));
  };
  GiftItemSelectDialog::Open({row.MenuData().PhotoCopies(), row.CurrDetail, onSelect});
}

void PartsMenuBase::OnFinishGiftSelect(bool isOn, GiftItemComponent& row, Box<ItemDetails> copy) {
  // The rest is for a copy that was tapped off or deselected. The copy itself isn't needed there,
  // because ProcToggleOff names none.
  if (isOn) return Wear(RecordGift(row, std::move(copy)));
  _selectData = row.MenuData();
  ProcToggleOff(row);
  ClearGifts();
  _toggleGroup->TurnAllOff(false);
}

PartsMenuBase::Choice PartsMenuBase::RecordGift(GiftItemComponent& row, Box<ItemDetails> copy) {
  // Clears first and sets afterwards, because this tile is among those that ClearGifts empties.
  ClearGifts();
  _toggleGroup->TurnAllOff(false);
  row.CurrDetail = copy;
  row.SetSelectedCheck(true);
  // Gifts are recorded with colour 0, whatever SelectColor says.
  return Record(row, row.MenuData().ToEquip(_menuType, 0, copy));
}

void PartsMenuBase::ClearGifts() {
  for (const Ref<GiftItemComponent>& gift : _giftButtonList) {
    // Changes the tick without notice, so the dialog doesn't open. Taking the item off the avatar
    // is left to the callers.
    gift->SetSelectedCheck(false);
    gift->CurrDetail = nullptr;
  }
}

// --- A saved avatar.

void PartsMenuBase::SetEquipData(const EquipItems& saved) {
  const auto choice = Restore(saved);
  // Restore has recorded the choice already, so the model is all that remains to be changed. With
  // nothing restored, a part that must be worn falls back to the first tile.
  choice ? Wear(*choice) : WearFirstIfNeeded();
}

Task<> PartsMenuBase::SetEquipDataAsync(EquipItems saved) {
  const auto choice = Restore(saved);
  if (!choice) co_return WearFirstIfNeeded();
  if (choice->Equip.DataPath.empty()) co_return;
  // Awaited, unlike in Wear, so the caller continues after the model has changed or the failure
  // has been dealt with.
  co_await KeepIfWornAsync(
      *choice, AvatarModelLoader::Instance()->ChangeMeshAsync(choice->Equip, choice->Row));
}

std::optional<PartsMenuBase::Choice> PartsMenuBase::Restore(const EquipItems& saved) {
  const auto found = std::ranges::find(saved, _menuType, &CreateAvatarEquipItem::MenuCategory);
  // A saved entry of category None counts as nothing saved.
  if (found == saved.end() || found->ItemCategory == EnumItemCategory::None) return std::nullopt;
  CreateAvatarEquipItem equip = *found;
  // The file may name a copy that has been given away since. Who registers has no copies yet.
  Box<ItemDetails> copy;
  if (!CreateAvatarManager::Instance()->IsRegistering()) {
    copy = CreateAvatarManager::OwnedCopy(equip.PartsID, equip.ItemDetailsId);
    if (!copy) return std::nullopt;
    equip.SetItemDetails(copy);
  }

  // Leaves before SelectColor and OnRestored, as a gift doesn't take part in the palette.
  if (GiftItemComponent* gift = RowOf(_giftButtonList, equip.PartsID))
    return RecordGift(*gift, copy);
  PartsItemComponent* row = RowOf(_toggleList, equip.PartsID);
  if (!row) return std::nullopt;
  SelectColor = equip.ColorIndex;
  // Without notice, because the listener would record and wear the item here, and the caller wears
  // it again.
  row->PartsToggle().SetIsOnWithoutNotify(true);
  const Choice choice = Record(*row, equip);
  // Comes after the tile is on: PartsMenu finds the worn tile through the toggle group and takes
  // the colour from it.
  OnRestored();
  return choice;
}

// --- What other things rule out.

void PartsMenuBase::SetExclusionDisable() {
  // Disables whole categories and enables nothing, so ClearExclusionDisable has to run first when
  // an exclusion has ended. If two exclusions name the same category, the message shows the later
  // one.
  for (const ExclusionItem& exclusion : CreateAvatarManager::Instance()->ExclusionList) {
    for (const Ref<PartsItemComponent>& row : _toggleList) {
      if (row->MenuData().ItemCategory == exclusion.Category) row->SetDisable(true, exclusion.Name);
    }
  }
}

void PartsMenuBase::ClearExclusionDisable() {
  for (const Ref<PartsItemComponent>& row : _toggleList) row->SetDisable(false, "");
}

}  // namespace Zorvan
