/*
 * Reads a table of text cells from our file and lays the host's own file over it, without knowing
 * the types of the cells. Each file is parsed by a TableFileText; both add to one vector of
 * columns, so an index means the same column in either. Our file comes first and must be without
 * mistakes, while those in the host's are collected and cost only the rows concerned, or the whole
 * file where its head is wrong. InCommon fills the gaps in the host's rows, and LayOver decides
 * where they stand.
 */
#include "city/content/TableText.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <optional>
#include <stdexcept>
#include <string_view>
#include <utility>

#include "city/content/FieldText.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

using Utf8::Trim;

// "\n" becomes a line break, and a backslash before another character gives that character, so
// "\|" is a bar within a cell. A backslash at the very end stays.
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

// A bar after a backslash doesn't divide: "a | b\|c" gives "a" and "b|c". Cells are trimmed before
// they are unescaped, so an escaped line break at the edge of a cell survives.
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

// One of a table's two files. Both add to the same columns.
class TableFileText {
 public:
  // Reads the whole file at once. Blank lines and those that begin with # are skipped but counted,
  // which keeps the line numbers in messages right. Until a line has named the columns, lines
  // belong to the head; after it, each is a row.
  TableFileText(std::string path, std::vector<TableColumn>& columns)
      : _path(std::move(path)), _columns(columns) {
    std::ifstream file(_path);
    if (!file) throw std::runtime_error("Can't read " + _path);
    std::string line;
    while (std::getline(file, line)) {
      std::string_view text = line;
      // Some editors begin each file with this mark.
      if (++_line == 1 && text.starts_with("\uFEFF")) text.remove_prefix(3);
      text = Trim(text);
      if (text.empty() || text.starts_with('#')) continue;
      if (_named.empty()) {
        ReadHead(text);
      } else {
        ReadRow(text);
      }
    }
  }

  const std::vector<TableRow>& Rows() const { return _rows; }
  // Rows with too many cells, or too few.
  const std::vector<std::string>& Mistakes() const { return _mistakes; }
  // For our file, where a bad row ends the reading; the host's mistakes are collected instead.
  void ExpectNoMistakes() const {
    if (!_mistakes.empty()) throw std::runtime_error(_mistakes.front());
  }

  // With what stands above the rows, on top of what others say. A row without cells is only that.
  TableRow Complete(const TableRow& row, std::vector<std::string> cells = {}) const {
    // Later writers win: first the cells passed in, then the values shared above the rows, then
    // what the row itself says. An empty cell of the row overwrites nothing.
    cells.resize(_columns.size());
    for (const auto& [column, text] : _shared) cells[column] = text;
    for (std::size_t i = 0; i < row.Cells.size(); ++i) {
      if (!row.Cells[i].empty()) cells[_named[i]] = row.Cells[i];
    }
    return {row.Place, std::move(cells)};
  }

  // Indices can be compared because both files share their columns. The rest relies on it: the
  // first cell of a host's row is looked up in our first column.
  void ExpectToBeginLike(const TableFileText& other) const {
    if (_named.empty() || other._named.empty() || _named[0] == other._named[0]) return;
    Fail("the first column must be " + _columns[other._named[0]].Key);
  }

  std::size_t FirstColumn() const { return _named.empty() ? 0 : _named[0]; }

 private:
  std::string Place() const { return _path + ":" + std::to_string(_line); }
  [[noreturn]] void Fail(const std::string& message) const {
    throw std::runtime_error(Place() + ": " + message);
  }

  // "Shop = 3" gives a value to each row, "Price >= 1" and "Price <= 99" set bounds, and the first
  // line with none of these signs names the columns. The spaces around a sign are part of it.
  void ReadHead(std::string_view text) {
    for (const std::string_view sign : {" = ", " >= ", " <= "}) {
      const auto at = text.find(sign);
      if (at == text.npos) continue;
      const std::size_t column = Column(Trim(text.substr(0, at)));
      const std::string value = Unescape(Trim(text.substr(at + sign.size())));
      if (sign == " = ") {
        _shared.emplace_back(column, value);
      } else {
        double& bound = sign == " >= " ? _columns[column].Least : _columns[column].Most;
        if (!ReadFieldText(FieldTypeOf<double>, value, &bound)) Fail("\"" + value + "\" is no number");
      }
      return;
    }
    for (const std::string& cell : SplitCells(text)) _named.push_back(Column(cell));
  }

  void ReadRow(std::string_view text) {
    std::vector<std::string> cells = SplitCells(text);
    // A row of the wrong length is noted and skipped, and the reading goes on.
    if (cells.size() != _named.size()) {
      _mistakes.push_back(Place() + ": " + std::to_string(cells.size()) + " cells in " +
                          std::to_string(_named.size()) + " columns");
      return;
    }
    _rows.push_back({Place(), std::move(cells)});
  }

  // Finds the column or appends it. Columns are only appended while a file is read, so an index
  // stays good. It is worked out before push_back, which makes the iterator invalid.
  std::size_t Column(std::string_view key) {
    const auto known = std::ranges::find(_columns, key, &TableColumn::Key);
    const auto place = static_cast<std::size_t>(known - _columns.begin());
    if (known == _columns.end()) _columns.push_back({.Key = std::string(key), .Place = Place()});
    return place;
  }

  const std::string _path;
  std::vector<TableColumn>& _columns;
  int _line = 0;
  std::vector<std::pair<std::size_t, std::string>> _shared;
  // For each cell of a row in this file, the index of its column in _columns.
  std::vector<std::size_t> _named;
  std::vector<TableRow> _rows;
  std::vector<std::string> _mistakes;
};

