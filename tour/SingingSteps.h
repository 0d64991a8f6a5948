#pragma once

#include <cstdint>
#include <string>

#include "engine/karaoke/SongSheet.h"
#include "tour/Visitor.h"

namespace Zorvan {

class Karaoke;
class KaraokeRoomMainView;
struct MasterKaraokeSong;

// The screen of the song room where somebody is.
KaraokeRoomMainView& SongRoomOf(Visitor& guest);
// One of the two karaoke machines in a room, by the name of its object.
const Karaoke& MachineOf(Visitor& guest, const std::string& name);
// The words and notes of one of the city's songs.
SongSheet SheetOf(const MasterKaraokeSong& song);
// A singer who knows the song, from where the machine is.
void SingAlong(Visitor& guest, std::int32_t songId, const Karaoke& machine);

}  // namespace Zorvan
