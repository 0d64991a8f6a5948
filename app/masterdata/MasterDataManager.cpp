/*
 * Owns one controller for each table of the master data and fills them from a download. InitAsync
 * fetches the data, SetData hands each controller its list, and TakeTerms later writes newer dates
 * into the same rows. Downloads are kept in _downloads, so pointers to rows stay valid when a
 * newer one replaces the tables. The lookups at the end combine several tables, and Current gives
 * the rest of the app the manager that was made last.
 */
#include "app/masterdata/MasterDataManager.h"

#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/controllers/MasterAbdlTipController.h"
#include "app/masterdata/controllers/MasterAmbientController.h"
#include "app/masterdata/controllers/MasterApplyCampaignController.h"
#include "app/masterdata/controllers/MasterApplyCampaignInputFieldController.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterAreaAssetController.h"
#include "app/masterdata/controllers/MasterAreaMotionController.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/masterdata/controllers/MasterAreaPortalSpawnPointGroupController.h"
#include "app/masterdata/controllers/MasterAreaPromoController.h"
#include "app/masterdata/controllers/MasterAreaPromoBillboardController.h"
#include "app/masterdata/controllers/MasterAreaPromoFloatObjectController.h"
#include "app/masterdata/controllers/MasterAreaPromoVideoController.h"
#include "app/masterdata/controllers/MasterAreaSoundAssetController.h"
#include "app/masterdata/controllers/MasterAvatarAccessoryController.h"
#include "app/masterdata/controllers/MasterAvatarBodyPartController.h"
#include "app/masterdata/controllers/MasterAvatarCostumeController.h"
#include "app/masterdata/controllers/MasterAvatarFaceTypeController.h"
#include "app/masterdata/controllers/MasterAvatarMotionController.h"
#include "app/masterdata/controllers/MasterBadgeController.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "app/masterdata/controllers/MasterBgmController.h"
#include "app/masterdata/controllers/MasterBuildingController.h"
#include "app/masterdata/controllers/MasterBuildingFloorController.h"
#include "app/masterdata/controllers/MasterBuildingOpenSpanController.h"
#include "app/masterdata/controllers/MasterBuildingSettingController.h"
#include "app/masterdata/controllers/MasterCallAndResponseController.h"
#include "app/masterdata/controllers/MasterCallAndResponseMotionGroupController.h"
#include "app/masterdata/controllers/MasterConversationNpcController.h"
#include "app/masterdata/controllers/MasterConversationNpcSystemSerifController.h"
#include "app/masterdata/controllers/MasterCoordinateController.h"
#include "app/masterdata/controllers/MasterDisplayVideoController.h"
#include "app/masterdata/controllers/MasterEffectController.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "app/masterdata/controllers/MasterEmoteAddCategoryController.h"
#include "app/masterdata/controllers/MasterEmotesGroupController.h"
#include "app/masterdata/controllers/MasterEquipItemMotionTypeController.h"
#include "app/masterdata/controllers/MasterEquipMotionController.h"
#include "app/masterdata/controllers/MasterEquipSoundsController.h"
#include "app/masterdata/controllers/MasterErrorController.h"
#include "app/masterdata/controllers/MasterErrorTextController.h"
#include "app/masterdata/controllers/MasterEventRoomDisplaySettingController.h"
#include "app/masterdata/controllers/MasterEventTipController.h"
#include "app/masterdata/controllers/MasterExchangeController.h"
#include "app/masterdata/controllers/MasterExchangeCostController.h"
#include "app/masterdata/controllers/MasterExchangeLineupController.h"
#include "app/masterdata/controllers/MasterExclusiveLoadingController.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/masterdata/controllers/MasterExpoTutorialTextController.h"
#include "app/masterdata/controllers/MasterFloorStyleController.h"
#include "app/masterdata/controllers/MasterGiftController.h"
#include "app/masterdata/controllers/MasterGiftEffectController.h"
#include "app/masterdata/controllers/MasterGiftGrantItemController.h"
#include "app/masterdata/controllers/MasterGiftTargetController.h"
#include "app/masterdata/controllers/MasterGiftTriggerController.h"
#include "app/masterdata/controllers/MasterGroupEmoteController.h"
#include "app/masterdata/controllers/MasterHalloween2023AreaController.h"
#include "app/masterdata/controllers/MasterHalloween2023EventController.h"
#include "app/masterdata/controllers/MasterHalloween2023GameStartItemController.h"
#include "app/masterdata/controllers/MasterHalloween2023IngameParameterController.h"
#include "app/masterdata/controllers/MasterHalloween2023PlacementRestrictionController.h"
#include "app/masterdata/controllers/MasterHalloween2023RubbishController.h"
#include "app/masterdata/controllers/MasterHalloween2023TitleController.h"
#include "app/masterdata/controllers/MasterHalloween2023ZombieController.h"
#include "app/masterdata/controllers/MasterHalloween2023ZombiePurificationTextController.h"
#include "app/masterdata/controllers/MasterHandHeldItemController.h"
#include "app/masterdata/controllers/MasterIdCampaignController.h"
#include "app/masterdata/controllers/MasterInitialItemController.h"
#include "app/masterdata/controllers/MasterInteriorController.h"
#include "app/masterdata/controllers/MasterInteriorPartController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterKaraokeController.h"
#include "app/masterdata/controllers/MasterKaraokeFilterController.h"
#include "app/masterdata/controllers/MasterKaraokeFilterCategoryController.h"
#include "app/masterdata/controllers/MasterKaraokeRankingController.h"
#include "app/masterdata/controllers/MasterKaraokeRoomController.h"
#include "app/masterdata/controllers/MasterKaraokeRoomOpenSpanController.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/masterdata/controllers/MasterKaraokeSongGenreCombinationController.h"
#include "app/masterdata/controllers/MasterKaraokeTerminalController.h"
#include "app/masterdata/controllers/MasterLinkRedirectUrlController.h"
#include "app/masterdata/controllers/MasterLiveController.h"
#include "app/masterdata/controllers/MasterLiveAnnounceController.h"
#include "app/masterdata/controllers/MasterLiveBreakController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/masterdata/controllers/MasterLiveRoomOpenSpanController.h"
#include "app/masterdata/controllers/MasterLiverEventController.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/masterdata/controllers/MasterLiverRankController.h"
#include "app/masterdata/controllers/MasterLiverRankRoomGroupController.h"
#include "app/masterdata/controllers/MasterLiverRoomCustomizeSettingController.h"
#include "app/masterdata/controllers/MasterLoginBonusController.h"
#include "app/masterdata/controllers/MasterLoginBonusPageController.h"
#include "app/masterdata/controllers/MasterLoginBonusRewardController.h"
#include "app/masterdata/controllers/MasterMaterialController.h"
#include "app/masterdata/controllers/MasterMeegreeController.h"
#include "app/masterdata/controllers/MasterMeegreeSectionController.h"
#include "app/masterdata/controllers/MasterMessageItemGiftController.h"
#include "app/masterdata/controllers/MasterMiniMapController.h"
#include "app/masterdata/controllers/MasterMiniMapObjectController.h"
#include "app/masterdata/controllers/MasterMotionObjectController.h"
#include "app/masterdata/controllers/MasterNpcController.h"
#include "app/masterdata/controllers/MasterNpcAiController.h"
#include "app/masterdata/controllers/MasterNpcAvatarController.h"
#include "app/masterdata/controllers/MasterNpcJudgeController.h"
#include "app/masterdata/controllers/MasterNpcJudgeConditionController.h"
#include "app/masterdata/controllers/MasterNpcOmikujiController.h"
#include "app/masterdata/controllers/MasterNpcOmikujiRateController.h"
#include "app/masterdata/controllers/MasterNpcWordController.h"
#include "app/masterdata/controllers/MasterPhotoItemGiftController.h"
#include "app/masterdata/controllers/MasterPlaceController.h"
#include "app/masterdata/controllers/MasterPresentableItemController.h"
#include "app/masterdata/controllers/MasterRangeGroupController.h"
#include "app/masterdata/controllers/MasterRangeTipController.h"
#include "app/masterdata/controllers/MasterRangeTipsPageController.h"
#include "app/masterdata/controllers/MasterRecommendDisplayController.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventRewardController.h"
#include "app/masterdata/controllers/MasterRiddleRoomOpenSpanController.h"
#include "app/masterdata/controllers/MasterRiddleRoomTipController.h"
#include "app/masterdata/controllers/MasterRoomCategoryController.h"
#include "app/masterdata/controllers/MasterRoomFloorController.h"
#include "app/masterdata/controllers/MasterRoomWallController.h"
#include "app/masterdata/controllers/MasterRoomWarpConditionController.h"
#include "app/masterdata/controllers/MasterScenarioController.h"
#include "app/masterdata/controllers/MasterSeController.h"
#include "app/masterdata/controllers/MasterSequentialEmoteController.h"
#include "app/masterdata/controllers/MasterSfxController.h"
#include "app/masterdata/controllers/MasterShareCardController.h"
#include "app/masterdata/controllers/MasterShareCardRewardController.h"
#include "app/masterdata/controllers/MasterShareSettingController.h"
#include "app/masterdata/controllers/MasterShopLotteryController.h"
#include "app/masterdata/controllers/MasterShopPreviewAdjustmentController.h"
#include "app/masterdata/controllers/MasterSignageController.h"
#include "app/masterdata/controllers/MasterSocialTipController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/masterdata/controllers/MasterStampCardController.h"
#include "app/masterdata/controllers/MasterStampCardPageController.h"
#include "app/masterdata/controllers/MasterStampCardRewardController.h"
#include "app/masterdata/controllers/MasterStreamItemController.h"
#include "app/masterdata/controllers/MasterStreamRoomSettingController.h"
#include "app/masterdata/controllers/MasterStringTableController.h"
#include "app/masterdata/controllers/MasterTalkThemeController.h"
#include "app/masterdata/controllers/MasterTalkThemeGroupController.h"
#include "app/masterdata/controllers/MasterTextEmoteDefaultWordingController.h"
#include "app/masterdata/controllers/MasterTipsTextController.h"
#include "app/masterdata/controllers/MasterTransportMenuController.h"
#include "app/masterdata/controllers/MasterTutorialTipController.h"
#include "app/masterdata/controllers/MasterUncheckApiController.h"
#include "app/masterdata/controllers/MasterVoiceController.h"
#include "app/masterdata/controllers/MasterVrAvatarController.h"
#include "app/masterdata/controllers/MasterWallStyleController.h"
#include "app/masterdata/controllers/MasterWebviewDisplayController.h"
#include "app/masterdata/controllers/MasterWebviewDisplayAssetController.h"
#include "app/masterdata/controllers/MasterWorldController.h"
#include "app/masterdata/controllers/MasterWorldMapController.h"
#include "app/masterdata/controllers/MasterZonePortalController.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

