/*
 * Makes a fixture from its master row, which is pointed to and not copied, so it must outlive the
 * fixture.
 */
#include "app/room/data/RoomItemData.h"

#include "app/masterdata/tables/StreamRoomTables.h"

namespace Zorvan {

StreamItemData::StreamItemData(const Zorvan::MasterStreamItem& master, Vector3 position,
                               Quaternion rotation)
    : RoomItemData{master.Id, position, rotation}, MasterStreamItem(&master) {}

}  // namespace Zorvan
