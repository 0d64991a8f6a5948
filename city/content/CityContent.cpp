#include "city/content/CityContent.h"

#include <sys/stat.h>

#include <algorithm>
#include <filesystem>
#include <mutex>
#include <stdexcept>

#include "app/masterdata/AllMasterdata.h"
#include "city/content/TableFile.h"
#include "city/content/TableText.h"
#include "city/store/CityDay.h"
#include "city/talk/MainWords.h"
#include "city/talk/Riddle.h"
#include "engine/json/Json.h"
#include "engine/platform/InProject.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {

namespace {

// 0 when there is no such file.
std::int32_t ChangeTime(const std::string& path) {
  struct stat file {};
  return stat(path.c_str(), &file) == 0 ? static_cast<std::int32_t>(file.st_mtime) : 0;
}

// The fixed texts of the screens in both languages; rows of the table's own file come first. Tells
// when one of their lists was last changed.
std::int32_t AddAppTexts(AllMasterdata& tables) {
  static constexpr struct {
    const char* Key;
    const char* Japanese;
    const char* English;
    std::string_view List;
  } texts[] = {
#define TEXT(member, key, japanese, english) {key, japanese, english, __FILE__},
#include "app/text/TextList.inc"
#undef TEXT
  };
  std::int32_t id = 1'000'000;
  std::int32_t changed = 0;
  std::string_view list;
  for (const auto& text : texts) {
    tables.MasterStringTables.Add({++id, text.Key, text.Japanese, text.English});
    if (text.List == list) continue;
    list = text.List;
    // The compiler names it with the folder of a clone, which may be another one.
    const std::string path(list.substr(list.rfind("app/")));
    changed = std::max(changed, ChangeTime(InProject("/" + path)));
  }
  // Where the program was only copied to, they are as new as it is.
  return changed ? changed : ChangeTime("/proc/self/exe");
}

// The answer to the same question. What is said without one is the same in the same language.
const KnownTopic* FindSame(const KnownTopic& topic, const List<KnownTopic>& topics) {
  for (const KnownTopic& other : topics) {
    if (other.Question == topic.Question &&
        IsJapanese(other.Answer.Str()) == IsJapanese(topic.Answer.Str())) {
      return &other;
    }
  }
  return nullptr;
}

// Apps remember by its id that a notice was read. One that comes back is news again, though not every
// evening: its id changes with the week.
std::int64_t EditionOf(const Notice& notice) {
  if (!notice.PublicationDate) return notice.Id;
  return notice.Id + (CityDay::NumberOf(*notice.PublicationDate) / 7 << 32);
}

}  // namespace

// The download is written when somebody asks for it.
struct CityContent::Tables {
  AllMasterdata Rows;
  std::once_flag IsWritten;
  std::string Json;
};

std::shared_ptr<const CityContent> CityContent::Load(
    const std::string& folder, const std::vector<std::string>& openSeasons) {
  const auto content = std::make_shared<CityContent>();
  const auto read = [&](auto& list, const char* name) {
    list = content->Read<typename std::remove_reference_t<decltype(list)>::value_type>(
        folder + "/content/" + name + ".txt");
  };
  List<CalendarTerm> terms;
  read(terms, "calendar");
  content->_calendar = Calendar(std::move(terms), openSeasons);
  content->LoadMasterdata(folder + "/masterdata/");
  content->LoadNotices(folder + "/content/notices");
  read(content->Documents, "documents");
  read(content->BannedWords, "bannedWords");
  read(content->RetiredItems, "retiredItems");
  read(content->OpenStudios, "openStudios");
  read(content->Shops, "shops");
  read(content->ShopPackages, "shopPackages");
  read(content->CurrencyPacks, "currencyPacks");
  read(content->WelcomePresents, "welcomePresents");
  read(content->BadgeGoals, "badgeGoals");
  read(content->LotteryPrizes, "lotteryPrizes");
  read(content->NpcGifts, "npcGifts");
  read(content->Performers, "performers");
  read(content->SongHouseSingers, "songHouseSingers");
  read(content->SongHouseRecordings, "songHouseRecordings");
  read(content->ForumProgrammes, "forumProgrammes");
  read(content->SpokenPhrases, "spokenPhrases");
  read(content->ExpoFutures, "expoFutures");
  read(content->ExpoItems, "expoItems");
  content->LoadTalkers(folder + "/content/");
  content->LoadRiddles(folder + "/content/");
  content->_masterdataVersion =
      std::max(content->_masterdataVersion, ChangeTime(folder + "/content/calendar.txt"));
  return content;
}

template <class T>
List<T> CityContent::Read(const std::string& path) {
  return ReadTableFile<T>(path, _calendar, &Mistakes);
}

bool CityContent::HasFile(const std::string& table, std::int64_t id, const std::string& file) {
  if (std::filesystem::is_regular_file(file)) return true;
  Mistakes.push_back(PlaceOfRow(table, std::to_string(id)) + ": there is no file " + file);
  return false;
}

// A notice's file has the Japanese post and, after it, perhaps the English one.
void CityContent::LoadNotices(const std::string& path) {
  for (Notice notice : Read<Notice>(path + ".txt")) {
    const std::string file = path + "/" + notice.File.Str();
    if (!HasFile(path + ".txt", notice.Id, file)) continue;
    const std::string posts = ReadFile(file).value_or("");
    const std::size_t english = posts.find("<post lang=\"en\">");
    notice.Body = posts.substr(0, english);
    if (english != std::string::npos) notice.BodyEn = posts.substr(english);
    Notices.Add(notice);
  }
}

