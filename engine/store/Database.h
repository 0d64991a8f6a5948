#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/record/String.h"
#include "engine/time/DateTime.h"

struct sqlite3;
struct sqlite3_stmt;

namespace Zorvan {

// One row of an answer, read by column name.
class DatabaseRow {
 public:
  using Value = std::variant<std::monostate, std::int64_t, double, std::string>;

  DatabaseRow(std::shared_ptr<const std::vector<std::string>> names, std::vector<Value> values)
      : _names(std::move(names)), _values(std::move(values)) {}

  bool IsNull(std::string_view column) const;
  // Null reads as 0, "" and the first day of 1970.
  std::int64_t Number(std::string_view column) const;
  std::int32_t Int(std::string_view column) const;
  double Real(std::string_view column) const;
  std::string Text(std::string_view column) const;
  DateTime Date(std::string_view column) const;

 private:
  const Value& Get(std::string_view column) const;

  std::shared_ptr<const std::vector<std::string>> _names;
  std::vector<Value> _values;
};

class DatabaseError : public std::runtime_error {
 public:
  DatabaseError(const std::string& message, bool isDamaged, bool isLocked)
      : std::runtime_error(message), IsDamaged(isDamaged), IsLocked(isLocked) {}

  // The file is no database, or not a whole one.
  bool IsDamaged;
  // Another program writes, or has written since this one began to read.
  bool IsLocked;
};

// An SQLite database, in a file that only its owner can read. What comes from outside is always bound, never part of a statement.
class Database {
 public:
  // An empty path keeps everything in memory.
  explicit Database(const std::string& path);
  ~Database();
  Database(const Database&) = delete;

  template <class... T>
  std::vector<DatabaseRow> All(std::string_view sql, const T&... values) {
    Statement statement(*this, sql);
    int index = 0;
    (statement.Bind(++index, values), ...);
    return statement.Rows();
  }

  template <class... T>
  std::optional<DatabaseRow> First(std::string_view sql, const T&... values) {
    auto rows = All(sql, values...);
    if (rows.empty()) return std::nullopt;
    return std::move(rows.front());
  }

  // The first column of the first row; 0 without one.
  template <class... T>
  std::int64_t Number(std::string_view sql, const T&... values) {
    const auto row = First(sql, values...);
    return row ? row->Number({}) : 0;
  }

  // Returns how many rows changed.
  template <class... T>
  std::int64_t Run(std::string_view sql, const T&... values) {
    All(sql, values...);
    return ChangedRows();
  }

  std::int64_t LastId() const;
  // Since it was opened.
  std::int64_t TotalChanges() const;
  // Several statements, none of them with values.
  void Script(const char* sql);
  // Statements find the tables of this file too, after those of the first. Only within one of the two
  // is a transaction all or nothing if the power fails.
  void Attach(const std::string& path, const std::string& name);
  // The first thing that is wrong with the files; empty when they are whole. Damaged ones stay as
  // they are when it closes. The short look leaves out the indexes.
  std::string FindDamage(bool isShort = false);
  // Statements can then ask for this, as name(text, other).
  void AddTest(const char* name, bool (*test)(std::string_view text, std::string_view other));

  // All or nothing: without Commit the changes are undone.
  class Transaction {
   public:
    enum class For { Writing, Reading };

    // Takes the right to write at once: later, another may have written meanwhile, and it is gone.
    explicit Transaction(Database& database, For purpose = For::Writing) : _database(database) {
      database.Script(purpose == For::Writing ? "BEGIN IMMEDIATE" : "BEGIN");
    }
    ~Transaction();
    Transaction(const Transaction&) = delete;
    void Commit();

   private:
    Database& _database;
    bool _isOpen = true;
  };

 private:
  class Statement {
   public:
    Statement(Database& database, std::string_view sql);
    ~Statement();
    void Bind(int index, std::int64_t value);
    void Bind(int index, std::int32_t value) { Bind(index, std::int64_t{value}); }
    void Bind(int index, bool value) { Bind(index, std::int64_t{value}); }
    void Bind(int index, double value);
    void Bind(int index, std::string_view text);
    void Bind(int index, const std::string& text) { Bind(index, std::string_view(text)); }
    void Bind(int index, const char* text) { Bind(index, std::string_view(text)); }
    void Bind(int index, const String& text);
    void Bind(int index, DateTime time);
    void Bind(int index, std::nullptr_t) {}
    template <class T>
    void Bind(int index, const std::optional<T>& value) {
      if (value) Bind(index, *value);
    }
    std::vector<DatabaseRow> Rows();

   private:
    Database& _database;
    sqlite3_stmt* _statement;
  };

  std::int64_t ChangedRows() const;
  DatabaseError LastError() const;
  [[noreturn]] void Fail() const { throw LastError(); }

  sqlite3* _database = nullptr;
  std::map<std::string, sqlite3_stmt*, std::less<>> _statements;
};

}  // namespace Zorvan
