#pragma once

#include <cstddef>
#include <functional>
#include <limits>
#include <string>
#include <vector>

namespace Zorvan {

struct TableColumn {
  std::string Key;
  // Where it is named first, as in "city/content/shops.txt:6".
  std::string Place;
  // Each row of ours says something there.
  bool IsAlwaysFilled = false;
  double Least = -std::numeric_limits<double>::infinity();
  double Most = std::numeric_limits<double>::infinity();
};

struct TableRow {
  std::string Place;
  // One a column; empty where it says nothing.
  std::vector<std::string> Cells;
};

// A table as people write it, before anybody knows what its columns hold.
struct TableText {
  std::vector<TableColumn> Columns;
  std::vector<TableRow> Rows;
  // The column that stands first above the rows, and names them.
  std::size_t First = 0;
  // What can't be read in the host's own file, with file and line, and is left out.
  std::vector<std::string> Mistakes;
};

// The file in which a host keeps rows of their own, so that no update meets them.
std::string OwnTableOf(const std::string& path);

// Where the row stands that begins like this; the file alone if there is none.
std::string PlaceOfRow(const std::string& path, const std::string& name);

// With the host's own rows, which take the place of those that begin alike, or come last. Where the first
// cell names a row, theirs keeps what ours says where it says nothing itself. `check` throws
// std::runtime_error at a row that is to be left out. So does a mistake in our table, with file and line.
TableText ReadTableText(const std::string& path, bool isNamed = true,
                        const std::function<void(const TableText&, const TableRow&)>& check = {});

}  // namespace Zorvan
