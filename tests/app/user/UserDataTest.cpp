/*
 * Checks what the app remembers of its user: account and settings across runs, what signing out
 * erases, how the selected character follows the server, and when emotes count as new. The storage
 * tests start an app on a temporary folder and, for a second run, start another on the same one.
 * The others work on the signed-in user, whose updates also write local files that the loaders
 * read back, so the order of saving, reloading and checking matters.
 */
#include "app/api/client/ApiManager.h"
#include "app/api/ops/character/Character.h"
#include "app/api/ops/system/SystemRecords.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/user/AvatarDataLoader.h"
#include "app/user/CharacterData.h"
#include "app/user/EmoteDataLoader.h"
#include "app/user/MasterAvatarPartManager.h"
#include "app/user/NewsDataLoader.h"
#include "app/user/SignedIn.h"
#include "app/user/SystemFlags.h"
#include "app/user/UserData.h"
#include "app/user/UserSettings.h"
#include "engine/store/FileStore.h"
#include "engine/store/ReadFile.h"
#include "tests/app/assets/AssetTownTest.h"

namespace Zorvan {
namespace {

class UserDataTest : public AssetTownTest {
 protected:
  UserDataTest() {
    MainSystem& main = *MainSystem::Instance();
    // The base constructor has run by now, and the part manager needs the master data that it
    // fills itself from.
    main.MasterAvatarPartManager = std::make_unique<MasterAvatarPartManager>();
    main.MasterAvatarPartManager->UpdateData(*main.MasterData);
  }

