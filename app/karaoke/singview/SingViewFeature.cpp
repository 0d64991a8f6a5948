/*
 * Adds the song view to the contents of shared karaoke rooms, and registers the display controller
 * as a component kind named "KaraokeDisplay".
 */
#include "app/karaoke/singview/SingViewFeature.h"

#include "app/karaoke/roomview/KaraokeRoomContents.h"
#include "app/karaoke/singview/KaraokeDisplayController.h"
#include "app/karaoke/singview/KaraokeSongView.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddSingViewFeature() {
  KaraokeRoomContents::Add<KaraokeSongView>(KaraokeRoomKind::Shared);
  ComponentKinds::Add<KaraokeDisplayController>("KaraokeDisplay");
}

}  // namespace Zorvan
