/*
 * Checks the data behind an avatar: which parts are built from what is worn, how avatars are
 * copied, stored, migrated and fetched, and how items are named. Most tests use the logged-in
 * account of AvatarTest and compare lists of master item ids, in which the order counts. Where the
 * city takes part, its answers are scripted before the request and its log is counted afterwards.
 * The two tests without the fixture only parse text.
 */
#include "app/api/ops/character/CharacterRecords.h"
#include "app/avatar/data/AvatarDataUtils.h"
#include "app/avatar/data/AvatarDetailsProvider.h"
#include "app/avatar/data/AvatarEquipData.h"
#include "app/avatar/data/NPCAvatarDataFactory.h"
#include "app/avatar/unused/AvatarServerNetworkClientManager.h"
#include "app/core/CharacterNameOffsetFactorDataBase.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterAvatarPartController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/tables/SoundTables.h"
#include "app/user/AvatarDataExtension.h"
#include "app/user/AvatarDataLoader.h"
#include "app/user/AvatarDataMigrator.h"
#include "app/user/MasterAvatarPartDataExtension.h"
#include "engine/store/FileStore.h"
#include "tests/app/avatar/AvatarTest.h"

namespace Zorvan {

namespace {

using namespace Wardrobe;
using Items = std::vector<std::int32_t>;

class AvatarDataTest : public AvatarTest {};

TEST_F(AvatarDataTest, PartsResolveToOneOfEachCategory) {
  // Worn is the input; the other members are what must come out. The defaults describe the
  // ordinary body without a skin of its own.
  struct Case {
    Items Worn, Built;
    std::string Body = "ch004_bdy_001";
    bool HasSkin = false;
  };
  // Bob comes after ShortHair in the same category and replaces it. Overall ousts Shirt and Jeans,
  // and Socks are dropped as well. Cat brings a whole body, so neither the other parts nor the
  // skin are used, and Robot after it changes nothing.
  for (const Case& c :
       std::vector<Case>{{{NoPart}, {}},
                         {{ShortHair, Shirt, Bob, DarkSkin}, {Bob, Shirt}, "ch004_bdy_001", true},
                         {{Shirt, Overall, Jeans, Socks, Sneakers}, {Overall, Sneakers}},
                         {{DarkSkin, Shirt, Cat, Glasses, Robot}, {}, "avatar/allinone/cat.glb"}}) {
    const AvatarEquipData data(Wearing(c.Worn));
    Items built;
    for (const auto& equip : data.EquipItems) built.push_back(equip.Part.ItemId);
    EXPECT_EQ(built, c.Built);
    EXPECT_EQ(data.BodyAssetPath, c.Body);
    EXPECT_EQ(data.Skin.has_value(), c.HasSkin);
  }
}

TEST(AvatarColumnsTest, ExclusionsAreSplitAtTheirSeparator) {
  using Texts = std::vector<std::string>;
  EXPECT_EQ(MasterAvatarPartExtensions::SplitIds(""), Texts{});
  // Three separators make four pieces, and the empty ones are kept, including the one after the
  // last separator.
  EXPECT_EQ(MasterAvatarPartExtensions::SplitIds("3##12#"), (Texts{"3", "", "12", ""}));
  // Categories may be given by name or by number, here 11 for Socks. The lower-case name and the
  // empty piece at the end add nothing.
  EXPECT_EQ(MasterAvatarPartDataExtension::FromString("Tops#11#tops#"),
            (std::vector{EnumAvatarPartCategory::Tops, EnumAvatarPartCategory::Socks}));
}

TEST_F(AvatarDataTest, TryingOnChangesACloneAndOnlyOnePart) {
  const Avatar own = *Own().Avatar;
  Avatar tried = AvatarDataExtension::Clone(own);
  // Bob takes the place of the hair worn so far, NoPart changes nothing, and Glasses, which
  // replace no part, go to the end.
  for (const int item : {Bob, NoPart, Glasses}) AvatarDataExtension::ReplacePart(tried, item);

  Items expected = ItemsOf(own);
  std::ranges::replace(expected, ShortHair, Bob);
  expected.push_back(Glasses);
  EXPECT_EQ(ItemsOf(tried), expected);
  EXPECT_TRUE(own.AvatarParts[0].ItemDetails);
  // The part put on for trial carries no details of an owned copy, while the original keeps its
  // own. The clone's changes do not reach back.
  EXPECT_FALSE(tried.AvatarParts[0].ItemDetails);
}

TEST_F(AvatarDataTest, TheFileKeepsTheWornCopyAndPassesOverItsOlderForm) {
  Avatar avatar = Wearing({PhotoShirt, PhotoShirt, NoPart});
  // Only the first of the two shirts gets these details, so the id and photo found in the file
  // must come from that copy.
  avatar.AvatarParts.Edit()[0].ItemDetails = AvatarPartItemDetails{
      .ItemId = "second", .GiftedItemInfo = GiftedItemInfo{.PhotoUrl = "http://city.test/2.png"}};
  AvatarDataLoader::SaveLocal(AvatarDataExtension::ToAvatarEquipItems(avatar));

  const CreateAvatarData saved = *AvatarDataLoader::LoadLocalData();
  // NoPart is not written, but both shirts are. Turned back into parts, the two become one.
  ASSERT_EQ(saved.EquipItems.size(), 2u);
  EXPECT_EQ(saved.EquipItems[0].ItemDetailsId, "second");
  EXPECT_EQ(saved.EquipItems[0].PhotoUrl, "http://city.test/2.png");
  EXPECT_EQ(*saved.EquipItems[0].HidePos, std::vector<std::string>{"torso_obj"});
  EXPECT_EQ(AvatarDataExtension::ToAvatarParts(saved).size(), 1u);

  // A bare list is the older form and loads as no data, whereas text that is not JSON throws.
  // Callers have to expect both.
  Platform::Current().Data().Write("Data/AvatarEquipData.json", "[]");
  EXPECT_FALSE(AvatarDataLoader::LoadLocalData());
  Platform::Current().Data().Write("Data/AvatarEquipData.json", "{oops");
  EXPECT_THROW(AvatarDataLoader::LoadLocalData(), JsonError);
}

TEST_F(AvatarDataTest, AppAndCityAgreeOnRetiredItemsAlsoInTheOldestAvatars) {
  // An empty list would let the loop below pass without testing anything.
  ASSERT_FALSE(DemoContent()->RetiredItems.empty());
  for (const RetiredItem& retired : DemoContent()->RetiredItems) {
    // The avatar has its parts only as text, and wears both the retired item and its successor.
    // Migrating puts the successor in the first place and drops the later duplicate, leaving two
    // parts.
    const CreateAvatarData text{{{retired.SourceItemId}, {Shirt}, {retired.DestinationItemId}}};
    Avatar legacy{.Details = text.ToJsonText()};
    EXPECT_TRUE(AvatarDataMigrator::Migrate(legacy));
    EXPECT_EQ(ItemsOf(legacy), (Items{retired.DestinationItemId, Shirt}));
    // The text names no owned copy, so the request is sent with an empty item id.
    EXPECT_EQ(AvatarData::CreateUpdateRequestPartsFromAvatar(legacy)[0].ItemId, "");
    // Nothing is left to replace, so a second run reports no change.
    EXPECT_FALSE(AvatarDataMigrator::Migrate(legacy));
  }
}

TEST_F(AvatarDataTest, ARetiredItemIsReplacedInTheCityAtTheNextLogin) {
  const Items before = ItemsOf(*Own().Avatar);
  // Sets the account back to item 1911, both among the owned items and among the worn parts, so
  // that the login has something to replace.
  Town.Edit([](Database& db) {
    db.Run("UPDATE items SET master_item_id = 1911 WHERE master_item_id = 2011");
    db.Run("UPDATE avatar_parts SET master_item_id = 1911 WHERE master_item_id = 2011");
  });
  for (int login = 0; login < 2; ++login) {
    Restart();
    App().Tap("guestLoginButton");
    App().Until([&] { return App().SceneName() == "MyRoom"; }, "the room");
    EXPECT_EQ(ItemsOf(*Own().Avatar), before);
    // The log is not cleared between the logins, so the second one must find the avatar already up
    // to date and send nothing.
    EXPECT_EQ(Asked("/character/updateAvatar"), 1u);
  }
}

TEST_F(AvatarDataTest, FourAvatarsAreAskedForAtOnceAndAFailureFreesItsPlace) {
  using namespace AvatarDetailsProvider;
  const char* path = "/character/getProfileDetail";
  Town.Script().ForgetRequests();
  // The first answer takes one second and the later ones five, so exactly one place becomes free
  // while the test is watching.
  Town.Script().Once(path, CityScript::Late(1));
  Town.Script().Always(path, CityScript::Late(5));
  std::vector<Task<Box<Avatar>>> strangers;
  for (int i = 0; i < 6; ++i) strangers.push_back(RequestAvatarDetailAsync("nobody"));
  // The account's own avatar is there at once, although six requests are already waiting for their
  // turn.
  EXPECT_EQ(RequestAvatarDetailAsync(Own().ID).Result(), Own().Avatar);

  App().Step(0.5);
  // Four of the six are under way after half a second. At 1.5 seconds the first has ended and a
  // fifth has gone out.
  EXPECT_EQ(Asked(path), 4u);
  App().Step(1);
  EXPECT_EQ(Asked(path), 5u);
  // Failed requests give an empty avatar and open no dialog, so callers have to check the result.
  for (const auto& stranger : strangers) EXPECT_FALSE(Await(stranger));
  EXPECT_TRUE(CanExecuteNewRequest());
  EXPECT_FALSE(App().Find("okButton"));
  EXPECT_EQ(Await(CreateDefaultAvatarAsync())->AvatarParts.size(), 12u);
}

TEST_F(AvatarDataTest, BotsAreDressedWhileAnAreaHasLoadedTheirClothes) {
  // Before the factory has loaded its data there is no bot to hand out, and the result is empty.
  EXPECT_FALSE(Await(AvatarDetailsProvider::RequestRandomAsync()));
  Await(NPCAvatarDataFactory::InitializeAsync());
  const Box<Avatar> one = Await(AvatarDetailsProvider::RequestRandomAsync());
  // One of a bot's parts does not become an equipped item, hence one fewer.
  EXPECT_EQ(AvatarEquipData(*one).EquipItems.size(), one->AvatarParts.size() - 1);
  EXPECT_NE(one, Await(AvatarDetailsProvider::RequestRandomAsync()));
  NPCAvatarDataFactory::CleanUp();

  AssetLoader& files = AssetLoader::Current();
  // Damaged only after CleanUp, so that the second initialization has to read the file again. It
  // must not throw, but leaves no bots and records one failure.
  files.AddFile(files.Resolve(NPCAvatarDataFactory::DATA_KEY).value(), "damaged");
  Await(NPCAvatarDataFactory::InitializeAsync());
  EXPECT_FALSE(Await(AvatarDetailsProvider::RequestRandomAsync()));
  // Takes the expected failure out of the list while counting it.
  EXPECT_EQ(std::exchange(App().Failures, {}).size(), 1u);
}

TEST_F(AvatarDataTest, AnItemsMusicLastsItsDaysAndIsAnnouncedOnce) {
  Give(Firefly, "firefly");
  // The id that is not in the inventory is passed over, and the next one decides.
  const auto music = AvatarDataUtils::TryGetValidAvatarPartBgm({"unknown", "firefly"});
  ASSERT_TRUE(music);
  EXPECT_EQ(music->MasterBgm->Id, 6);
  // The 30 days run from the creation of the owned copy and not from the moment it is asked about.
  EXPECT_EQ(music->ExpireTime,
            Own().ItemInventory.TryGetItemByItemId("firefly")->CreatedAt.AddDays(30));

  Avatar old = Wearing({Firefly, Firefly});
  // Created 31 days ago, the copy is one day past its 30.
  old.AvatarParts.Edit()[0].ItemDetails =
      AvatarPartItemDetails{.CreatedAt = TestCityTime.AddDays(-31)};
  EXPECT_FALSE(AvatarDataExtension::TryGetValidAvatarPartBgm(old));

  // The notice ends only when its button is tapped, so it must not be awaited before that. Firefly
  // is listed twice, yet one tap has to be enough.
  const Task<> notice = AvatarDataUtils::ShowGetAvatarPartWithSoundAsync({Shirt, Firefly, Firefly});
  App().WaitForText("オルゴール");
  App().Tap("okButton");
  Await(notice);
}

TEST_F(AvatarDataTest, ItemsAreNamedAndToldApart) {
  using namespace MasterItemExtensions;
  MasterItem item{.Id = 1,
                  .Name = "【send_user_name】より",
                  .ItemType = 14,
                  .AddressS = "own.png",
                  .Tags = "Emote,group_emote, emote"};
  // The group tag wins over the plain emote tags on either side of it.
  EXPECT_EQ(GetTagType(item), ItemTagType::GroupEmote);
  // The item has an address of its own, but type 14 does not use it; as type 17 the same item
  // does.
  EXPECT_EQ(ThumbnailAddress(item), "");
  EXPECT_TRUE(IsShowDetail(item));
  EXPECT_EQ(GetItemNameWithSubstitutedUsernames(item, GiftedItemInfo{.FromUserName = "レン"}),
            "レンより");
  item.ItemType = 17;
  EXPECT_EQ(ThumbnailAddress(item), "own.png");
  EXPECT_EQ(ItemTypeName(item), "");
  EXPECT_FALSE(IsShowDetail(item));
  EXPECT_TRUE(IsInitial(*MasterDataManager::Current().Item->GetRecord(ShortHair)));
}

TEST(CharacterNameOffsetTest, TheFirstNameThatFitsCounts) {
  const auto offsets = CharacterNameOffsetFactorDataBase::FromFile(
      "set fixed=robot\navatar name=cat factor=2\navatar name=big factor=3\n", "offsets");
  // Both "cat" and "big" occur in this name. The entry for cat stands first in the text, so the
  // factor is 2 and not 3.
  EXPECT_EQ(offsets->GetFactor("big_cat(Clone)"), 2);
  // A name that matches no entry gets the default factor.
  EXPECT_EQ(offsets->GetFactor("dog"), 0.7f);
  EXPECT_TRUE(offsets->IsFixedOffsetCharacter("robot(Clone)"));
  EXPECT_FALSE(offsets->IsFixedOffsetCharacter("cat"));
}

TEST_F(AvatarDataTest, TheAvatarServerTellsOfNewerVersions) {
  auto* check = SceneObject::Create("check")->Add<AvatarServerNetworkClientManager>();
  const auto ended = [&] { App().Until([&] { return check->IsFinish(); }, "the check"); };
  check->StartApiCheckaseet(0.5f);
  EXPECT_TRUE(check->IsProc());
  ended();
  EXPECT_TRUE(check->IsSuccess() && check->IsNewAsset());
  EXPECT_NE(check->DownloadUrl(), "");
  // The version is passed in as a number but has to be sent as text.
  EXPECT_EQ(*Town.Script().Requests("/avatar-server/api/user/checkasset")[0].Body,
            R"({"asset_version":"0.5"})");

  check->StartApiCheckver(1);
  ended();
  // For version 1 the app itself is current while newer assets are still reported, so the two
  // answers are independent.
  EXPECT_TRUE(check->IsSuccess() && !check->IsNewAppli() && check->IsNewAsset());

  // A page that is not JSON and a lost connection must both end the check. The earlier finding of
  // a new asset has to be cleared, or it would pass for the result of the failed check.
  for (const auto& answer : {CityScript::Status(200, "<html>"), CityScript::NoConnection()}) {
    Town.Script().Once("/avatar-server/api/user/checkasset", answer);
    check->StartApiCheckaseet(0.5f);
    ended();
    EXPECT_FALSE(check->IsSuccess() || check->IsNewAsset() || check->IsProc());
  }
}

}  // namespace

}  // namespace Zorvan