// Not an owner: the constructor enters the manager here and the destructor takes it out again.
const AppStatic<MasterDataManager*> current;

// Copies one field between two rows of the same record if the field is of type T, and does nothing
// otherwise. The caller can therefore try several types in turn on each field.
template <class T>
void CopyIfOfType(const RecordInfo::Field& field, const void* from, void* to) {
  // Each type has one FieldTypeOf object, so comparing addresses is enough to tell whether the
  // casts below fit the field.
  if (field.Info->Type != &FieldTypeOf<T>) return;
  const T& source = *static_cast<const T*>(field.In(from));
  T& target = *static_cast<T*>(field.In(to));
  // An equal value is not written again, so a row whose dates are unchanged is left untouched.
  if (!(source == target)) target = source;
}

// Carries over what can hold a date and leaves other types, such as integer ids, alone. A field
// has one type, so at most one of the three calls acts on it.
void CopyDates(const RecordInfo& row, const void* from, void* to) {
  for (const RecordInfo::Field& field : row.Fields()) {
    CopyIfOfType<DateTime>(field, from, to);
    CopyIfOfType<std::optional<DateTime>>(field, from, to);
    // One may name a day too.
    CopyIfOfType<String>(field, from, to);
  }
}

}  // namespace

// The controllers get a reference to a manager that is still under construction. Their
// constructors may store it, but must not look up other tables through it, since the named
// pointers are not set yet.
std::vector<std::unique_ptr<MasterControllerBase>> MasterDataManager::MakeControllers() {
  std::vector<std::unique_ptr<MasterControllerBase>> made;
// The third name of a table makes the class name: AvatarMotion gives MasterAvatarMotionController.
#define TABLE(list, record, table) \
  made.push_back(std::make_unique<Master##table##Controller>(*this));
#include "app/masterdata/Tables.inc"
  return made;
}

// A dropped table has no controller, so it gets no pointer here either.
#define DROPPED_TABLE(list, record)
// Each table adds one entry to the initializer list below. The comma at its end is needed because
// _download always follows.
#define TABLE(list, record, table) table(&Get<Master##table##Controller>()),
// The named pointers are taken from the controllers just made, so _controllers has to be declared
// before them in the class. They stay valid because the vector holds pointers: the controllers
// themselves never move.
MasterDataManager::MasterDataManager(Download download)
    : _controllers(MakeControllers()),
#include "app/masterdata/NamedTables.inc"
#undef TABLE
#undef DROPPED_TABLE
      _download(std::move(download)) {
  // A manager can also be made without an app; it then works by itself, but Current does not find
  // it. With an app, a second manager takes the place of the first.
  if (App::HasCurrent()) *current = this;
}

MasterDataManager::~MasterDataManager() {
  // If a newer manager has taken over in the meantime, its entry must survive the end of this one.
  if (App::HasCurrent() && *current == this) *current = nullptr;
}

// Finds a controller by its exact class; asking for a base class finds nothing. The search goes
// through the controllers one by one, which the named pointers spare their users.
MasterControllerBase& MasterDataManager::Find(const std::type_info& controller) const {
  for (const auto& made : _controllers) {
    const MasterControllerBase& table = *made;
    // The base class has virtual methods, so typeid gives the class of the object itself and not
    // MasterControllerBase.
    if (typeid(table) == controller) return *made;
  }
  // Reached for a class that MakeControllers does not make.
  throw MissingObjectError();
}

// Lets a caller ask first where Current would throw.
bool MasterDataManager::HasCurrent() { return *current != nullptr; }

MasterDataManager& MasterDataManager::Current() {
  if (!*current) throw MissingObjectError();
  return **current;
}

// Loads the master data unless it is already there; after Invalidate it loads again. The members
// change only once the answer has arrived with its tables, so a failed download leaves the earlier
// state as it was.
Task<> MasterDataManager::InitAsync(CancelToken token) {
  if (IsInitialized()) co_return;
  const SystemMasterdataGetResponse response = co_await _download(token);
  // Without tables there is nothing to go on with.
  if (!response.Data) throw Canceled();
  // Both versions are kept for TakeTerms, which compares later answers with them.
  _version = response.MasterdataVersion;
  _termsVersion = response.TermsVersion;
  SetData(response.Data);
  // Set only after the tables are filled, so whoever acts on the flag finds the rows in place. The
  // event comes last, when the whole state is up to date.
  _isInitialized.Set(true);
  _isValid = true;
  _onUpdated.Publish(this);
}

// Keeps the download and points each controller at its list in it. The box must not be empty,
// which InitAsync has checked.
void MasterDataManager::SetData(const Box<AllMasterdata>& data) {
  // Only the latest download is compared. If the same data comes again, the one already held is
  // used, so the tables keep their rows at the same addresses. Different data is added behind the
  // older, which is not removed because pointers to its rows may still be in use.
  if (_downloads.empty() || !(*_downloads.back() == *data)) _downloads.push_back(data.Shared());
  const std::shared_ptr<const AllMasterdata> all = _downloads.back();
// Each pointer leads to a single list but shares the ownership of the whole download, so a
// controller that holds on to its list keeps everything around it alive too, including the
// characters of its texts.
#define TABLE(list, record, table)          \
  Get<Master##table##Controller>().SetData( \
      std::shared_ptr<const List<::Zorvan::record>>(all, &all->list));
#include "app/masterdata/Tables.inc"
}

