/*
 * Runs the avatar editor from opening to leaving. Setup builds the list of what may be worn, reads
 * the saved look, has StartUpAsync create and dress the body, and from then on follows changes for
 * the music. Selections are held in UserDataManager, which saving and the music read. A save ends
 * either in the pending registration, whose source wakes CreateOverTitleAsync, or in a request to
 * the server. IsStartUp guards saving: it is raised once the start is complete and lowered while a
 * look is put on again.
 */
#include "app/avatar/editor/CreateAvatarManager.h"

#include <algorithm>
#include <set>

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/ops/character/CharacterRecords.h"
#include "app/audio/SoundManager.h"
#include "app/avatar/AvatarTexts.h"
#include "app/avatar/data/AvatarDataUtils.h"
#include "app/avatar/editor/CreateAvatarScreen.h"
#include "app/avatar/editor/collabo/CollaboAppealManager.h"
#include "app/avatar/editor/menus/UnderSlideMenu.h"
#include "app/avatar/editor/modes/SelectCharacterController.h"
#include "app/avatar/editor/modes/SelectControllers.h"
#include "app/avatar/editor/preview/AvatarModelLoader.h"
#include "app/avatar/editor/preview/SelectCharacterManager.h"
#include "app/avatar/editor/tutorial/AvatarCreateTutorialController.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarAccessoryController.h"
#include "app/masterdata/controllers/MasterAvatarBodyPartController.h"
#include "app/masterdata/controllers/MasterAvatarCostumeController.h"
#include "app/masterdata/controllers/MasterAvatarFaceTypeController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/CarefulQuestion.h"
#include "app/ui/dialogs/FilterDialog.h"
#include "app/ui/sound/Se.h"
#include "app/user/AvatarData.h"
#include "app/user/AvatarDataLoader.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "app/user/UserData.h"
#include "app/user/UserSettings.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Restart.h"
#include "engine/core/Watch.h"
#include "engine/json/Json.h"

