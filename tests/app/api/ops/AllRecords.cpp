/*
 * Walks the request and response types of all operations and the record types nested in them, and
 * returns each type once with a way to make one.
 */
#include "tests/app/api/ops/AllRecords.h"

#include <set>

#include "app/api/client/Operation.h"
#include "city/server/AllOperations.h"

namespace Zorvan {

namespace {

class Collector {
 public:
  void Add(RecordKind kind) {
    // Also ends the recursion for types that hold themselves. The first way found to a type
    // supplies its New.
    if (!_seen.insert(kind.Info).second) return;
    Found.push_back(kind);
    for (const RecordInfo::Field& field : kind.Info->Fields()) {
      const FieldType* type = field.Info->Type;
      while (type->Element) type = type->Element;
      if (type->Kind != FieldKind::Record) continue;
      // The copy of kind keeps its New usable after this call has returned.
      Add({&type->Record(), [kind, &field] { return NewInside(kind, field); }});
    }
  }

  std::vector<RecordKind> Found;

 private:
  // The outer record lives as long as the one that it holds.
  static std::shared_ptr<void> NewInside(const RecordKind& outer, const RecordInfo::Field& field) {
    const std::shared_ptr<void> holder = outer.New();
    void* value = field.In(holder.get());
    // Adds one element per level, so a list of optional records takes two steps to reach the
    // record.
    for (const FieldType* type = field.Info->Type; type->Element; type = type->Element) {
      value = type->Access->Add(value);
    }
    return {holder, value};
  }

  std::set<const RecordInfo*> _seen;
};

}  // namespace

std::vector<RecordKind> AllRecords() {
  Collector collector;
  for (const OperationInfo* operation : AllOperations()) {
    collector.Add({&operation->Request(), operation->NewRequest});
    collector.Add({&operation->Response(), operation->NewResponse});
  }
  return collector.Found;
}

}  // namespace Zorvan