// Brings the dates up to date without replacing the tables. The rows are changed where they lie,
// so pointers that others hold show the new dates at once and no table has to be built again.
void MasterDataManager::TakeTerms(const SystemMasterdataGetResponse& later) {
  // Rows are matched by position below, which makes sense only between two answers with the same
  // version of the tables.
  const bool isOfSameTables = IsInitialized() && later.Data && later.MasterdataVersion == _version;
  // Only a higher version of the terms counts: with 3 held, an answer with 4 is taken, while 3 or
  // 2 changes nothing.
  if (!isOfSameTables || later.TermsVersion <= _termsVersion) return;
  // The controllers see the download as const, and this is the place that writes to it. There is a
  // last download because IsInitialized was true, and InitAsync calls SetData before it sets that
  // flag.
  auto& held = const_cast<AllMasterdata&>(*_downloads.back());
  // Info lists the dropped tables as well, so their rows are updated along with the others.
  for (const RecordInfo::Field& list : AllMasterdata::Info().Fields()) {
    // The type of the rows is not known here, so they are counted and reached through the
    // description of the list.
    const HolderAccess& rows = *list.Info->Type->Access;
    const void *from = list.In(&*later.Data), *to = list.In(&held);
    // Keeps the index within both lists: with 3 rows in the answer and 2 held, the first 2 are
    // updated and the third is ignored.
    const std::size_t count = std::min(rows.Count(from), rows.Count(to));
    for (std::size_t i = 0; i < count; ++i) {
      // Both rows are of the same record, since both lists come from the same field of
      // AllMasterdata. One description therefore fits both.
      CopyDates(list.Info->Type->Element->Record(), rows.At(from, i),
                const_cast<void*>(rows.At(to, i)));
    }
  }
  // Noted before the event, so that listeners find the new state complete. The same answer, coming
  // again, stops at the comparison above.
  _termsVersion = later.TermsVersion;
  _onTermsTaken.Publish();
}