namespace Zorvan {

namespace {

using enum CreateAvatarMenuState;

}  // namespace

CreateAvatarManager::CreateAvatarManager(Ref<CreateAvatarScreen> screen)
    : _screen(std::move(screen)) {}
CreateAvatarManager::~CreateAvatarManager() = default;

std::optional<CreateAvatarManager::Registration>& CreateAvatarManager::PendingRegistration() {
  static const AppStatic<std::optional<Registration>> registration;
  return *registration;
}

Task<bool> CreateAvatarManager::CreateOverTitleAsync(EnteredProfile userData,
                                                     std::function<void()> onOpened) {
  const CompletionSource<> saved;
  // Has to be in place before the scene loads, because OnCreate tells by it whether this is a
  // registration. ProcSave later resolves the source through this entry, and the wait below sees
  // it through its own copy.
  PendingRegistration() = {std::move(userData), saved};
  co_await App::Current().Scenes().LoadAsync(SceneName, SceneMode::Additive);
  onOpened();
  co_await WaitUntil([saved] { return !saved.IsPending() || !IsInstance(); });
  // After a save the editor still stands and is unloaded here. After OnClickBack it has gone
  // already, the source is still pending, and the result is false.
  if (IsInstance()) co_await App::Current().Scenes().UnloadAsync(SceneName);
  co_return !saved.IsPending();
}

Box<ItemDetails> CreateAvatarManager::OwnedCopy(std::int32_t masterItemId,
                                                std::string_view itemId) {
  const auto copies =
      SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(masterItemId);
  for (const Box<ItemDetails>& copy : copies) {
    if (copy->ItemId == itemId) return copy;
  }
  return copies.empty() ? nullptr : copies.front();
}

// The setting says that the tutorial is passed, so it is negated here and in SetIsFirst; the two
// must stay in step.
bool CreateAvatarManager::IsFirst() const {
  return !UserSettings::Current().IsPassCreateAvatarTutorial.Value();
}

void CreateAvatarManager::SetIsFirst(bool isFirst) {
  UserSettings::Current().IsPassCreateAvatarTutorial.Set(!isFirst);
}

void CreateAvatarManager::OnCreate() {
  // An instance that fails this check keeps _isRegisterAccount false, so its OnDestroyed leaves
  // the pending registration alone.
  if (!CheckInstance()) return;
  // Kept as a flag because ProcSave takes the registration away while the editor still has to know
  // how it was opened.
  _isRegisterAccount = PendingRegistration().has_value();
  MainSystem::Instance()->AddBackKeyCover(this, &CreateAvatarManager::OnBackKey);
}

void CreateAvatarManager::OnDestroyed() {
  _avatarPartBgmCts.Cancel();
  // Or the next visit, from the city, would take itself for a registration.
  if (_isRegisterAccount) PendingRegistration().reset();
}

// --- Opening.

Task<> CreateAvatarManager::Setup() {
  WatchEachFrame(
      this, [this] { return State; },
      [this](CreateAvatarMenuState state) { _screen->Show(state); });
  _isFirstBuckUp = IsFirst();
  _screen->BackButton().SetActive(!_isFirstBuckUp);
  State = AvatarEdit;
  // Comes before ReadSavedAvatar, which compares the saved parts with MenuItems.
  GenerateCreateMenuDataListFromMasterData();
  ReadSavedAvatar();
  ConnectControls();

  // Reveals the screen on every way out, even if the start throws, so the user is not left without
  // a way back. The screen itself may be gone by then, hence the test.
  const AtEnd opened([screen = _screen] {
    if (screen) screen->Reveal();
  });
  if (_isFirstBuckUp) {
    SoundManager::Current().PlayBgm(Music, 1);
    co_await _screen->Tutorial().StartTutorialAvatar([this] { return StartUpAsync(); });
    // Without a body there is nothing to save, so the only way is back.
    _screen->BackButton().SetActive(!IsStartUp);
  } else {
    co_await StartUpAsync();
  }
  OnEquipChanged();
  // Subscribed only after the start, with one call before it for the whole look; otherwise every
  // part put on at the start would set off the music again.
  UserDataManager.OnChangedObservable().Subscribe(this, [this] { OnEquipChanged(); });
}

void CreateAvatarManager::ReadSavedAvatar() {
  try {
    _saveEquipItem = AvatarDataLoader::LoadLocalData().value_or(CreateAvatarData()).EquipItems;
  } catch (const JsonError&) {
    // The next save replaces it.
  }
  // Who registers finds the avatar of a try that failed later on, which has a body and only what is
  // offered here. Any other file would undress them.
  const auto isOffered = [this](const CreateAvatarEquipItem& equip) {
    return std::ranges::count(MenuItems, equip.PartsID, &CreateMenuData::PartsID) > 0;
  };
  const bool isWhole = std::ranges::count(_saveEquipItem, EnumMenuCategory::Character,
                                          &CreateAvatarEquipItem::MenuCategory) > 0;
  // The list is kept whole or dropped whole: when registering, a body with one top that is not in
  // MenuItems loses both. From the city nothing is dropped.
  if (_isRegisterAccount && !(isWhole && std::ranges::all_of(_saveEquipItem, isOffered))) {
    _saveEquipItem.clear();
  }
}

// A registration offers the rows marked IsTutorial and does not ask the inventory. Otherwise a row
// is offered if the player has at least one copy, and three copies still make one entry, which
// carries all three.
void CreateAvatarManager::GenerateCreateMenuDataListFromMasterData() {
  // Emptied first, as is the list of bodies below, because TakeOffWhatIsGoneAsync runs this again
  // and would double every entry.
  MenuItems.clear();
  const auto offer = [this](const auto& table) {
    for (const auto* row : table.Data()) {
      CreateMenuData::Copies copies;
      if (!_isRegisterAccount)
        copies = SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(row->ItemId);
      if (_isRegisterAccount ? row->IsTutorial : !copies.empty())
        MenuItems.emplace_back(*row, copies);
    }
  };
  offer(*MasterDataManager::Current().AvatarFaceType);
  offer(*MasterDataManager::Current().AvatarBodyPart);
  offer(*MasterDataManager::Current().AvatarCostume);
  offer(*MasterDataManager::Current().AvatarAccessory);
  MotionDatas = AssetLoader::Current().Load<CreateAvatarMotionBase>("Create/Motions");

  std::vector<CreateMenuData>& bodies = SelectCharacterManager::Instance()->CharacterData;
  bodies.clear();
  std::ranges::copy_if(MenuItems, std::back_inserter(bodies), [](const CreateMenuData& entry) {
    return entry.ItemCategory == EnumItemCategory::Character;
  });
  // Stable, so bodies of equal Priority keep the order of the tables: priorities 2, 1, 1 become 1,
  // 1, 2, with the two ones as they stood.
  std::ranges::stable_sort(bodies, {}, &CreateMenuData::Priority);
}

void CreateAvatarManager::ConnectControls() {
  const auto onClick = [this](Button& button, const char* sound, std::function<void()> action) {
    button.OnClick.AddListener(this, std::move(action));
    // The filter button passes null and gets no click sound here.
    if (sound) button.AddClickSeEvent(sound);
  };
  onClick(_screen->BackButton(), Se::Back, [this] { OnClickBack(); });
  onClick(_screen->SaveButton(), Se::Ok, [this] { OnclickSave(); });
  onClick(_screen->PreviewButton(), Se::Ok, [this] { OpenPreviewMenu(); });
  onClick(_screen->ResetButton(), Se::Cancel, [this] { OnClickReset(); });
  onClick(_screen->PartsButton(), Se::Ok, [this] { OnClickChangeMenu(AvatarEdit); });
  onClick(_screen->ClothingButton(), Se::Ok, [this] { OnClickChangeMenu(CostumeEdit); });
  onClick(_screen->FilterButton(), nullptr, OpenFilterDialog);
  for (const auto& [toggle, change] :
       {std::pair(&_screen->CostumeToggle(), &CreateAvatarManager::ChangeCostumeMenu),
        std::pair(&_screen->AccessoriesToggle(), &CreateAvatarManager::ChangeAccessoriesMenu)}) {
    toggle->OnValueChanged.AddListener({this, change});
    toggle->AddClickSeEvent(Se::Checkbox);
  }
}

// The body comes first, since the modes need a model to dress. IsStartUp is set last, so a start
// that throws on the way leaves saving blocked.
Task<> CreateAvatarManager::StartUpAsync() {
  co_await SelectCharacterManager::Instance()->CreateCharacter(0);
  TakeSelectedCharacter();
  co_await EquipStartUpAsync();
  ChangeAvatarMenu(true);
  IsStartUp = true;
}

void CreateAvatarManager::TakeSelectedCharacter() {
  const SelectCharacterManager& characters = *SelectCharacterManager::Instance();
  const CreateMenuData& body = characters.SelectData();
  // The body is recorded as a selection like any other part, so it is saved too; ReadSavedAvatar
  // takes a look for whole only if it has a Character entry.
  SetEquipData(body, body.ToEquip(EnumMenuCategory::Character, 0, body.FirstCopy()));
  AvatarModelLoader::Instance()->SetCharacterModel(*characters.SelectCharacter());
}

// Works in two passes: all menus are emptied and filled, then the modes put on their parts one
// after another, each awaited before the next. With nothing saved the second pass is left out.
Task<> CreateAvatarManager::EquipStartUpAsync() {
  const auto modes = _screen->PartsModes();
  for (const auto& mode : modes) {
    mode->Delete();
    mode->Init();
  }
  if (_saveEquipItem.empty()) co_return;
  for (const auto& mode : modes) co_await mode->SetEquipDataAsync(_saveEquipItem);
}

void CreateAvatarManager::OnEquipChanged() {
  std::vector<std::string> worn;
  for (const auto& selection : UserDataManager.UserDatas)
    worn.push_back(selection.Equip.ItemDetailsId);
  const std::optional<AvatarPartBgm> music = AvatarDataUtils::TryGetValidAvatarPartBgm(worn);
  if (!music) return SoundManager::Current().PlayBgm(Music, 1);
  // Runs on without being awaited. Its token comes from _avatarPartBgmCts, which OnDestroyed
  // cancels when the editor goes.
  SoundManager::Current()
      .PlayAvatarPartBgmAsync(*music, Music, Restart(_avatarPartBgmCts))
      .Forget();
}

// --- Modes.

void CreateAvatarManager::OnClickChangeMenu(CreateAvatarMenuState state) {
  // Four states are folded into two: CharacterEdit opens as AvatarEdit, and AccessoriesEdit as
  // CostumeEdit.
  const bool isParts = state == CharacterEdit || state == AvatarEdit;
  State = isParts ? AvatarEdit : CostumeEdit;
  isParts ? ChangeAvatarMenu(true) : ChangeCostumeMenu(true);
}

void CreateAvatarManager::ChangeAvatarMenu(bool on) {
  HideCollabo();
  if (on) _screen->ShowOnly(_screen->AvatarMode());
}

void CreateAvatarManager::ChangeCostumeMenu(bool on) {
  HideCollabo();
  // A toggle that goes off calls this with false. Then just the banners are hidden, and the mode
  // is left to the toggle that goes on.
  if (!on) return;
  _screen->ShowOnly(_screen->CostumeMode());
  // Without notice, because the listener of this toggle is this very method, which would run a
  // second time.
  _screen->CostumeToggle().SetIsOnWithoutNotify(true);
}

void CreateAvatarManager::ChangeAccessoriesMenu(bool on) {
  HideCollabo();
  if (on) _screen->ShowOnly(_screen->AccessoriesMode());
}

void CreateAvatarManager::OpenPreviewMenu() {
  // Remembers the open menu for OpenCreateMenu: Character becomes Preview here and Character again
  // there.
  SaveMenuType = std::exchange(MenuType, EnumMenuCategory::Preview);
  _screen->ShowMenus(false);
}

void CreateAvatarManager::OpenCreateMenu() {
  // With the menus showing, SaveMenuType may be out of date and must not replace the menu in use.
  if (_screen->ShowsMenus()) return;
  MenuType = SaveMenuType;
  _screen->ShowMenus(true);
}

UnderSlideMenu& CreateAvatarManager::Palette() const {
  return _screen->Palette();
}

void CreateAvatarManager::OpenFilterDialog() {
  FilterDialog::Open();
}

// --- Selections.

void CreateAvatarManager::ChangeEyebrow(std::string_view dataPath) {
  _screen->AvatarMode().ChangeEyebrow(dataPath);
}

void CreateAvatarManager::OnClickReset() {
  PutOn(_saveEquipItem);
}

// Strips the model, the menus and the palette before it dresses them again, so nothing of the
// present look remains. With an empty list it stops after the stripping.
void CreateAvatarManager::PutOn(const std::vector<CreateAvatarEquipItem>& worn) {
  // As at the start, or the tiles of all menus would sound at once.
  const AtEnd reset(
      [this, wasStarted = std::exchange(IsStartUp, false)] { IsStartUp = wasStarted; });
  AvatarModelLoader::Instance()->ResetMeshRenderer();
  for (const auto& mode : _screen->PartsModes()) mode->SelectReset();
  Palette().ResetColor();
  if (worn.empty()) return;
  for (const auto& mode : _screen->PartsModes()) mode->SetEquipData(worn);
}

void CreateAvatarManager::FillExclusionList() {
  ExclusionList.clear();
  for (const auto& [item, equip] : UserDataManager.UserDatas) {
    for (const auto& categories : {item.ExclusionBodyCategory, item.ExclusionCostumeCategory,
                                   item.ExclusionAccessoryCategory}) {
      for (const EnumItemCategory category : *categories) {
        if (std::ranges::count(ExclusionList, category, &ExclusionItem::Category)) continue;
        ExclusionList.push_back({category, item.ItemName});
      }
    }
  }
}

void CreateAvatarManager::ShowCollabo(std::int64_t collaboId) {
  _screen->Collaborations().SetAppear(collaboId != 0, collaboId);
}

std::string CreateAvatarManager::GetCollaboThumbnailPath(std::int64_t collaboId) const {
  return _screen->Collaborations().GetThumbnailPath(collaboId);
}

std::vector<std::int64_t> CreateAvatarManager::GetOpenCollaboIds() const {
  return _screen->Collaborations().GetOpenCollaboIds();
}

// --- Leaving.

void CreateAvatarManager::OnclickSave() {
  // An editor that could not start has chosen nothing, and must not save that.
  if (State != CharacterEdit && IsStartUp) SaveAsync().Forget();
}

Task<> CreateAvatarManager::SaveAsync() {
  const Ref<Button> button = &_screen->SaveButton();
  // The disabled button is also the mark of a save under way: OnBackKey reads it and does nothing
  // until the button is enabled again at the end.
  button->SetInteractable(false);
  const AtEnd ended([button] {
    if (button) button->SetInteractable(true);
  });
  if (_isFirstBuckUp) {
    const auto answer =
        co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                            .Title = Texts::CreateConfirmText(),
                                            .Message = Texts::CreateAvatarText(),
                                            .OKButtonText = Texts::OKText(),
                                            .CancelButtonText = Texts::CancelText()},
                                           {.DialogType = EDialogType::Leave}, LifeToken());
    // Declining returns before the setting changes and before anything is written, so the avatar
    // still counts as a first one.
    if (!answer.SelectOK) co_return;
    SetIsFirst(false);
  }
  co_await ProcSave();
}

