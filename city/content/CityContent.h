#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "app/api/ops/expo/VirtualCpsRecords.h"
#include "app/api/ops/shop/ShopRecords.h"
#include "city/content/Calendar.h"
#include "city/performers/PerformerRow.h"
#include "city/speech/Sentence.h"
#include "engine/record/Record.h"

namespace Zorvan {

class Knowledge;
class Riddle;
struct AllMasterdata;

// A notice of the operator in both languages; Tag 1 is an event, 2 a known fault. The bodies come
// from its file.
struct Notice {
  RECORD(Notice,
         (int64_t, Id, Required), (int32_t, Tag), (String, Title, Required), (String, TitleEn),
         (String, File, Required), (String, Body), (String, BodyEn), (bool, LandingNotificationFlag),
         (String, BannerImagePath), (std::optional<int32_t>, DisplayPriority),
         (std::optional<int32_t>, SpawnPointId), (std::optional<DateTime>, PublicationDate),
         (int32_t, HoursBeforeOpening), (DateTime, PeriodDate));
};

// A page that people read in the browser: the terms of service, help.
struct Document {
  RECORD(Document,
         (String, Address, Required), (String, Title, Required), (String, TitleEn, Required),
         (String, Body, Required), (String, BodyEn, Required));
};

struct BannedWord {
  RECORD(BannedWord, (String, Word, Required));
};

struct RetiredItem {
  RECORD(RetiredItem, (int32_t, SourceItemId, Required), (int32_t, DestinationItemId, Required));
};

// A stream room that its building keeps open without a performer.
struct OpenStudio {
  RECORD(OpenStudio,
         (int32_t, BuildingId, Required), (int32_t, RoomNumber, Required),
         (int32_t, StyleId, Required), (String, Host, Required), (String, PortalText));
};

// Tutorial tips of type 0 are none.
struct ShopRow {
  RECORD(ShopRow,
         (int32_t, Id, Required), (String, Name, Required), (String, NameEn), (String, ResourceId),
         (String, ResourceIdEn), (int32_t, TutorialTipsTypeId), (DateTime, OpenAt),
         (DateTime, CloseAt));
};

// Items are master items; stocks and a user limit of 0 set none. A package without a name or a
// picture goes by those of its first item.
struct ShopPackageRow {
  RECORD(ShopPackageRow,
         (int32_t, Id, Required), (int32_t, ShopId, Required), (EnumShopTab, Tab), (String, Name),
         (String, NameEn), (String, ResourceId), (List<int32_t>, Items, Required),
         (int32_t, BasePrice), (int32_t, Price, Required), (int32_t, Stocks), (int32_t, UserLimit),
         (bool, BulkPurchase),
         (DateTime, OpenAt), (DateTime, CloseAt));
};

// A pack of the shop's currency that the app store sells for money.
struct CurrencyPack {
  RECORD(CurrencyPack,
         (int32_t, Id, Required), (String, ProductId, Required), (String, ThumbnailAddress),
         (int32_t, Price, Required), (int32_t, Amount, Required));
};

// What waits for newcomers in the present box.
struct WelcomePresent {
  RECORD(WelcomePresent,
         (int32_t, ItemId, Required), (String, Title), (String, TitleEn), (String, Text),
         (String, TextEn));
};

// What a badge is won for.
TEXT_ENUM(EnumBadgeGoal, (FRIENDS, 1), (VISITS, 2), (PURCHASES, 3), (PRESENTS, 4), (FURNITURE, 5),
          (SLIPS, 6), (PHRASES, 7));
struct BadgeGoal {
  RECORD(BadgeGoal,
         (int32_t, ItemId, Required), (EnumBadgeGoal, Goal, Required), (int32_t, Count, Required));
};

// What an NPC hands out when a row of its script names the group: each thing so many times.
struct NpcGift {
  RECORD(NpcGift, (int32_t, GroupId, Required), (int32_t, ItemId, Required),
         (int32_t, Amount, Required));
};

// What a draw of the shop gives to so many of those who have entered.
struct LotteryPrize {
  RECORD(LotteryPrize,
         (int32_t, LotteryId, Required), (int32_t, ItemId, Required), (int32_t, Winners, Required),
         (String, Title), (String, TitleEn), (String, Text), (String, TextEn));
};

// A regular of the Song House; a level is a usual score.
struct SongHouseSinger {
  RECORD(SongHouseSinger,
         (int32_t, Id, Required), (String, Name, Required), (int32_t, Level, Required),
         (List<int32_t>, Songs), (List<int32_t>, Outfit, Required));
};

// A performance that a regular has recorded, and what the others of the house give it every week.
struct SongHouseRecording {
  RECORD(SongHouseRecording,
         (int32_t, Id, Required), (int32_t, SingerId, Required), (int32_t, SongId, Required),
         (float, Score, Required), (int32_t, Views), (int32_t, Likes), (int32_t, Votes));
};

// What shows in a forum while no event is planned, by the clock. Planned events begin with the same
// film, one of the studio's.
struct ForumProgramme {
  RECORD(ForumProgramme,
         (int32_t, AreaId, Required), (String, Film, Required), (int32_t, EveryMinutes, Required),
         (int32_t, Minutes, Required));
};

// What two answers in the Expo's presentation lead to, and how many people of the city give them at
// the terminals on a usual weekend.
struct ExpoFuture {
  RECORD(ExpoFuture,
         (int32_t, Id, Required), (EnumZivazExpoVirtualCpsQuestion1Choice, Question1, Required),
         (EnumZivazExpoVirtualCpsQuestion2Choice, Question2, Required),
         (EnumZivazExpoVirtualCpsFuture, Future, Required), (int32_t, Visitors));
};

// What the Expo gives when the app asks for it, once to each.
struct ExpoItem {
  RECORD(ExpoItem, (int32_t, ItemId, Required), (int32_t, AreaId, Required));
};

// Somebody who answers questions, with the voice that does it; see speech/SpeakerVoice.h. What they
// know stands in talk/<id>.txt, and what everybody knows in talk/everybody.txt.
struct Talker {
  RECORD(Talker, (int32_t, Id, Required), (String, Voice, Required), (int32_t, Speaker));
};

// What the city is filled with: the master tables, which the apps download, and tables that only
// the server knows. All of it is text files that people edit; see city/README.md.
class CityContent : public std::enable_shared_from_this<CityContent> {
 public:
  // Reads masterdata/ and content/ below the folder. Master tables without a file are empty. What
  // comes back has no dates yet: see At. The seasons are terms of the calendar that never end.
  static std::shared_ptr<const CityContent> Load(const std::string& folder,
                                                 const std::vector<std::string>& openSeasons = {});
  // A copy with other master rows.
  std::shared_ptr<const CityContent> With(const std::function<void(AllMasterdata&)>& edit) const;
  // With the calendar's terms as they fall at this time; itself when they are so already.
  std::shared_ptr<const CityContent> At(DateTime now) const;