  UserData& User() { return SignedIn::User(); }
  CharacterData& Selected() { return *User().CharacterData; }
  static Box<Character> NewCharacter(List<AvatarPart> parts, bool isOfficial = false) {
    return Character{.CharacterId = "c1",
                     .CharacterCode = 42,
                     .Avatar = Avatar{.AvatarId = "a1", .AvatarParts = std::move(parts)},
                     .CharacterPublicProfile = CharacterPublicProfile{
                         .CharacterName = "Mio", .Profile = "Hello", .IsOfficial = isOfficial}};
  }
};

// What one run of the app leaves for the next.
TEST(UserStorageTest, AccountAndSettingsOutliveTheApp) {
  const TemporaryFolder folder;
  const PlatformOptions options{.Folder = folder.Path()};
  {
    // The app ends with this block, so whatever the second one reads must have come from the
    // folder.
    AppDriver app(options);
    UserData user;
    EXPECT_FALSE(user.HasGuestAuthData());
    EXPECT_TRUE(UserSettings::Current().IsJa());
    user.SetLogInState("u1", true);
    user.SaveGuestAuthData("guest-id", "guest-password");
    UserSettings& settings = UserSettings::Current();
    settings.LoginAccessToken.Set("session-token");
    settings.IsStealthState.Set(true);
    settings.LiveAudioInputMode.Set(LiverAudioInputMode::External);
    settings.InAppNotificationAllowable.Set(InAppNotificationKind::None);
    // "a" is enabled twice and must simply be on, "b" is switched off again, and "c" comes after
    // that removal. The next run has to find a and c on and b off.
    settings.EnableNotification("a");
    settings.EnableNotification("b");
    settings.EnableNotification("a");
    settings.DisableNotification("b");
    settings.EnableNotification("c");
  }
  {
    AppDriver app(options);
    const UserData user;
    EXPECT_EQ(user.ID(), "u1");
    EXPECT_FALSE(user.IsIDaaSRegistered());
    EXPECT_EQ(user.GetGuestAuthData(),
              std::pair(std::string("guest-id"), std::string("guest-password")));
    const UserSettings& settings = UserSettings::Current();
    EXPECT_EQ(settings.LoginAccessToken.Value(), "session-token");
    EXPECT_TRUE(settings.IsStealthState.Value());
    EXPECT_EQ(settings.LiveAudioInputMode.Value(), LiverAudioInputMode::External);
    // This kind can't be switched off.
    EXPECT_EQ(settings.InAppNotificationAllowable.Value(), InAppNotificationKind::EquipSoundEnd);
    EXPECT_TRUE(settings.GetEnabledNotification("a"));
    EXPECT_FALSE(settings.GetEnabledNotification("b"));
    EXPECT_TRUE(settings.GetEnabledNotification("c"));
  }
  // Nothing secret lies among the ordinary settings.
  const std::string preferences = ReadFile(folder / "preferences.db").value();
  // Finding this key shows that the file really holds the settings, without which the missing
  // secrets below would prove nothing.
  EXPECT_NE(preferences.find("UserData.IdForTitle"), std::string::npos);
  for (const char* secret : {"guest-id", "guest-password", "session-token"}) {
    EXPECT_EQ(preferences.find(secret), std::string::npos) << secret;
  }
}

TEST(UserStorageTest, AnAccountThatCantBeStoredIsNone) {
  const TemporaryFolder folder;
  AppDriver app({.Folder = folder.Path()});
  UserData user;
  // Nothing can be written in the place of this folder.
  std::filesystem::create_directories(folder / "credentials/x");
  EXPECT_THROW(user.SaveGuestAuthData("guest-id", "guest-password"), std::system_error);
  // The failed save must not linger in memory either, or the app would go on with an account that
  // the next run can't find.
  EXPECT_FALSE(user.HasGuestAuthData());
}

TEST_F(UserDataTest, SigningOutForgetsTheUser) {
  User().SaveGuestAuthData("guest-id", "guest-password");
  User().SetLogInState("u1", true);
  User().SetIdaasQvIdLinked(true);
  UserSettings::Current().LoginAccessToken.Set("token");
  ApiManager::SetAccessToken("token");
  SystemFlags::Update(List<SystemFlagData>{
      {.Label = SystemFlags::FLAG_NAME_TERMS_OF_SERVICE_VERSION, .Value = "3"}});
  NewsDataLoader::LocalDataSave({5, 6});
  // This also writes the avatar to a local file, which is why its absence is checked after Clear.
  Selected().UpdateCharacterData(NewCharacter({}));
  const auto icon = std::make_shared<Texture>(2, 2);
  // The test shares the texture, so the object is still there to be asked after Clear. IsDestroyed
  // then tells that its content was given up and not merely one reference.
  Selected().Icon.Set(std::make_shared<ProfileImage>("icon.png", icon));

  User().Clear();
  EXPECT_EQ(User().ID(), "");
  EXPECT_FALSE(User().HasGuestAuthData());
  EXPECT_FALSE(User().IsIDaaSRegistered());
  EXPECT_FALSE(User().IsIdaasQvIdLinked());
  EXPECT_EQ(UserSettings::Current().LoginAccessToken.Value(), "");
  EXPECT_EQ(ApiManager::Settings().AccessToken, "");
  // The next user has agreed to nothing yet.
  EXPECT_EQ(SystemFlags::GetFlagValue(SystemFlags::FLAG_NAME_TERMS_OF_SERVICE_VERSION), "");
  // An emptied list of news reads as a single -1 and not as an empty list.
  EXPECT_EQ(NewsDataLoader::LoadLocalData(), std::vector<std::int64_t>{-1});
  EXPECT_FALSE(AvatarDataLoader::LoadLocalData()) << "whoever registers next would begin with it";
  EXPECT_EQ(Selected().ID, "");
  EXPECT_TRUE(icon->IsDestroyed());
}

TEST_F(UserDataTest, FlagsAreToldOnlyWhenTheyChange) {
  std::vector<std::string> changes;
  SystemFlags::SystemFlagUpdatedObservable().Subscribe([&](const SystemFlags::Change& change) {
    changes.push_back(change.FlagName + change.FlagValue);
  });
  // Setting "1" a second time is no change, so three calls give two notices, each joined from name
  // and value.
  for (const char* value : {"1", "1", "3"}) SystemFlags::SetFlagValue("tips", value);
  EXPECT_EQ(changes, (std::vector<std::string>{"tips1", "tips3"}));
}

TEST_F(UserDataTest, TheSelectedCharacterFollowsTheServer) {
  Selected().UpdateCharacterData(
      NewCharacter({{.MasterItemId = 4002}, {.MasterItemId = 5001}}, true));
  EXPECT_EQ(Selected().Name.Value(), "Mio");
  EXPECT_TRUE(Selected().IsOfficial());
  // The authority is assigned apart from the character data. It therefore outlives the update
  // further down, which takes IsOfficial away.
  Selected().AssignAuthority(SystemAuthority::AreaManager);
  EXPECT_TRUE(Selected().IsGM() && Selected().IsAreaModerator());

  // The avatar editor finds the hat; an emote is no part of an avatar.
  const auto avatar = AvatarDataLoader::LoadLocalData();
  ASSERT_TRUE(avatar);
  ASSERT_EQ(avatar->EquipItems.size(), 1u);
  EXPECT_EQ(avatar->EquipItems[0].PartsID, 4002);
  EXPECT_EQ(avatar->EquipItems[0].DataPath, "avatar/head/straw_hat.glb");
  // The raw text is compared, since the names and the order of the fields are what is stored on
  // disk.
  const std::string file = *Platform::Current().Data().Read("Data/AvatarEquipData.json");
  EXPECT_TRUE(file.starts_with(R"({"_equipItems":[{"_partsID":4002,"_itemCategory":14,)")) << file;
  EXPECT_TRUE(file.ends_with(R"("_colorIndex":0,"_itemDetailsId":"","_photoUrl":""}]})")) << file;

  Selected().UpdateCharacterData(NewCharacter({}, false));
  EXPECT_FALSE(Selected().IsOfficial());
  EXPECT_TRUE(Selected().IsGM());
}

TEST_F(UserDataTest, PicturesStayWithTheirCharacter) {
  Selected().UpdateCharacterData(NewCharacter({}));
  Selected().Icon.Set(std::make_shared<ProfileImage>("icon.png", std::make_shared<Texture>(2, 2)));
  // The ID is still "c1", so the icon stays although the data was replaced.
  Selected().UpdateCharacterData(NewCharacter({}));
  EXPECT_EQ(Selected().Icon.Value()->Path, "icon.png");
  Character another = *NewCharacter({});
  another.CharacterId = "c2";
  Selected().UpdateCharacterData(another);
  // Another ID drops the picture, but Icon still holds an object with an empty path and not null,
  // so callers can read Path without a check.
  EXPECT_EQ(Selected().Icon.Value()->Path, "");
}

TEST_F(UserDataTest, AnEmoteIsNewUntilTheUserHasSeenIt) {
  const std::vector<std::int64_t> fromTheStart = EmoteDataLoader::LoadLocalData();
  EXPECT_FALSE(fromTheStart.empty());
  EXPECT_FALSE(User().CheckNewEmoteNewState());
  std::vector<ItemDetails> items;
  // The inventory is filled with exactly the emotes known from the start, so owning them makes
  // none of them new.
  for (const std::int64_t id : fromTheStart) {
    items.push_back({.ItemId = std::to_string(id), .MasterItemId = static_cast<int>(id)});
  }
  Selected().ItemInventory.UpdateInventory(items);
  EXPECT_FALSE(User().CheckNewEmoteNewState());

  // An empty saved list means that nothing has been seen, so the owned emotes are new. Clearing is
  // different: without a file the list from the start applies again, and nothing is new.
  EmoteDataLoader::LocalDataSave({});
  EXPECT_TRUE(User().CheckNewEmoteNewState());
  EmoteDataLoader::ClearLocalData();
  EXPECT_FALSE(User().CheckNewEmoteNewState());

  // A file that can't be read counts as empty.
  Platform::Current().Data().Write("Data/emoteLocalData.json", "[]");
  EXPECT_TRUE(User().CheckNewEmoteNewState());
  // What was withdrawn is shown nowhere.
  Master.MasterEmotes.Edit().clear();
  // The tables are loaded again so that the manager answers from the emptied list.
  MasterDataManager::Current().Invalidate();
  MasterDataManager::Current().InitAsync().Result();
  EXPECT_FALSE(User().CheckNewEmoteNewState());

  User().SetLogInState("u1", false);
  // A login under another ID brings back the list from the start, in place of the unreadable file
  // that the first user left.
  User().KeepLogin("u2", "");
  EXPECT_EQ(EmoteDataLoader::LoadLocalData(), fromTheStart);
}

TEST_F(UserDataTest, APartOfTheAvatarBringsNewEmotes) {
  const int lantern = 4011, hat = 4002;
  const int emote = Master.MasterEmotes[0].Id;
  // Ties the emote to the lantern, so that wearing the lantern is enough to have it.
  Master.MasterEmotesGroup.Add({.Id = 1, .EmotesId = emote, .UsableItemsId = lantern});
  MasterDataManager::Current().Invalidate();
  MasterDataManager::Current().InitAsync().Result();
  // With nothing marked as seen, only having an emote decides: the hat brings none, the lantern
  // brings one.
  EmoteDataLoader::LocalDataSave({});
  const auto wear = [this](int item) {
    Selected().UpdateAvatarData(Avatar{.AvatarParts = {{.MasterItemId = item}}});
  };
  wear(hat);
  EXPECT_FALSE(User().CheckNewEmoteNewState());
  wear(lantern);
  EXPECT_TRUE(User().CheckNewEmoteNewState());
}

}  // namespace
}  // namespace Zorvan