// Makes the next InitAsync download again. The tables, versions and downloads stay, so rows can
// still be read in the meantime, but TakeTerms ignores its answers until the new data is there.
void MasterDataManager::Invalidate() {
  _isInitialized.Set(false);
  _isValid = false;
}

// Goes from the spawn point to its group and from there to the area. A point with GroupId 3, for
// example, leads to the area found for group 3. The result is null for an unknown point.
const MasterArea* MasterDataManager::TryGetAreaRecordBySpawnPointId(int32_t spawnPointId) const {
  const MasterSpawnPoint* point = SpawnPoint->GetRecordById(spawnPointId);
  return point ? Area->TryGetRecordBySpawnPointGroup(point->GroupId) : nullptr;
}

// Finds what an item gives access to. An item that is the ticket of a live is settled first and
// leaves the other two members empty; otherwise the item is looked up among the sections of the
// meet-and-greets.
MasterDataManager::Event MasterDataManager::TryGetEventRecordByItemId(int32_t masterItemId) const {
  if (const auto* live = Live->Data().FirstOrNone(&MasterLive::TicketMasterItemId, masterItemId)) {
    return {.Live = live};
  }
  const MasterMeegreeSection* section = MeegreeSection->TryGetRecordByItemId(masterItemId);
  // Neither a ticket nor a section: all members of the result are empty.
  if (!section) return {};
  // A show and its meet-and-greet share their id.
  return {.Live = Live->GetRecordById(section->MeegreeId),
          .Meegree = Meegree->GetRecordById(section->MeegreeId),
          .Section = section};
}

// Collects the portals at the spawn points of an area, in the order of the points. An unknown area
// gives nullopt, while a known area without portals gives rows that are empty, so callers can tell
// the two apart.
std::optional<Rows<const MasterAreaPortal*>> MasterDataManager::GetAreaPortalRecordsByTargetAreaId(
    int32_t areaId) const {
  const MasterArea* area = Area->GetRecordById(areaId);
  if (!area) return std::nullopt;
  return SpawnPoint->GetRecordsByGroup(area->SpawnPointGroupId)
      .SelectMany([this](const MasterSpawnPoint* point) {
        // The lambda holds this manager by pointer, so the manager has to live for as long as the
        // rows are walked.
        return AreaPortal->GetRecordsBySpawnPointId(point->Id);
      });
}

}  // namespace Zorvan
