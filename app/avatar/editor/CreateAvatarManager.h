#pragma once

#include <optional>

#include "app/avatar/editor/data/CreateAvatarUserDataManager.h"
#include "app/core/SingletonComponent.h"
#include "app/ui/MainServices.h"
#include "app/user/EnteredProfile.h"
#include "engine/assets/Element.h"

namespace Zorvan {

class CreateAvatarScreen;
class UnderSlideMenu;

enum class CreateAvatarMenuState { CharacterEdit, AvatarEdit, CostumeEdit, AccessoriesEdit };

// A category that can't be worn, and the name of what rules it out.
struct ExclusionItem {
  EnumItemCategory Category;
  std::string Name;

  bool operator==(const ExclusionItem&) const = default;
};

// The avatar editor. From the city it is a scene of its own and saves to the server; during
// registration it lies over the title and hands the avatar to the login.
class CreateAvatarManager : public SingletonComponent<CreateAvatarManager>, private MainServices {
 public:
  static constexpr const char* SceneName = "Create";
  static constexpr const char* Music = "bgm/0038_BGM_Avatar_create.mp3";

  // Set before the scene is loaded, by a registration; the source ends when the avatar is saved.
  struct Registration {
    EnteredProfile UserData;
    Zorvan::CompletionSource<> CompletionSource;
  };
  static std::optional<Registration>& PendingRegistration();
  // For the title: false when the user has left without saving. The editor is gone by then.
  static Task<bool> CreateOverTitleAsync(EnteredProfile userData,
                                         std::function<void()> onOpened);
  // That copy of an item if the player has it, else their first; none without any.
  static Box<ItemDetails> OwnedCopy(std::int32_t masterItemId, std::string_view itemId = {});

  explicit CreateAvatarManager(Ref<CreateAvatarScreen> screen);
  ~CreateAvatarManager() override;

  // All that the user may wear.
  std::vector<CreateMenuData> MenuItems;
  CreateAvatarUserDataManager UserDataManager;
  std::shared_ptr<const CreateAvatarMotionBase> MotionDatas;
  std::vector<ExclusionItem> ExclusionList;

  CreateAvatarMenuState State = CreateAvatarMenuState::CharacterEdit;
  // The menu that shows; the camera follows it.
  EnumMenuCategory MenuType = EnumMenuCategory::Character;
  EnumMenuCategory SaveMenuType = EnumMenuCategory::Character;
  // The preview stands and wears the saved avatar.
  bool IsStartUp = false;
  bool IsisStartEditMenu = false;
  bool IsRegistering() const { return _isRegisterAccount; }
  // Until the user has confirmed a first avatar.
  bool IsFirst() const;
  void SetIsFirst(bool isFirst);

  // --- Modes.
  void OnClickChangeMenu(CreateAvatarMenuState state);
  void ChangeAvatarMenu(bool on);
  void ChangeCostumeMenu(bool on);
  void ChangeAccessoriesMenu(bool on);
  // The whole figure without menus, and back.
  void OpenPreviewMenu();
  void OpenCreateMenu();
  UnderSlideMenu& Palette() const;

  // Makes the body that SelectCharacterManager shows the one that is dressed.
  void TakeSelectedCharacter();
  // Fills the menus and puts on the saved avatar.
  Task<> EquipStartUpAsync();

  // --- Selections.
  void SetEquipData(const CreateMenuData& entry, const CreateAvatarEquipItem& equip) {
    UserDataManager.SetEquipData(entry, equip);
  }
  void DeleteEquipData(const CreateAvatarEquipItem& equip) {
    UserDataManager.DeleteEquipData(equip);
  }
  void ChangeEyebrow(std::string_view dataPath);
  // Gives back the look that the user began with.
  void OnClickReset();
  // The menus take off what clashes by themselves, so nothing calls this.
  void FillExclusionList();

  // 0 hides the banners.
  void ShowCollabo(std::int64_t collaboId);
  void HideCollabo() { ShowCollabo(0); }
  std::string GetCollaboThumbnailPath(std::int64_t collaboId) const;
  std::vector<std::int64_t> GetOpenCollaboIds() const;

  static void OpenFilterDialog();
  void SetFilterString(std::string text) { _filterString = std::move(text); }
  bool IsFilter() const { return !_filterString.empty(); }

  void OnclickSave();
  void OnClickBack();

 protected:
  void OnCreate() override;
  void OnFirstFrame() override { Setup().Forget(); }
  void OnDestroyed() override;

 private:
  // Asks before a first avatar is lost.
  void OnBackKey();
  Task<> ConfirmLeavingAsync();
  Task<> Setup();
  void ReadSavedAvatar();
  void GenerateCreateMenuDataListFromMasterData();
  void ConnectControls();
  Task<> StartUpAsync();
  void OnEquipChanged();

  void PutOn(const std::vector<CreateAvatarEquipItem>& worn);
  Task<> SaveAsync();
  Task<> ProcSave();
  Task<> TakeOffWhatIsGoneAsync();

  Ref<CreateAvatarScreen> _screen;
  std::vector<CreateAvatarEquipItem> _saveEquipItem;
  CancelSource _avatarPartBgmCts;
  std::string _filterString;
  bool _isFirstBuckUp = false;
  bool _isRegisterAccount = false;
};

}  // namespace Zorvan