Task<> CreateAvatarManager::ProcSave() {
  // Written before the login or the server has its turn, so the look is there for the next visit
  // even if they fail.
  AvatarDataLoader::SaveLocal(UserDataManager.UserDatas);
  if (_isRegisterAccount) {
    // Taken out in the same step, so a second save finds no registration and returns without
    // resolving the source again.
    const std::optional<Registration> registration = std::exchange(PendingRegistration(), {});
    if (!registration) co_return;
    AnalyticsEventSender::LogCharacterCreateEvent();
    registration->CompletionSource.TrySetResult();
    co_return;
  }

  std::vector<AvatarData::UpdatePart> parts;
  std::set<std::int32_t> taken;
  for (const auto& [item, equip] : UserDataManager.UserDatas) {
    // Selections that share a PartsID are sent once: 7, 7, 9 gives two parts, with the
    // ItemDetailsId of the first 7.
    if (!taken.insert(equip.PartsID).second) continue;
    parts.push_back(AvatarData::CreateAvatarFromParts(equip.ItemDetailsId, equip.PartsID));
  }
  Box<Avatar> saved;
  try {
    saved = co_await NetworkClientCharacter::Current().RequestCharacterUpdateAvatar(
        SignedIn::Character().Avatar->AvatarId, parts);
  } catch (const Canceled&) {
    // The user has been told.
  }
  // A failed save leaves the editor open and the signed-in avatar as it was; the inventory is then
  // checked for a cause.
  if (!saved) co_return co_await TakeOffWhatIsGoneAsync();
  SignedIn::Character().UpdateAvatarData(saved);
  // Whoever has left meanwhile is not sent back a second time.
  if (!IsDestroyed() && !sceneTransition().LoadingWindowActive()) OnClickBack();
}