// Where several begin alike, only what all of them say holds for one more.
std::optional<std::vector<std::string>> InCommon(const std::vector<TableRow>& rows, std::size_t first,
                                                 const std::string& name) {
  std::optional<std::vector<std::string>> common;
  for (const TableRow& row : rows) {
    if (row.Cells[first] != name) continue;
    // The first match is the start, and a cell is cleared once another match differs. From "x|1|a"
    // and "x|1|b" remains "x|1|", so the host's row takes over the 1 but neither a nor b. Without
    // a match there is no value at all.
    if (!common) common = row.Cells;
    for (std::size_t i = 0; i < row.Cells.size(); ++i) {
      if ((*common)[i] != row.Cells[i]) (*common)[i].clear();
    }
  }
  return common;
}

// Each row of the host's takes the place of the first of ours that begins like it.
std::vector<TableRow> LayOver(std::vector<TableRow> ours, const std::vector<TableRow>& hosts,
                              std::size_t first) {
  const auto nameOf = [&](const TableRow& row) { return row.Cells[first]; };
  // Position in ours to the host's rows that go there. A multimap keeps equal keys in the order of
  // insertion, so several for one place stay as the host wrote them. Those without a match get
  // ours.size(), which is why the loop below runs one step past the end.
  std::multimap<std::size_t, const TableRow*> places;
  for (const TableRow& row : hosts) {
    const auto same = std::ranges::find(ours, nameOf(row), nameOf);
    places.emplace(same - ours.begin(), &row);
  }
  std::vector<TableRow> rows;
  for (std::size_t i = 0; i <= ours.size(); ++i) {
    const auto [from, until] = places.equal_range(i);
    for (auto host = from; host != until; ++host) rows.push_back(*host->second);
    // All of our rows with a name that the host uses go, not just the first. Ours a, b, a, c under
    // the host's a', d, a'' gives a', a'', b, c, d.
    const bool isTheirs =
        i < ours.size() && std::ranges::find(hosts, nameOf(ours[i]), nameOf) != hosts.end();
    if (i < ours.size() && !isTheirs) rows.push_back(ours[i]);
  }
  return rows;
}

// The same mistake in many rows is one, such as that of their column.
void Attempt(const std::function<void()>& action, std::vector<std::string>& mistakes) {
  try {
    action();
  } catch (const std::runtime_error& error) {
    if (std::ranges::find(mistakes, error.what()) == mistakes.end()) mistakes.emplace_back(error.what());
  }
}

}  // namespace

// "city/content/shops.txt" has its counterpart in "city/content/own/shops.txt".
std::string OwnTableOf(const std::string& path) {
  const std::filesystem::path file(path);
  return file.parent_path() / "own" / file.filename();
}

// Searches the merged table, so for a row that the host replaced this is the place in the host's
// file. Each call reads the files anew.
std::string PlaceOfRow(const std::string& path, const std::string& name) {
  const TableText table = ReadTableText(path);
  const auto row =
      std::ranges::find(table.Rows, name, [&](const TableRow& one) { return one.Cells[table.First]; });
  return row == table.Rows.end() ? path : row->Place;
}

TableText ReadTableText(const std::string& path, bool isNamed,
                        const std::function<void(const TableText&, const TableRow&)>& check) {
  TableText table;
  const TableFileText ours(path, table.Columns);
  ours.ExpectNoMistakes();
  table.First = ours.FirstColumn();
  for (const TableRow& row : ours.Rows()) table.Rows.push_back(ours.Complete(row));
  // Judged by our rows alone, before the host's come in. Columns that only the host's file names
  // keep false, and in a table without rows each column counts as filled.
  for (std::size_t i = 0; i < table.Columns.size(); ++i) {
    table.Columns[i].IsAlwaysFilled =
        std::ranges::none_of(table.Rows, [&](const TableRow& row) { return row.Cells[i].empty(); });
  }
  const std::string ownPath = OwnTableOf(path);
  if (!std::filesystem::exists(ownPath)) return table;

  // Kept to undo what the host's head does to our columns: its bounds are overwritten below, and
  // its extra columns go if none of its rows is taken.
  const std::vector<TableColumn> columns = table.Columns;
  std::vector<TableRow> hosts;
  const auto readOwn = [&] {
    const TableFileText own(ownPath, table.Columns);
    own.ExpectToBeginLike(ours);
    // What a number may be is ours to say.
    std::ranges::copy(columns, table.Columns.begin());
    table.Mistakes = own.Mistakes();
    for (const TableRow& row : own.Rows()) {
      // Without a namesake, or in a table without names, the host's row starts from just the
      // values shared above our rows.
      const auto known = isNamed ? InCommon(table.Rows, table.First, row.Cells[0]) : std::nullopt;
      TableRow whole = own.Complete(row, known ? *known : ours.Complete({}).Cells);
      const auto take = [&] {
        // Comes before the row is moved into hosts, so one that the check refuses never gets
        // there.
        if (check) check(table, whole);
        hosts.push_back(std::move(whole));
      };
      Attempt(take, table.Mistakes);
    }
  };
  Attempt(readOwn, table.Mistakes);
  // Else a misspelt one would stand in ours, too.
  if (hosts.empty()) table.Columns = columns;
  // Our rows were completed before the host's file could add columns. Widening them keeps one cell
  // for each column.
  for (TableRow& row : table.Rows) row.Cells.resize(table.Columns.size());
  table.Rows = LayOver(std::move(table.Rows), hosts, table.First);
  return table;
}

}  // namespace Zorvan
