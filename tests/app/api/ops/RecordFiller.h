#pragma once

#include <set>

#include "engine/record/Record.h"

namespace Zorvan {

// Fills records of any type, with all that they hold. Each value differs from the one before it and
// from what stood there.
class RecordFiller {
 public:
  void Fill(const RecordInfo& info, void* record);
  void Fill(const RecordInfo::Field& field, void* record);

 private:
  void FillValue(const FieldType& type, bool isDateOnly, void* value);
  void FillHolder(const FieldType& type, bool isDateOnly, void* holder);
  static std::int32_t OtherMember(const EnumInfo& info, std::int32_t value);

  int _count = 0;
  // A record may hold others of its own type, which then stay absent.
  std::set<const RecordInfo*> _open;
};

}  // namespace Zorvan
