/*
 * Lets the user pick a building or live room on a map with one page for each world, and registers
 * the choice. Initialize stores the argument, gathers the candidates into pages and then shows
 * one: OnChangeMap settles the page and fills the selector, and UpdateMap reads the selection back
 * to choose the icons. The selector therefore has to be filled before the map is drawn. Taken
 * rooms stay on the map as disabled icons but are left out of the selector.
 */
#include "app/live/areas/LiveAreaSelectDialog.h"

#include <algorithm>
#include <set>

#include "app/api/facade/NetworkClientArea.h"
#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/core/util/CollectionExtensions.h"
#include "app/core/util/StringExtensions.h"
#include "app/live/LiveTexts.h"
#include "app/live/areas/LiveRoomRegisterFlow.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterBuildingController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/masterdata/controllers/MasterLiverRankController.h"
#include "app/masterdata/controllers/MasterStreamRoomSettingController.h"
#include "app/masterdata/controllers/MasterWorldController.h"
#include "app/text/LocalizedTextList.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

// The taken ids are fetched once, before opening, and do not change while the dialog is up.
// Without a style, the ids already in the argument are used as they are.
Task<> LiveAreaSelectDialog::OpenForStyleAsync(Argument argument) {
  if (const MasterStreamRoomSetting* style = argument.streamRoomSetting) {
    std::vector<std::int32_t> areaIds;
    for (const MasterLiveRoom* room : MasterStreamRoomSettingExtensions::GetLiveRooms(*style))
      areaIds.push_back(room->LiveRoomAreaId);
    if (!areaIds.empty())
      argument.InUseAreaIds =
          co_await NetworkClientArea::Current().GetInUseAreaIdsAsync(std::move(areaIds));
  }
  co_await OpenAsync(std::move(argument));
}

void LiveAreaSelectDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_titleText, Texts::PlaceSelectText);
  LocalizedText::Show(_noteText, Texts::SelectStreamAreaText);
  LocalizedText::Show(_availableText, Texts::AvailableText);
  LocalizedText::Show(_unavailableText, Texts::UnavailableText);
  LocalizedText::Show(_backButton->Label(), Texts::ReturnText);
  _leftButton->AddClickWithAnimation([this] { Turn(-1); }, Se::Ok);
  _rightButton->AddClickWithAnimation([this] { Turn(1); }, Se::Ok);
  _backButton->AddClickWithAnimation([this] { Close(); }, Se::Back);
  _areaSelector->OnDecide = [this](const Candidate& candidate) { OnDecideArea(candidate); };
  _areaSelector->OnSelectionChanged = [this](const Candidate&) { UpdateMap(); };

  // Stored first, because FindCandidates and IsTaken read the member and not the parameter.
  _argument = argument;
  FindCandidates();
  std::optional<Candidate> first;
  if (argument.isZidezBuilding()) {
    // Buildings of all pages go into one list, so the pick is among buildings and not among
    // worlds. With 1 building on page 0 and 3 on page 1, three of the four entries lead to page 1.
    std::vector<std::pair<int, Candidate>> all;
    for (int page = 0; page < std::ssize(_mapDataList); ++page) {
      for (const Candidate& one : _mapDataList[page].candidates) all.emplace_back(page, one);
    }
    const auto [page, building] = GetRandom(all);
    _currentMapIndex = page;
    if (!all.empty()) first = building;
  }
  // SetSelected needs the selector to hold the candidates of the chosen page, so the page is
  // settled first. The map comes last because it highlights the selection.
  OnChangeMap();
  if (first) _areaSelector->SetSelected(*first);
  UpdateMap();
}

// Buildings depend on being open alone, while live rooms come from the performer's rank and may be
// narrowed to one style.
void LiveAreaSelectDialog::FindCandidates() {
  if (_argument.isZidezBuilding()) {
    for (const MasterBuilding* building :
         MasterDataManager::Current().Building->GetRecordsWhereIsOpen())
      AddCandidate(MasterBuildingExtensions::GetWorld(*building), {.Building = building});
    return;
  }
  std::set<std::int32_t> seen;
  std::vector<const MasterLiveRoom*> rooms;
  for (const MasterLiveRoom* room :
       MasterLiverRankExtensions::GetLiveRooms(SignedIn::Character().LiverRank())) {
    const auto* style = _argument.streamRoomSetting;
    // Without a style every room of the rank fits. The set drops a room that the rank lists twice.
    const bool isOfStyle = room && (!style || room->StreamRoomSettingId == style->Id);
    if (isOfStyle && seen.insert(room->Id).second) rooms.push_back(room);
  }
  // Rooms of one style are put in order of id; otherwise the order of the rank's list is kept
  // within each world.
  if (_argument.streamRoomSetting) std::ranges::sort(rooms, {}, &MasterLiveRoom::Id);
  for (const MasterLiveRoom* room : rooms) {
    const MasterArea* area = MasterLiveRoomExtensions::GetLiveRoomArea(*room);
    if (area)
      AddCandidate(MasterDataManager::Current().World->GetRecordById(area->WorldId.ToInt32()),
                   {.LiveRoom = room});
  }
}

