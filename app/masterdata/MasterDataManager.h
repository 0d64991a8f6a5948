#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <typeinfo>
#include <vector>

#include "app/masterdata/Rows.h"
#include "app/masterdata/SystemMasterdataGetResponse.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class MasterControllerBase;
struct MasterArea;
struct MasterAreaPortal;
struct MasterLive;
struct MasterMeegree;
struct MasterMeegreeSection;
#define DROPPED_TABLE(list, record)
#define TABLE(list, record, table) class Master##table##Controller;
#include "app/masterdata/NamedTables.inc"
#undef TABLE

// All tables of the last master-data download, each in its own controller. Include the controller
// that you use:
//   master.Get<MasterPlaceController>().GetRecordById(12)
//   master.Area->GetRecordById(12)
class MasterDataManager {
  // Made before the names of its tables.
  std::vector<std::unique_ptr<MasterControllerBase>> _controllers;

 public:
  using Download = std::function<Task<SystemMasterdataGetResponse>(CancelToken)>;

  explicit MasterDataManager(Download download = nullptr);
  ~MasterDataManager();
  MasterDataManager(const MasterDataManager&) = delete;

  // The store of the running app.
  static MasterDataManager& Current();
  // False until the app has made its store.
  static bool HasCurrent();

  template <class TController>
  TController& Get() const {
    return static_cast<TController&>(Find(typeid(TController)));
  }
  // Plain pointers, because every screen that uses one table compiles them all.
#define TABLE(list, record, table) Master##table##Controller* const table;
#include "app/masterdata/NamedTables.inc"
#undef TABLE
#undef DROPPED_TABLE

  // Downloads everything, unless that is done. Nothing changes when it fails.
  Task<> InitAsync(CancelToken token = {});
  // The next InitAsync downloads again; until it is done, the old rows stay.
  void Invalidate();
  // Gives the rows the dates of a later download of the same tables, in their place: nobody who holds
  // one needs to know. Any other download changes nothing.
  void TakeTerms(const SystemMasterdataGetResponse& later);

  int32_t CurrentMasterDataVersion() const { return _version; }
  std::int64_t TermsVersion() const { return _termsVersion; }
  bool IsMasterDataValid() const { return _isValid; }
  bool IsInitialized() const { return _isInitialized.Value(); }
  Stream<bool>& IsInitializedObservable() { return _isInitialized; }
  // Each successful download.
  Stream<MasterDataManager*>& OnUpdatedObservable() { return _onUpdated; }
  Stream<Unit>& OnTermsTaken() { return _onTermsTaken; }

  // In the order of the download.
  const std::vector<std::unique_ptr<MasterControllerBase>>& Controllers() const {
    return _controllers;
  }

  const MasterArea* TryGetAreaRecordBySpawnPointId(int32_t spawnPointId) const;
  // The show or the meet-and-greet that an item is the ticket of; all are none for other items.
  struct Event {
    const MasterLive* Live = nullptr;
    const MasterMeegree* Meegree = nullptr;
    const MasterMeegreeSection* Section = nullptr;
    explicit operator bool() const { return Live || Section; }
  };
  Event TryGetEventRecordByItemId(int32_t masterItemId) const;
  // The portals that lead into an area; no sequence for an unknown one.
  std::optional<Rows<const MasterAreaPortal*>> GetAreaPortalRecordsByTargetAreaId(
      int32_t areaId) const;

 private:
  std::vector<std::unique_ptr<MasterControllerBase>> MakeControllers();
  MasterControllerBase& Find(const std::type_info& controller) const;
  void SetData(const Box<AllMasterdata>& data);

  Download _download;
  // Features hold rows for long, so no download is let go; one like the last is not kept twice.
  std::vector<std::shared_ptr<const AllMasterdata>> _downloads;
  int32_t _version = 0;
  std::int64_t _termsVersion = 0;
  bool _isValid = false;
  ObservableValue<bool> _isInitialized;
  Subject<MasterDataManager*> _onUpdated;
  Subject<Unit> _onTermsTaken;
};

}  // namespace Zorvan
