/*
 * Makes KaraokeSongView the content of single karaoke rooms by adding it to KaraokeRoomContents.
 */
#include "app/karaoke/booth/BoothFeature.h"

#include "app/karaoke/roomview/KaraokeRoomContents.h"
#include "app/karaoke/singview/KaraokeSongView.h"

namespace Zorvan {

void AddBoothFeature() {
  KaraokeRoomContents::Add<KaraokeSongView>(KaraokeRoomKind::Single);
}

}  // namespace Zorvan
