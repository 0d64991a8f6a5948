#include "city/content/CityContent.h"

#include <sys/stat.h>

#include <stdexcept>

#include "app/masterdata/AllMasterdata.h"
#include "city/content/TableFile.h"
#include "engine/json/Json.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {

namespace {

// 0 when there is no such file.
std::int32_t ChangeTime(const std::string& path) {
  struct stat file {};
  return stat(path.c_str(), &file) == 0 ? static_cast<std::int32_t>(file.st_mtime) : 0;
}

// The fixed texts of the screens in both languages; rows of the table's own file come first.
void AddAppTexts(AllMasterdata& tables) {
  static constexpr struct {
    const char* Key;
    const char* Japanese;
    const char* English;
  } texts[] = {
#define TEXT(member, key, japanese, english) {key, japanese, english},
#include "app/text/TextList.inc"
#undef TEXT
  };
  std::int32_t id = 1'000'000;
  for (const auto& text : texts) {
    tables.MasterStringTables.Add({++id, text.Key, text.Japanese, text.English});
  }
}

// A notice's file has the Japanese post and, after it, perhaps the English one.
List<Notice> ReadNotices(const std::string& path) {
  List<Notice> notices = ReadTableFile<Notice>(path + ".txt");
  for (Notice& notice : notices.Edit()) {
    const std::string file = path + "/" + notice.File.Str();
    const std::optional<std::string> posts = ReadFile(file);
    if (!posts) throw std::runtime_error("Can't read " + file);
    const std::size_t english = posts->find("<post lang=\"en\">");
    notice.Body = posts->substr(0, english);
    if (english != std::string::npos) notice.BodyEn = posts->substr(english);
  }
  return notices;
}

}  // namespace

std::shared_ptr<const CityContent> CityContent::Load(const std::string& folder) {
  const auto content = std::make_shared<CityContent>();
  content->LoadMasterdata(folder + "/masterdata/");
  content->Notices = ReadNotices(folder + "/content/notices");
  content->Documents = ReadTableFile<Document>(folder + "/content/documents.txt");
  content->BannedWords = ReadTableFile<BannedWord>(folder + "/content/bannedWords.txt");
  content->RetiredItems = ReadTableFile<RetiredItem>(folder + "/content/retiredItems.txt");
  content->OpenStudios = ReadTableFile<OpenStudio>(folder + "/content/openStudios.txt");
  content->Shops = ReadTableFile<ShopRow>(folder + "/content/shops.txt");
  content->ShopPackages = ReadTableFile<ShopPackageRow>(folder + "/content/shopPackages.txt");
  content->CurrencyPacks = ReadTableFile<CurrencyPack>(folder + "/content/currencyPacks.txt");
  return content;
}

std::shared_ptr<const CityContent> CityContent::With(
    const std::function<void(AllMasterdata&)>& edit) const {
  const auto tables = std::make_shared<AllMasterdata>(*_master);
  edit(*tables);
  const auto content = std::make_shared<CityContent>(*this);
  content->_masterdataJson = ToJson(*tables);
  content->_master = tables;
  return content;
}

void CityContent::LoadMasterdata(const std::string& folder) {
  const auto tables = std::make_shared<AllMasterdata>();
  for (const RecordInfo::Field& list : AllMasterdata::Info().Fields()) {
    const FieldType& type = *list.Info->Type;
    type.Access->Open(list.In(tables.get()), 0);
    const std::string path = folder + list.Key + ".txt";
    const std::int32_t changed = ChangeTime(path);
    if (!changed) continue;
    ReadTableFile(path, type, list.In(tables.get()));
    _masterdataVersion = std::max(_masterdataVersion, changed);
  }
  if (!_masterdataVersion) throw std::runtime_error("No master data in " + folder);
  AddAppTexts(*tables);
  _masterdataVersion =
      std::max(_masterdataVersion, ChangeTime(ZORVAN_SOURCE_DIR "/app/text/TextList.inc"));
  _masterdataJson = ToJson(*tables);
  _master = tables;
}

std::string CityContent::MasterdataJson(std::int32_t version) const {
  return R"({"responseCode":"0","masterdataVersion":)" + std::to_string(version) + R"(,"data":)" +
         _masterdataJson + "}";
}

}  // namespace Zorvan
