/*
 * Gathers, as sentences for people, what is wrong in the city's tables and in a host's files,
 * instead of stopping at the first mistake. MistakesInTables starts with what the loaded content
 * has noted, then adds cells that lead nowhere, unfit films, unreadable notices and the trouble
 * with a host's own tables. ReferenceCheck reads the tables from the folder again, led by
 * masterdata/references.txt, while films and notices come from the loaded content. Whether a
 * picture or film can be had is asked of the static host.
 */
#include "city/TableCheck.h"

#include <algorithm>
#include <filesystem>
#include <iterator>
#include <map>
#include <regex>
#include <set>
#include <stdexcept>

#include "app/ui/rich/XMLTransfer.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/TableFile.h"
#include "city/content/TableText.h"
#include "engine/assets/AssetFolder.h"
#include "engine/assets/Catalog.h"
#include "engine/http/Url.h"
#include "engine/json/Json.h"
#include "engine/store/ReadFile.h"
#include "engine/video/VideoClip.h"
#include "engine/video/VideoDecoder.h"
#include "engine/video/WebmFile.h"

namespace Zorvan {

// A row of references.txt. From is a column, written as table.column; To is another column, or one
// of the words film, picture and download.
struct TableReference {
  RECORD(TableReference, (String, From, Required), (String, To, Required));
};

namespace {

namespace fs = std::filesystem;

struct Value {
  std::string Place, Text;
};

// Empty parts are kept: "1,,2" gives three, "1," gives two, and an empty text gives one empty
// part, because start may equal the size once.
std::vector<std::string> Split(const std::string& text, char separator) {
  std::vector<std::string> parts;
  for (std::size_t start = 0; start <= text.size();) {
    const std::size_t end = std::min(text.find(separator, start), text.size());
    parts.push_back(text.substr(start, end - start));
    start = end + 1;
  }
  return parts;
}

// Keeps each table it has read and the values of each target, so that many references to one
// column cost one reading. It holds the city by reference and must not outlive it.
class ReferenceCheck {
 public:
  explicit ReferenceCheck(const City& city) : _city(city), _folder(city.Options().Folder) {}

  std::vector<std::string> Mistakes() {
    std::vector<std::string> mistakes;
    if (!fs::exists(Catalogues())) {
      mistakes.push_back("There is no folder " + Catalogues() + ", so apps get none of the city's things");
    }
    for (const TableReference& reference :
         ReadTableFile<TableReference>(_folder + "/masterdata/references.txt")) {
      const std::string from = reference.From.Str(), to = reference.To.Str();
      for (const Value& value : ValuesOf(from)) {
        // Only apps read 0 as nothing.
        const bool isNothing = value.Text.empty() || (value.Text == "0" && from.starts_with("master"));
        if (isNothing || Leads(value.Text, to)) continue;
        mistakes.push_back(value.Place + ": " + from.substr(from.find('.') + 1) + " can't be \"" +
                           value.Text + "\", for there is no such " + to);
      }
    }
    return mistakes;
  }

 private:
  bool Leads(const std::string& value, const std::string& to) {
    if (to == "film") return IsServed("/films/" + EscapeUriData(value) + ".webm");
    // Others lie elsewhere.
    if (to == "picture") return !value.starts_with('/') || IsServed(value);
    auto& known = _known[to];
    if (to == "download") {
      // Mistakes has told of the missing folder already. Without this line every download would be
      // reported as well, and listing the folder would throw.
      if (!fs::exists(Catalogues())) return true;
      if (known.empty()) known = Downloads();
      return known.contains(std::string(WithoutSuffix(value)));
    }
    // Empty also means not gathered yet. A target without values is looked through again each
    // time, but its table is not read again.
    if (known.empty()) {
      for (const Value& each : ValuesOf(to)) known.insert(each.Text);
    }
    return known.contains(value);
  }

  bool IsServed(const std::string& address) const {
    return _city.Host().Serve({}, address).has_value();
  }

  std::string Catalogues() const { return _city.Options().AssetBuilds + "/Default/Android"; }

  // A key may have the file's suffix, another or none.
  std::set<std::string> Downloads() const {
    std::set<std::string> keys;
    for (const auto& file : fs::directory_iterator(Catalogues())) {
      if (file.path().extension() != ".json") continue;
      for (const CatalogAsset& asset : FromJson<Catalog>(ReadFile(file.path()).value()).Assets)
        keys.emplace(WithoutSuffix(asset.Key.View()));
    }
    return keys;
  }

  // A cell can hold several.
  std::vector<Value> ValuesOf(const std::string& column) {
    const std::string table = column.substr(0, column.find('.'));
    const TableText& text = Table(table);
    const auto found =
        std::ranges::find(text.Columns, column.substr(column.find('.') + 1), &TableColumn::Key);
    std::vector<Value> values;
    // An unknown column yields no values: as From it raises no mistake, as To it lets nothing
    // through.
    if (found == text.Columns.end()) return values;
    const auto place = static_cast<std::size_t>(found - text.Columns.begin());
    for (const TableRow& row : text.Rows) {
      for (const std::string& value : Split(row.Cells[place], ',')) {
        values.push_back({row.Place, value});
      }
    }
    return values;
  }

  const TableText& Table(const std::string& name) {
    const auto known = _tables.find(name);
    if (known != _tables.end()) return known->second;
    const std::string folder = name.starts_with("master") ? "/masterdata/" : "/content/";
    // The reference that is returned stays valid while other tables are added, since a std::map
    // doesn't move its entries.
    return _tables[name] = ReadTableText(_folder + folder + name + ".txt");
  }

