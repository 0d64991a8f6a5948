/*
 * Turns a text table into a list of typed records. ReadTableText merges our rows with the host's,
 * and hands each of the host's to tryRow, which reads it on trial so that a bad one is noted and
 * left out. The list is then emptied and the merged rows are read into it for good. TableReader
 * does both readings: it pairs columns with fields by key and throws at the first cell that
 * doesn't fit.
 */
#include "city/content/TableFile.h"

#include <cmath>
#include <sstream>
#include <stdexcept>

#include "city/content/FieldText.h"
#include "city/content/TableText.h"
#include "city/server/SmallestRecord.h"
#include "city/store/CityDay.h"

namespace Zorvan {

namespace {

// Dates are written as the clocks in Japan show them.
std::optional<DateTime> ReadDate(std::string_view text, const Calendar& calendar) {
  // A term of the calendar goes before an ISO date, and its moment is taken as it is; only the
  // parsed date passes through CityDay::Moment.
  if (const auto standIn = calendar.Read(text)) return standIn;
  const auto time = DateTime::ParseIso(text);
  return time ? std::optional(CityDay::Moment(*time)) : std::nullopt;
}

// These fields go through SetDate, since ReadFieldText is given no calendar.
bool IsDate(const FieldType& type) {
  return type.Kind == FieldKind::DateTime ||
         (type.Kind == FieldKind::Optional && type.Element->Kind == FieldKind::DateTime);
}

class TableReader {
 public:
  // Keeps references to all three arguments, so they must outlive the reader.
  TableReader(const TableText& text, const RecordInfo& info, const Calendar& calendar)
      : _text(text), _info(info), _calendar(calendar) {
    // Index i means the same column in _fields, in Columns and in a row's Cells. A key that the
    // record lacks throws here, before a row is read.
    for (const TableColumn& column : text.Columns) _fields.push_back(FieldOf(column));
  }

  void Read(const TableRow& text, void* row) const {
    std::string missing;
    for (std::size_t i = 0; i < _fields.size(); ++i) {
      const TableColumn& column = _text.Columns[i];
      const RecordInfo::Field& field = *_fields[i];
      const std::string& cell = text.Cells[i];
      if (cell.empty()) {
        // An empty cell is a mistake only where the field is required and each row of ours fills
        // the column. Otherwise the field is left alone here.
        const bool isNeeded = column.IsAlwaysFilled && field.Info->Marks.IsRequired;
        // Gathered rather than thrown at once, so that one message names all the gaps.
        if (isNeeded) missing += (missing.empty() ? "" : ", ") + column.Key;
        continue;
      }
      const FieldType& type = *field.Info->Type;
      void* value = field.In(row);
      const bool isRead = IsDate(type) ? SetDate(type, cell, value) : ReadFieldText(type, cell, value);
      if (!isRead || !IsWithin(column, cell)) {
        Fail(text.Place, column.Key + " can't be \"" + cell + "\"" + Reason(type, column, isRead));
      }
    }
    if (!missing.empty()) Fail(text.Place, "the row lacks " + missing);
    FillRequiredFields(_info, row);
  }

 private:
  [[noreturn]] static void Fail(const std::string& place, const std::string& message) {
    throw std::runtime_error(place + ": " + message);
  }

  const RecordInfo::Field* FieldOf(const TableColumn& column) const {
    for (const RecordInfo::Field& field : _info.Fields()) {
      if (field.Key == column.Key) return &field;
    }
    Fail(column.Place, std::string(_info.Name()) + " has no column " + column.Key);
  }

  // A cell that doesn't read as a number has no bounds to break and passes. With "Price >= 1"
  // above the rows, a cell of 0 fails and 1 passes.
  static bool IsWithin(const TableColumn& column, const std::string& cell) {
    double number = 0;
    return !ReadFieldText(FieldTypeOf<double>, cell, &number) ||
           (number >= column.Least && number <= column.Most);
  }

  static std::string Reason(const FieldType& type, const TableColumn& column, bool isRead) {
    if (!isRead) return IsDate(type) ? "; write a date as in 2026-12-31 or 2026-12-31 20:00" : "";
    std::ostringstream reason;
    if (std::isfinite(column.Least)) reason << "; at least " << column.Least;
    if (std::isfinite(column.Most)) reason << "; at most " << column.Most;
    return reason.str();
  }

  bool SetDate(const FieldType& type, const std::string& text, void* field) const {
    const auto date = ReadDate(text, _calendar);
    if (!date) return false;
    // An optional first has to be given a value to write into. That happens after the date is
    // read, so a bad text leaves it without one.
    if (type.Kind == FieldKind::Optional) field = type.Access->Add(field);
    *static_cast<DateTime*>(field) = *date;
    return true;
  }

  const TableText& _text;
  const RecordInfo& _info;
  const Calendar& _calendar;
  std::vector<const RecordInfo::Field*> _fields;
};

// What people know is a list of sentences, in which one may stand for another's answer.
bool HasNames(const RecordInfo& info) {
  const FieldInfo& first = *info.Fields().front().Info;
  return first.Type->Kind != FieldKind::String || first.Marks.IsRequired;
}

}  // namespace

void ReadTableFile(const std::string& path, const FieldType& listType, void* list,
                   const Calendar& calendar, std::vector<std::string>* hostsMistakes) {
  const RecordInfo& info = listType.Element->Record();
  // Builds a reader for each row, because the host's file may have added columns. What this throws
  // is caught in ReadTableText.
  const auto tryRow = [&](const TableText& table, const TableRow& row) {
    TableReader(table, info, calendar).Read(row, listType.Access->Add(list));
  };
  const TableText text = ReadTableText(path, HasNames(info), tryRow);
  if (!hostsMistakes && !text.Mistakes.empty()) throw std::runtime_error(text.Mistakes.front());
  if (hostsMistakes) hostsMistakes->insert(hostsMistakes->end(), text.Mistakes.begin(), text.Mistakes.end());
  // Drops what the trials added, half-read rows included.
  listType.Access->Reset(list);
  const TableReader reader(text, info, calendar);
  listType.Access->Open(list, text.Rows.size());
  for (const TableRow& row : text.Rows) reader.Read(row, listType.Access->Add(list));
}

}  // namespace Zorvan