// Another phone may have given away what is chosen here, and every save would be refused.
Task<> CreateAvatarManager::TakeOffWhatIsGoneAsync() {
  // Fetched first, because the check below asks the local inventory, which may still list a copy
  // that has been given away.
  co_await NetworkClientItem::Current().RequestItemInventory(RequestLevel::Silent, LifeToken());
  std::vector<CreateAvatarEquipItem> chosen, gone;
  for (const CreateAvatarUserData& one : UserDataManager.UserDatas) {
    const std::string& copy = one.Equip.ItemDetailsId;
    // A selection without the id of a copy has nothing to look up and counts as kept.
    const bool isGone = !copy.empty() && !SignedIn::Character().ItemInventory.HaveItem(copy);
    chosen.push_back(one.Equip);
    if (isGone) gone.push_back(one.Equip);
  }
  // If every copy is still there, the save failed for another reason, and the selections stay
  // untouched.
  if (gone.empty()) co_return;
  // Deleted in a loop of its own, since DeleteEquipData works on the selections that the loop
  // above walks through.
  for (const CreateAvatarEquipItem& equip : gone) DeleteEquipData(equip);

  // Raises the flag on every way out; left down, it would make OnclickSave ignore each later
  // click.
  const AtEnd offered([this] { IsStartUp = true; });
  IsStartUp = false;
  GenerateCreateMenuDataListFromMasterData();
  for (const auto& mode : _screen->PartsModes()) {
    mode->Delete();
    mode->Init();
  }
  PutOn(chosen);
}

