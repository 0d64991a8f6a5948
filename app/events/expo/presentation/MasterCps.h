#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/record/Enum.h"
#include "engine/scene/DataAsset.h"

namespace Zorvan {

enum class EnumZivazExpoVirtualCpsFuture : std::int32_t;

// A speaker. The name is also the key of the text that shows over the lines.
struct CpsNpc {
  std::string Name;
  std::string AvatarAssetId;
  // Of the camera's target that is this speaker.
  std::string TargetTag;
};

NUMBER_ENUM(CpsSelectionListItemType, (Main, 0), (Sub, 1));

// A choice in a list, and the script that it leads to.
struct CpsSelectionListItem {
  using ItemType = CpsSelectionListItemType;

  std::int32_t Id = 0;
  std::string Label;
  std::string JumpScriptId;
  ItemType Type = ItemType::Main;

  bool operator==(const CpsSelectionListItem&) const = default;
};

// The same as a picture.
struct CpsSelectionCarouselItem {
  std::int32_t Id = 0;
  std::string Label;
  std::string ImageAssetId;
  std::string JumpScriptId;

  bool operator==(const CpsSelectionCarouselItem&) const = default;
};

struct CpsResult {
  EnumZivazExpoVirtualCpsFuture Future{};
  std::string JumpScriptId;
};

struct CpsFuture {
  EnumZivazExpoVirtualCpsFuture FutureType{};
  std::string Title;
  std::string ImageAssetId;
};

// Who speaks in the presentation, what can be chosen, and what the answers lead to.
struct MasterCps : DataAsset<MasterCps> {
  std::vector<CpsNpc> Npcs;
  std::vector<CpsSelectionCarouselItem> SelectionCarouselItems;
  std::vector<CpsSelectionListItem> SelectionListItems;
  std::vector<CpsResult> Results;
  std::vector<CpsFuture> Futures;

  // The first of its kind; none where there is none.
  const CpsNpc* TryGetNpc(const std::string& npcName) const;
  const CpsSelectionListItem* TryGetSelectionListItem(std::int32_t id) const;
  const CpsSelectionCarouselItem* TryGetCarouselListItem(std::int32_t id) const;
  const CpsResult* TryGetResult(EnumZivazExpoVirtualCpsFuture future) const;

  // A text of the master data; the key itself where there is none.
  static std::string TextOf(const std::string& key);
  static Fields<MasterCps> FieldList();
};

}  // namespace Zorvan