  const City& _city;
  const std::string _folder;
  std::map<std::string, TableText> _tables;
  std::map<std::string, std::set<std::string>> _known;
};

// Where ours has each id once.
void AddRepeatedIds(const std::string& table, std::vector<std::string>& mistakes) {
  // The text can hold a host's rows beside ours; a row is ours when its place begins with the path
  // of this table. Each side has its own set, so a host's row may bear an id of ours, and only an
  // id that hosts give twice is a mistake.
  const TableText text = ReadTableText(table);
  if (text.Columns.empty() || text.Columns[text.First].Key != "id") return;
  std::set<std::string> ours, hosts;
  std::vector<std::string> repeated;
  for (const TableRow& row : text.Rows) {
    const bool isOurs = row.Place.starts_with(table);
    if ((isOurs ? ours : hosts).insert(row.Cells[text.First]).second) continue;
    // Our own rows repeat an id, so ids needn't be unique in this table. Nothing is said then, not
    // even of the hosts' rows found before, which is why they wait in a list of their own.
    if (isOurs) return;
    repeated.push_back(row.Place + ": there is another row with the id " + row.Cells[text.First]);
  }
  mistakes.insert(mistakes.end(), repeated.begin(), repeated.end());
}

// And tables named like none of ours.
void AddMistakesOfOwnTables(const std::string& folder, std::vector<std::string>& mistakes) {
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    const fs::path& file = entry.path();
    const fs::path own = file.parent_path();
    if (own.filename() != "own" || file.extension() != ".txt") continue;
    // So content/own/notices.txt belongs to content/notices.txt.
    const fs::path ours = own.parent_path() / file.filename();
    if (fs::exists(ours)) {
      AddRepeatedIds(ours, mistakes);
    } else {
      mistakes.push_back(file.string() + " has the name of no table in " + own.parent_path().string());
    }
  }
}

// Empty when nothing is wrong. Only the first picture is decoded, and a std::runtime_error on the
// way becomes the answer, so that one bad film doesn't end the check of the others.
std::string WrongInFilm(const std::string& path, int minutes) {
  try {
    const auto film = VideoClip::FromFile(ReadFile(path).value_or(""), path);
    const WebmFile& file = *film->File();
    StreamedPicture picture;
    VideoDecoder decoder(file);
    if (file.Pictures.empty() || !decoder.Decode(file.BytesOf(file.Pictures[0])) ||
        !decoder.CopyTo(picture)) {
      return "apps can't show its pictures; make it as city/README.md says";
    }
    // With 2 minutes, a film of 120 seconds still passes and one of 121 doesn't.
    if (film->Seconds() <= minutes * 60) return "";
    return "it is longer than its " + std::to_string(minutes) + " minutes";
  } catch (const std::runtime_error& error) {
    return error.what();
  }
}

void AddMistakesOfFilms(const City& city, std::vector<std::string>& mistakes) {
  const std::string folder = city.Options().Folder;
  for (const ForumProgramme& row : city.Content().ForumProgrammes) {
    const auto add = [&](const std::string& mistake) {
      // The row is looked up by its area only once there is a mistake to tell.
      const std::string place =
          PlaceOfRow(folder + "/content/forumProgrammes.txt", std::to_string(row.AreaId));
      mistakes.push_back(place + ": " + mistake);
    };
    if (row.Minutes > row.EveryMinutes) add("minutes can't be more than everyMinutes");
    const std::string film = folder + "/host/films/" + row.Film.Str() + ".webm";
    // A film that isn't in the folder is passed over here; ReferenceCheck tells of those that
    // aren't served, where references.txt asks for it.
    if (!fs::is_regular_file(film)) continue;
    const std::string wrong = WrongInFilm(film, row.Minutes);
    if (!wrong.empty()) add(film + ": " + wrong);
  }
}

// Of a notice's text, which has pictures between its words.
void AddMistakesOfNotices(const City& city, std::vector<std::string>& mistakes) {
  // Takes only addresses that begin with a slash, which are the city's own; others are not looked
  // at.
  static const std::regex picture("src=\"(/[^\"]*)\"");
  for (const Notice& notice : city.Content().Notices) {
    const std::string file = city.Options().Folder + "/content/notices/" + notice.File.Str();
    for (const String& body : {notice.Body, notice.BodyEn}) {
      // An empty result for a text that isn't empty means that it couldn't be read. The message
      // quotes its first line, or the whole text when it has no line break.
      if (body.IsEmpty() || !XMLTransfer::ToRichText(body.Str()).empty()) continue;
      mistakes.push_back(file + ": apps can't read the text that begins with " +
                         body.Str().substr(0, body.Str().find('\n')));
    }
    // Both languages are searched together, so a missing picture that both show is told twice.
    const std::string text = notice.Body.Str() + notice.BodyEn.Str();
    for (std::sregex_iterator at(text.begin(), text.end(), picture), end; at != end; ++at) {
      const std::string address = (*at)[1].str();
      if (city.Host().Serve({}, address)) continue;
      mistakes.push_back(file + ": there is no picture " + address);
    }
  }
}

}  // namespace

std::vector<std::string> MistakesInTables(const City& city) {
  // A copy, so what is added below doesn't change the city's content. An empty list at the end
  // means that nothing was found.
  std::vector<std::string> mistakes = city.Content().Mistakes;
  std::ranges::copy(ReferenceCheck(city).Mistakes(), std::back_inserter(mistakes));
  AddMistakesOfFilms(city, mistakes);
  AddMistakesOfNotices(city, mistakes);
  AddMistakesOfOwnTables(city.Options().Folder, mistakes);
  return mistakes;
}

}  // namespace Zorvan