// Worlds stand in the order of their ids.
void LiveAreaSelectDialog::AddCandidate(const MasterWorld* world, Candidate candidate) {
  if (!world) return;
  const auto idOf = [](const LiveAreaSelectSceneMapData& page) { return page.world->Id; };
  // The search needs the pages sorted by world id, and inserting at its result keeps them so. With
  // worlds 1 and 4 present, world 3 finds the page of 4, sees another world and goes in before it.
  // Pages are made only for a candidate, so none is empty.
  auto page = std::ranges::lower_bound(_mapDataList, world->Id, {}, idOf);
  if (page == _mapDataList.end() || page->world != world)
    page = _mapDataList.insert(page, {.world = world, .candidates = {}});
  page->candidates.push_back(candidate);
}

// Compares area ids, not room ids, as that is what the server was asked about. A building has no
// LiveRoom and so never counts as taken here.
bool LiveAreaSelectDialog::IsTaken(const Candidate& candidate) const {
  return candidate.LiveRoom &&
         std::ranges::count(_argument.InUseAreaIds, candidate.LiveRoom->LiveRoomAreaId);
}

std::string LiveAreaSelectDialog::NameOf(const Candidate& candidate) {
  const std::string name =
      candidate.Building ? MasterBuildingExtensions::LocalizedName(*candidate.Building).Str()
                         : MasterLiveRoomExtensions::LocalizedName(*candidate.LiveRoom).Str();
  // Line breaks are taken out so that the name stays on one line in the selector.
  return StringExtensions::ReplaceRegex(name, "\r|\n", "");
}

void LiveAreaSelectDialog::Turn(int step) {
  _currentMapIndex += step;
  OnChangeMap();
  UpdateMap();
}

void LiveAreaSelectDialog::OnChangeMap() {
  const int count = static_cast<int>(_mapDataList.size());
  // Turn may step past either end, and this brings the index back. With no pages it becomes 0 and
  // both arrows are hidden; with 3 pages, index 2 hides the right one.
  _currentMapIndex = std::clamp(_currentMapIndex, 0, std::max(count - 1, 0));
  _leftButton->SetActive(_currentMapIndex > 0);
  _rightButton->SetActive(_currentMapIndex < count - 1);
  _pager->Set(_currentMapIndex, count);
  UpdateSelectorUI();
}

void LiveAreaSelectDialog::UpdateSelectorUI() {
  std::vector<Candidate> free;
  // Works on a copy, because UpdateMap still needs the taken rooms in the page's own list.
  if (!_mapDataList.empty()) free = _mapDataList[_currentMapIndex].candidates;
  std::erase_if(free, [this](const Candidate& candidate) { return IsTaken(candidate); });
  _areaSelector->SetDataList(std::move(free), &NameOf);
}

void LiveAreaSelectDialog::UpdateMap() {
  // Without pages even index 0 would be out of range.
  if (_mapDataList.empty()) return _worldMap->SetData({});
  using IconType = MapIconInfo::IconType;
  const LiveAreaSelectSceneMapData& page = _mapDataList[_currentMapIndex];
  const std::optional<Candidate> selected = _areaSelector->CurrentSelectedData();
  WorldMapComponent::Param param{.world = page.world, .icons = {}};
  for (const Candidate& candidate : page.candidates) {
    // The selection is tested first, and an empty selection equals no candidate, so then no icon
    // is highlighted.
    const IconType type = selected == candidate   ? IconType::Highlighted
                          : IsTaken(candidate) ? IconType::Disable
                                               : IconType::Enable;
    const Vector3 position =
        candidate.Building
            ? MasterBuildingExtensions::PortalWorldPosition(*candidate.Building)
            : MasterLiveRoomExtensions::EntrancePortalWorldPosition(*candidate.LiveRoom);
    param.icons.push_back({position, type});
  }
  _worldMap->SetData(std::move(param));
}

void LiveAreaSelectDialog::OnDecideArea(const Candidate& candidate) {
  // The custom room goes along with either kind of place, but the style's id only with a building;
  // a live room is sent by its own id.
  LiverLiveRoomSetRequest request{.LiverCustomRoomId = _argument.LiverCustomRoomId};
  if (candidate.Building) {
    request.MasterBuildingId = candidate.Building->Id;
    if (_argument.streamRoomSetting)
      request.MasterStreamRoomSettingId = _argument.streamRoomSetting->Id;
  } else {
    request.LiveRoomId = candidate.LiveRoom->Id;
  }
  LiveRoomRegisterFlow::Register(std::move(request), LifeToken()).Forget();
}

}  // namespace Zorvan
