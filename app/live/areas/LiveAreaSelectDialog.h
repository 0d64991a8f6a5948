#pragma once

#include <string>
#include <vector>

#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/Pager.h"
#include "app/ui/pickers/SelectorUI.h"
#include "app/world/maps/WorldMapComponent.h"
#include "engine/record/List.h"

namespace Zorvan {

struct MasterBuilding;
struct MasterLiveRoom;

// Where in the city: the buildings or live rooms that are to be had, on the map of each world.
class LiveAreaSelectDialog : public BaseDialog<LiveAreaSelectDialog> {
 public:
  struct Argument {
    EnumStreamRoomSettingRoomType roomType = EnumStreamRoomSettingRoomType::ZIDEZ_BUILDING;
    // One of these two.
    const MasterStreamRoomSetting* streamRoomSetting = nullptr;
    std::string LiverCustomRoomId;
    // Live rooms that others hold.
    List<std::int32_t> InUseAreaIds;

    bool isZidezBuilding() const {
      return roomType == EnumStreamRoomSettingRoomType::ZIDEZ_BUILDING;
    }
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

  // Asks the server first which live rooms are taken.
  static Task<> OpenForStyleAsync(Argument argument);

 protected:
  void Initialize(const Argument& argument);

 private:
  // One of the two.
  struct Candidate {
    const MasterBuilding* Building = nullptr;
    const MasterLiveRoom* LiveRoom = nullptr;

    bool operator==(const Candidate&) const = default;
  };
  struct LiveAreaSelectSceneMapData {
    const MasterWorld* world = nullptr;
    std::vector<Candidate> candidates;
  };

  void FindCandidates();
  void AddCandidate(const MasterWorld* world, Candidate candidate);
  bool IsTaken(const Candidate& candidate) const;
  static std::string NameOf(const Candidate& candidate);
  void Turn(int step);
  void OnChangeMap();
  void UpdateSelectorUI();
  void UpdateMap();
  void OnDecideArea(const Candidate& candidate);

  Argument _argument;
  std::vector<LiveAreaSelectSceneMapData> _mapDataList;
  int _currentMapIndex = 0;

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _noteText);
  ELEMENT(WorldMapComponent, _worldMap);
  ELEMENT(Text, _availableText);
  ELEMENT(Text, _unavailableText);
  ELEMENT(Button, _leftButton);
  ELEMENT(Button, _rightButton);
  ELEMENT(Pager, _pager);
  ELEMENT(SelectorUI<Candidate>, _areaSelector);
  ELEMENT(Button, _backButton);
};

}  // namespace Zorvan
