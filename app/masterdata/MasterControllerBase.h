#pragma once

#include <memory>

#include "app/masterdata/MasterTable.h"
#include "app/masterdata/Rows.h"
#include "engine/record/List.h"
#include "engine/record/String.h"

namespace Zorvan {

class MasterDataManager;
struct MasterArea;
struct MasterWorld;

// What all tables of the store have in common: the assets that their rows name.
class MasterControllerBase {
 public:
  explicit MasterControllerBase(MasterDataManager& manager) : Manager(manager) {}
  virtual ~MasterControllerBase() = default;
  MasterControllerBase(const MasterControllerBase&) = delete;

  // Assets to download before the first scene, before an area is entered, and before an area of a
  // world is entered.
  virtual Rows<String> GetAssetKeysOnInitialize() const { return {}; }
  virtual Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const { return {}; }
  virtual Rows<String> GetAssetKeysOnWorldTransition(const MasterWorld& world) const { return {}; }
  // Assets that only closed rows name.
  virtual Rows<String> GetExpiredAssetKeys() const { return {}; }
  virtual Rows<String> GetAllAssetKeys() const { return {}; }

  MasterDataManager& Manager;

 protected:
  // The keys that are not among the others.
  static Rows<String> FilterKeys(Rows<String> sourceKeys, Rows<String> filterKeys);
};

// A table of the store. Its rows stay valid for as long as the app runs.
template <class TRecord>
class MasterController : public MasterControllerBase {
 public:
  using Key = decltype(TRecord::Id);
  using MasterControllerBase::MasterControllerBase;

  // Replaces the table; a list that the download lacks leaves it as it was.
  virtual void SetData(std::shared_ptr<const List<TRecord>> data) {
    if (!data || data->IsAbsent()) return;
    const MasterTable::Layout layout{sizeof(TRecord), offsetof(TRecord, Id), sizeof(Key)};
    const TRecord* rows = data->Items().data();
    const std::size_t count = data->size();
    _table = std::make_shared<const MasterTable>(std::move(data), rows, count, layout);
  }

  // The rows in the order of the download.
  Rows<const TRecord*> Data() const {
    return Rows<const TRecord*>([this](const auto& visitor) {
      const std::shared_ptr<const MasterTable> table = _table;
      if (!table) return;
      for (const void* row : table->Rows()) {
        if (!visitor(static_cast<const TRecord*>(row))) return;
      }
    });
  }
  int Count() const { return _table ? static_cast<int>(_table->Rows().size()) : 0; }
  bool HasRecord(Key id) const { return GetRecordById(id) != nullptr; }
  const TRecord* GetRecordById(Key id) const {
    return _table ? static_cast<const TRecord*>(_table->Find(id)) : nullptr;
  }
  const TRecord* TryGetRecordById(Key id) const { return GetRecordById(id); }

 private:
  std::shared_ptr<const MasterTable> _table;
};

}  // namespace Zorvan
