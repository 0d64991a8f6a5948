/*
 * Lists the fixtures open now and marks those this device has not listed before. MakeDataContext
 * compares the open fixtures with the ids in a local JSON file and writes the joined list back at
 * once, while the marks stay on the rows until the list is disabled.
 */
#include "app/room/editor/lists/StreamItemScrollViewController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterStreamItemController.h"
#include "app/room/editor/CustomizeLiverCustomRoomController.h"
#include "engine/core/Guard.h"
#include "engine/json/Json.h"
#include "engine/json/JsonValue.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

namespace {

constexpr std::string_view ListedFile = "Data/StreamItemData.json";

// False when it was there already.
bool Join(std::vector<std::int32_t>& ids, std::int32_t id) {
  if (std::ranges::count(ids, id) > 0) return false;
  ids.push_back(id);
  return true;
}

}  // namespace

std::vector<std::int32_t> StreamItemScrollViewController::LoadStreamItemLocalData() {
  std::vector<std::int32_t> ids;
  try {
    // A missing file reads as an empty array, so on first use the fixtures all count as new.
    const std::string text = Platform::Current().Data().Read(ListedFile).value_or("[]");
    const JsonValue list = JsonValue::Parse(text);
    for (const JsonValue& id : list.Items())
      Join(ids, static_cast<std::int32_t>(std::clamp(id.Number(), -2e9, 2e9)));
  } catch (const JsonError&) {
    // All is new once more, and the file is written afresh.
  }
  return ids;
}

void StreamItemScrollViewController::SaveStreamItemLocalData(
    const std::vector<std::int32_t>& itemIds) {
  std::string text;
  // The comma goes before every id but the first: 4 and 7 become [4,7], and no ids become [].
  for (const std::int32_t id : itemIds) text += (text.empty() ? "" : ",") + std::to_string(id);
  // With a full disk things only show as new once more.
  RunGuarded([&] { Platform::Current().Data().Write(ListedFile, "[" + text + "]"); });
}

void StreamItemScrollViewController::OnDisabled() {
  RoomCustomizeScrollViewControllerOf::OnDisabled();
  // The rows are shared with the tiles, so clearing the flag also takes the badge off. The file
  // needs no change, as it was written when the rows were made.
  for (const Row& row : Rows()) row->IsNewItem.Set(false);
}

bool StreamItemScrollViewController::CheckValidity(
    const CustomizeRoomController& roomController) const {
  // UpdateRow relies on this test: lists for other rooms are never initialized, so its cast to
  // CustomizeLiverCustomRoomController only meets this room type.
  return roomController.RoomType() == RoomType::LiverCustomRoom;
}

std::vector<RoomCustomizeScrollViewController::Row>
StreamItemScrollViewController::MakeDataContext() {
  std::vector<std::int32_t> listed = LoadStreamItemLocalData();
  std::vector<Row> rows;
  for (const MasterStreamItem* item :
       MasterDataManager::Current().StreamItem->GetOpeningRecords()) {
    rows.push_back(
        std::make_shared<MasterStreamItemScrollItemDataContext>(item, Join(listed, item->Id)));
  }
  SaveStreamItemLocalData(listed);
  return rows;
}

void StreamItemScrollViewController::UpdateRow(MasterStreamItemScrollItemDataContext& data) {
  data.SetIsUsing(static_cast<CustomizeLiverCustomRoomController&>(*RoomController)
                      .IsUsingStreamItem(data.Master->Id));
}

}  // namespace Zorvan
