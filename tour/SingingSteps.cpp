/*
 * Finds the song room's view and its machines as a given visitor has them, and lets that visitor's
 * microphone sing. SingAlong reads the song's sheet, turns its notes into a voice and plays that
 * voice from the machine's present time.
 */
#include "tour/SingingSteps.h"

#include "app/core/MainSystem.h"
#include "app/karaoke/engine/Karaoke.h"
#include "app/karaoke/roomview/KaraokeRoomMainView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/ui/views/ViewManager.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/core/SceneManager.h"
#include "engine/json/Json.h"
#include "engine/platform/InProject.h"
#include "engine/platform/Platform.h"
#include "engine/singing/Singer.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {

KaraokeRoomMainView& SongRoomOf(Visitor& guest) {
  return *guest.In(
      [] { return MainSystem::Instance()->ViewManager->GetMainView<KaraokeRoomMainView>(); });
}

const Karaoke& MachineOf(Visitor& guest, const std::string& name) {
  for (Karaoke* machine : guest.In([] { return App::Current().Scenes().FindAll<Karaoke>(); }))
    if (machine->Name() == name) return *machine;
  // A wrong name ends the step with an error, so the caller never goes on with another machine.
  throw DriveError("no machine is called " + name);
}

SongSheet SheetOf(const MasterKaraokeSong& song) {
  return FromJson<SongSheet>(
      *ReadFile(InBundles("/Default/Android/Songs/") + song.Number.Str() + ".telop.json"));
}

void SingAlong(Visitor& guest, std::int32_t songId, const Karaoke& machine) {
  guest.In([&] {
    const SongSheet sheet =
        SheetOf(*MasterDataManager::Current().KaraokeSong->GetRecordById(songId));
    // The machine's time is read once, here, and the signal's own seconds are added to it. At
    // 12000 ms, the sample for 0.5 seconds is number 12.5 * SingerRate. Past the end of the voice
    // there is silence.
    Platform::Current().Microphone().SetSignal(
        [voice = Sing(NotesOf(sheet), SingingVoice::High),
         sung = machine.DrawTime() / 1000.0](double seconds) {
          const auto frame = static_cast<std::size_t>((sung + seconds) * SingerRate);
          return frame < voice.size() ? voice[frame] : 0.f;
        });
  });
}

}  // namespace Zorvan
