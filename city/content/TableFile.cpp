#include "city/content/TableFile.h"

#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <utility>

#include "city/content/FieldText.h"
#include "city/server/SmallestRecord.h"
#include "city/store/CityDay.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

using Utf8::Trim;

std::string Unescape(std::string_view text) {
  std::string result;
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '\\' || i + 1 == text.size()) {
      result += text[i];
    } else {
      result += text[++i] == 'n' ? '\n' : text[i];
    }
  }
  return result;
}

std::vector<std::string> SplitCells(std::string_view line) {
  std::vector<std::string> cells;
  std::size_t start = 0;
  for (std::size_t i = 0; i <= line.size(); ++i) {
    if (i < line.size() && line[i] == '\\') {
      ++i;
    } else if (i == line.size() || line[i] == '|') {
      cells.push_back(Unescape(Trim(line.substr(start, i - start))));
      start = i + 1;
    }
  }
  return cells;
}

// Dates are written as the clocks in Japan show them.
std::optional<DateTime> ReadDate(std::string_view text, const Calendar& calendar) {
  if (const auto standIn = calendar.Read(text)) return standIn;
  const auto time = DateTime::ParseIso(text);
  return time ? std::optional(CityDay::Moment(*time)) : std::nullopt;
}

bool IsDate(const FieldType& type) {
  return type.Kind == FieldKind::DateTime ||
         (type.Kind == FieldKind::Optional && type.Element->Kind == FieldKind::DateTime);
}

class TableReader {
 public:
  TableReader(std::string path, const FieldType& listType, void* list, const Calendar& calendar)
      : _path(std::move(path)), _info(listType.Element->Record()), _access(*listType.Access),
        _list(list), _calendar(calendar) {}

  // The rows wait until they are added.
  void Read() {
    std::ifstream file(_path);
    if (!file) throw std::runtime_error("Can't read " + _path);
    std::string line;
    while (std::getline(file, line)) {
      ++_line;
      const std::string_view text = Trim(line);
      if (text.empty() || text.starts_with('#')) continue;
      if (!_columns.empty()) {
        _rows.push_back({_line, SplitCells(text)});
      } else if (const auto equals = text.find(" = "); equals != std::string_view::npos) {
        _shared.emplace_back(Column(Trim(text.substr(0, equals))),
                             Unescape(Trim(text.substr(equals + 3))));
      } else {
        for (const std::string& cell : SplitCells(text)) _columns.push_back(Column(cell));
      }
    }
  }

  // Rows of the other take the place of those that begin alike. They share this one's values too.
  void AddRows(TableReader* other = nullptr) {
    if (other && !other->_columns.empty() && !_columns.empty() && other->_columns[0] != _columns[0]) {
      other->Fail("the first column must be " + _columns[0]->Key);
    }
    if (other) other->_shared.insert(other->_shared.begin(), _shared.begin(), _shared.end());
    for (Row& row : _rows) {
      if (!other || !other->AddRowsOf(row.Cells[0])) AddRow(row);
    }
    if (other) other->AddRows();
  }

 private:
  struct Row {
    int Line;
    std::vector<std::string> Cells;
    bool IsAdded = false;
  };

  // False when there is none.
  bool AddRowsOf(const std::string& key) {
    bool hasOne = false;
    for (Row& row : _rows) {
      if (row.Cells[0] != key) continue;
      hasOne = true;
      AddRow(row);
    }
    return hasOne;
  }

  const RecordInfo::Field* Column(std::string_view key) const {
    for (const RecordInfo::Field& field : _info.Fields()) {
      if (field.Key == key) return &field;
    }
    Fail(std::string(_info.Name()) + " has no column " + std::string(key));
  }

  void AddRow(Row& added) {
    if (std::exchange(added.IsAdded, true)) return;
    _line = added.Line;
    const std::vector<std::string>& cells = added.Cells;
    if (cells.size() != _columns.size()) {
      Fail(std::to_string(cells.size()) + " cells in " + std::to_string(_columns.size()) +
           " columns");
    }
    void* row = _access.Add(_list);
    for (const auto& [field, text] : _shared) Set(*field, text, row);
    for (std::size_t i = 0; i < cells.size(); ++i) Set(*_columns[i], cells[i], row);
    FillRequiredFields(_info, row);
  }

  void Set(const RecordInfo::Field& field, const std::string& text, void* row) const {
    if (text.empty()) return;
    const FieldType& type = *field.Info->Type;
    if (!(IsDate(type) ? SetDate(type, text, field.In(row))
                       : ReadFieldText(type, text, field.In(row)))) {
      Fail(field.Key + " can't be \"" + text + "\"");
    }
  }

  bool SetDate(const FieldType& type, const std::string& text, void* field) const {
    const auto date = ReadDate(text, _calendar);
    if (!date) return false;
    if (type.Kind == FieldKind::Optional) field = type.Access->Add(field);
    *static_cast<DateTime*>(field) = *date;
    return true;
  }

  [[noreturn]] void Fail(const std::string& message) const {
    throw std::runtime_error(_path + ":" + std::to_string(_line) + ": " + message);
  }

  std::string _path;
  const RecordInfo& _info;
  const HolderAccess& _access;
  void* _list;
  const Calendar& _calendar;
  int _line = 0;
  std::vector<std::pair<const RecordInfo::Field*, std::string>> _shared;
  std::vector<const RecordInfo::Field*> _columns;
  std::vector<Row> _rows;
};

}  // namespace

void ReadTableFile(const std::string& path, const FieldType& listType, void* list,
                   const Calendar& calendar) {
  listType.Access->Open(list, 0);
  TableReader table(path, listType, list, calendar);
  table.Read();
  const std::string own = OwnTableOf(path);
  if (!std::filesystem::exists(own)) return table.AddRows();
  TableReader ownTable(own, listType, list, calendar);
  ownTable.Read();
  table.AddRows(&ownTable);
}

std::string OwnTableOf(const std::string& path) {
  const std::filesystem::path file(path);
  return file.parent_path() / "own" / file.filename();
}

void CheckOwnTables(const std::string& folder) {
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    const std::filesystem::path& file = entry.path();
    const std::filesystem::path own = file.parent_path();
    if (own.filename() != "own" || file.extension() != ".txt") continue;
    if (!std::filesystem::exists(own.parent_path() / file.filename())) {
      throw std::runtime_error(file.string() + " has the name of no table in " +
                               own.parent_path().string());
    }
  }
}

}  // namespace Zorvan