void CreateAvatarManager::OnBackKey() {
  // Who leaves before the city has answered comes home in the old clothes.
  if (!_screen->SaveButton().IsInteractable()) return;
  // In the preview the key only brings the menus back, so leaving takes a second press. After
  // that, a registration or a first avatar is asked about, and other visits end at once.
  if (!_screen->ShowsMenus()) return OpenCreateMenu();
  if (!_isRegisterAccount && !_isFirstBuckUp) return OnClickBack();
  ConfirmLeavingAsync().Forget();
}

Task<> CreateAvatarManager::ConfirmLeavingAsync() {
  const auto answer =
      co_await CarefulQuestion::AskAsync({.Message = Texts::AvatarCreateStopText()});
  // The editor may have gone while the question was open, so this is tested before OnClickBack
  // uses its members.
  if (answer.SelectOK && !IsDestroyed()) OnClickBack();
}

void CreateAvatarManager::OnClickBack() {
  // Over the title only this scene is unloaded; CreateOverTitleAsync is waiting for the instance
  // to go and returns to the title's code.
  if (_isRegisterAccount) return App::Current().Scenes().UnloadAsync(SceneName).Forget();
  SoundManager::Current().StopBgm(0);
  // That may be a friend's room, which has closed meanwhile.
  if (const SceneHistoryNode* previous = sceneTransition().PreviousScene())
    sceneTransition().GoTo(previous->SceneName, previous->Param, {.Otherwise = "MyRoom"});
}

}  // namespace Zorvan
