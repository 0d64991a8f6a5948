#include "app/core/StoredValue.h"
#include "app/economy/itembox/ItemBoxPrefs.h"
#include "app/emote/EmotePrefs.h"
#include "app/user/UserPrefs.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class PrefsXTest : public AppTest {
 protected:
  using Ints = std::vector<std::int32_t>;
  using Texts = std::vector<std::string>;
};

TEST_F(PrefsXTest, KeepsTheStoredForms) {
  PrefsX::SetLong("k", -5'000'000'000);
  EXPECT_EQ(PrefsX::GetString("k"), "-5000000000");
  PrefsX::SetDateTime("k", DateTime(2024, 1, 1, 10, 0, 0, 0, DateTime::Kind::Local));
  EXPECT_EQ(PrefsX::GetString("k"), "638397000000000000");
  EXPECT_EQ(PrefsX::GetDateTime("k"), DateTime(2024, 1, 1, 10));
  EXPECT_EQ(PrefsX::GetDateTime("k").GetKind(), DateTime::Kind::Unspecified);
  PrefsX::SetVector3("k", {0.1f, -2, 3.5f});
  EXPECT_EQ(PrefsX::GetString("k"), "0.1|-2|3.5");
  PrefsX::SetBoolArray("k", {true, false});
  EXPECT_EQ(PrefsX::GetString("k"), "True|False");
  EXPECT_FALSE(PrefsX::SetBoolArray("k", {}));
  EXPECT_EQ(PrefsX::GetBoolArray("k"), (std::vector{true, false}));
  EXPECT_EQ(PrefsX::GetBoolArray("missing", true, 2), (std::vector{true, true}));
  PrefsX::SetInt("flag", 2);
  EXPECT_TRUE(PrefsX::GetBool("flag"));
}

TEST_F(PrefsXTest, ReadsNumberListsWholeOrNotAtAll) {
  const struct {
    const char* Stored;
    Ints Read;
  } cases[] = {{"1|-2|3", {1, -2, 3}}, {" 1 |+2", {1, 2}}, {"1|x|3", {9}},
               {"1||3", {9}},          {"", {9}},          {"1|99999999999", {9}}};
  for (const auto& [stored, read] : cases) {
    PrefsX::SetString("k", stored);
    EXPECT_EQ(PrefsX::GetIntList("k", {9}), read) << stored;
  }
  PrefsX::SetIntList("k", {});
  EXPECT_EQ(PrefsX::GetIntList("k"), Ints());
  PrefsX::SetString("k", "1|2");
  EXPECT_EQ(PrefsX::GetVector3("k", {7, 7, 7}), (Vector3{7, 7, 7}));
  PrefsX::SetString("k", "1|2|3|4");
  EXPECT_EQ(PrefsX::GetVector3("k"), (Vector3{1, 2, 3}));
}

TEST_F(PrefsXTest, SplitsTextListsAtLineFeeds) {
  const struct {
    Texts Written, Read;
  } cases[] = {{{"a", "", "b"}, {"a", "", "b"}},
               {{"a", "", ""}, {"a"}},
               {{"a\nb"}, {"a", "b"}},
               {{}, {""}}};
  for (const auto& [written, read] : cases) {
    PrefsX::SetStringList("k", written);
    EXPECT_EQ(PrefsX::GetStringList("k"), read);
  }
  PrefsX::SetStringList("k", {"a", "b"}, ',');
  EXPECT_EQ(PrefsX::GetStringList("k"), Texts{"a,b"});
  EXPECT_EQ(PrefsX::GetStringList("missing", {"c"}), Texts{"c"});
}

TEST_F(PrefsXTest, UnreadableDatesAndFlagsAreErrors) {
  PrefsX::SetString("k", "abc");
  EXPECT_EQ(PrefsX::GetLong("k", 5), 5);
  EXPECT_THROW(PrefsX::GetDateTime("k"), std::runtime_error);
  EXPECT_THROW(PrefsX::GetBoolArray("k"), std::runtime_error);
}

TEST_F(PrefsXTest, PreferencesHaveTheirDefaults) {
  EXPECT_TRUE(Prefs::AllNotification.Get());
  EXPECT_EQ(Prefs::ItemBoxItemType.Get(), "List");
  EXPECT_FALSE(Prefs::IsStealthState.Exists());
  Prefs::IsStealthState.Set(true);
  Prefs::RecentUsedEmoteId.Set({3, 1});
  EXPECT_EQ(PrefsX::GetInt("IsStealthState"), 1);
  EXPECT_EQ(PrefsX::GetString("RECENT_USED_EMOTE_ID"), "3|1");
  Prefs::IsStealthState.Delete();
  EXPECT_FALSE(PrefsX::HasKey("IsStealthState"));
}

TEST_F(PrefsXTest, AStoredValueKeepsItsChangesUntilThePreferencesAreDeleted) {
  StoredValue<bool> news{Prefs::AllNotification};
  std::vector<std::pair<bool, bool>> heardAndKept;
  news.SubscribeChanges(
      nullptr, [&](bool isOn) { heardAndKept.emplace_back(isOn, Prefs::AllNotification.Get()); });
  news.Set(false);
  PrefsX::DeleteAll();
  EXPECT_EQ(heardAndKept, (std::vector<std::pair<bool, bool>>{{false, false}, {true, true}}));
  EXPECT_FALSE(Prefs::AllNotification.Exists());
  news.Set(false);
  EXPECT_FALSE(StoredValue<bool>(Prefs::AllNotification).Value());
}

}  // namespace
}  // namespace Zorvan
