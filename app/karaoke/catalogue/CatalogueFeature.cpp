/*
 * Registers one song selection view for shared karaoke rooms and another for single ones, among
 * the contents that such rooms offer.
 */
#include "app/karaoke/catalogue/CatalogueFeature.h"

#include "app/karaoke/catalogue/KaraokeSingleSongSelectView.h"
#include "app/karaoke/catalogue/KaraokeSongSelectView.h"
#include "app/karaoke/roomview/KaraokeRoomContents.h"

namespace Zorvan {

void AddCatalogueFeature() {
  KaraokeRoomContents::Add<KaraokeSongSelectView>(KaraokeRoomKind::Shared);
  KaraokeRoomContents::Add<KaraokeSingleSongSelectView>(KaraokeRoomKind::Single);
}

}  // namespace Zorvan