// What somebody knows alone comes first: who they are, and what they care for. What everybody knows
// they say in their own words, if they have some.
void CityContent::LoadTalkers(const std::string& folder) {
  const auto common = Read<KnownTopic>(folder + "talk/everybody.txt");
  for (const Talker& talker : Read<Talker>(folder + "talkers.txt")) {
    const std::string file = folder + "talk/" + std::to_string(talker.Id) + ".txt";
    if (!HasFile(folder + "talkers.txt", talker.Id, file)) continue;
    const auto own = Read<KnownTopic>(file);
    List<KnownTopic> topics;
    for (const KnownTopic& topic : own) {
      if (!FindSame(topic, common)) topics.Add(topic);
    }
    for (KnownTopic topic : common) {
      if (const KnownTopic* said = FindSame(topic, own)) {
        topic.Answer = said->Answer;
        topic.Read = said->Read;
      }
      topics.Add(topic);
    }
    _talkers[talker.Id] =
        std::make_shared<Knowledge>(topics, SpeakerVoice{talker.Voice, talker.Speaker});
  }
}

std::shared_ptr<const Knowledge> CityContent::KnowledgeOf(std::int32_t talkerId) const {
  const auto found = _talkers.find(talkerId);
  return found == _talkers.end() ? nullptr : found->second;
}

std::shared_ptr<const CityContent> CityContent::With(
    const std::function<void(AllMasterdata&)>& edit) const {
  const CityContent& source = _written ? *_written : *this;
  const auto content = std::make_shared<CityContent>(source);
  content->_tables = std::make_shared<Tables>();
  content->_tables->Rows = source.Master();
  edit(content->_tables->Rows);
  return _written ? content->At(_span.From) : content;
}

std::shared_ptr<const CityContent> CityContent::At(DateTime now) const {
  if (_written && _span.From <= now && now < _span.Until) return shared_from_this();
  const auto written = _written ? _written : shared_from_this();
  const auto content = std::make_shared<CityContent>(*written);
  content->_written = written;
  content->_span = _calendar.SpanAround(now);
  // Who was here before a restart knows the terms of then, and --open may have changed them.
  if (!_written) content->_span.From = now;
  content->_tables = std::make_shared<Tables>();
  content->_tables->Rows = written->Master();
  for (const RecordInfo::Field& list : AllMasterdata::Info().Fields()) {
    _calendar.WorkOut(*list.Info->Type, list.In(&content->_tables->Rows), now);
  }
  const auto workOut = [&](auto& list) {
    _calendar.WorkOut(FieldTypeOf<std::remove_reference_t<decltype(list)>>, &list, now);
  };
  workOut(content->Notices);
  for (Notice& notice : content->Notices.Edit()) notice.Id = EditionOf(notice);
  workOut(content->Shops);
  workOut(content->ShopPackages);
  return content;
}

void CityContent::LoadRiddles(const std::string& folder) {
  std::map<std::int32_t, std::vector<std::vector<std::string>>> solutions;
  std::map<std::int32_t, SpeakerVoice> voices;
  for (const RiddleWords& row : Read<RiddleWords>(folder + "riddles.txt")) {
    std::vector<std::string>& words = solutions[row.Id].emplace_back();
    for (const String& word : row.Words) words.push_back(word.Str());
    voices[row.Id] = {row.Voice, row.Speaker};
  }
  for (auto& [id, solution] : solutions) {
    const std::string file = folder + "riddles/" + std::to_string(id) + ".txt";
    if (!HasFile(folder + "riddles.txt", id, file)) continue;
    _riddles[id] = std::make_shared<Riddle>(Read<RiddleTopic>(file), std::move(solution), voices[id]);
  }
}

std::shared_ptr<const Riddle> CityContent::RiddleOf(std::int32_t eventId) const {
  const auto found = _riddles.find(eventId);
  return found == _riddles.end() ? nullptr : found->second;
}

const AllMasterdata& CityContent::Master() const { return _tables->Rows; }

void CityContent::LoadMasterdata(const std::string& folder) {
  _tables = std::make_shared<Tables>();
  AllMasterdata& tables = _tables->Rows;
  for (const RecordInfo::Field& list : AllMasterdata::Info().Fields()) {
    const FieldType& type = *list.Info->Type;
    type.Access->Open(list.In(&tables), 0);
    const std::string path = folder + list.Key + ".txt";
    const std::int32_t changed = ChangeTime(path);
    if (!changed) continue;
    ReadTableFile(path, type, list.In(&tables), _calendar, &Mistakes);
    _masterdataVersion = std::max({_masterdataVersion, changed, ChangeTime(OwnTableOf(path))});
  }
  if (!_masterdataVersion) throw std::runtime_error("No master data in " + folder);
  // Also when a host takes a table away again.
  _masterdataVersion = std::max(_masterdataVersion, ChangeTime(folder + "own"));
  _masterdataVersion = std::max(_masterdataVersion, AddAppTexts(tables));
}

std::string CityContent::MasterdataJson(std::int32_t version) const {
  std::call_once(_tables->IsWritten, [this] { _tables->Json = ToJson(_tables->Rows); });
  return R"({"responseCode":"0","masterdataVersion":)" + std::to_string(version) +
         R"(,"termsVersion":)" + std::to_string(TermsVersion()) + R"(,"data":)" + _tables->Json + "}";
}

}  // namespace Zorvan