  const AllMasterdata& Master() const;
  // Grows whenever a master table changes.
  std::int32_t MasterdataVersion() const { return _masterdataVersion; }
  // Grows with each opening, and whenever a term of the calendar has ended and the tables name the
  // next one.
  std::int64_t TermsVersion() const { return _span.From.ToUnixMilliseconds() / 1000; }
  std::string MasterdataJson(std::int32_t version) const;

  // What is wrong in the tables and was left out, with file and line.
  std::vector<std::string> Mistakes;

  List<Notice> Notices;
  List<Document> Documents;
  List<BannedWord> BannedWords;
  List<RetiredItem> RetiredItems;
  List<OpenStudio> OpenStudios;
  List<ShopRow> Shops;
  List<ShopPackageRow> ShopPackages;
  List<CurrencyPack> CurrencyPacks;
  List<WelcomePresent> WelcomePresents;
  List<BadgeGoal> BadgeGoals;
  List<LotteryPrize> LotteryPrizes;
  List<NpcGift> NpcGifts;
  List<PerformerRow> Performers;
  List<SongHouseSinger> SongHouseSingers;
  List<SongHouseRecording> SongHouseRecordings;
  List<ForumProgramme> ForumProgrammes;
  List<ExpoFuture> ExpoFutures;
  List<ExpoItem> ExpoItems;
  // What the city understands when somebody says a phrase to show above their head.
  List<Sentence> SpokenPhrases;
  // By the id of a conversation NPC; none for one who is lost for words.
  std::shared_ptr<const Knowledge> KnowledgeOf(std::int32_t talkerId) const;
  // By the id of a riddle room's event; none for one that nobody has thought up.
  std::shared_ptr<const Riddle> RiddleOf(std::int32_t eventId) const;

 private:
  struct Tables;
  template <class T>
  List<T> Read(const std::string& path);
  // Without it the row with this id is left out.
  bool HasFile(const std::string& table, std::int64_t id, const std::string& file);
  void LoadMasterdata(const std::string& folder);
  void LoadNotices(const std::string& path);
  void LoadTalkers(const std::string& folder);
  void LoadRiddles(const std::string& folder);

  std::map<std::int32_t, std::shared_ptr<const Knowledge>> _talkers;
  std::map<std::int32_t, std::shared_ptr<const Riddle>> _riddles;
  Calendar _calendar;
  std::shared_ptr<Tables> _tables;
  std::int32_t _masterdataVersion = 0;
  // As the files have it, where the dates are worked out; and how long those hold.
  std::shared_ptr<const CityContent> _written;
  Calendar::Span _span;
};

}  // namespace Zorvan
