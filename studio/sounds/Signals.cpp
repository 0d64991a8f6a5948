/*
 * Plays short rows of notes as answers to controls and as marks of moments. Two tables describe
 * the signals, and one function turns each entry into a track: it looks up the pitches, lets the
 * entry's instrument play them one after another, and writes a file named after the entry. A new
 * signal needs only a new entry.
 */
#include <span>

#include "studio/frame/Work.h"
#include "studio/sounds/Instruments.h"

namespace Zorvan::Studio {
namespace {

// Name is the file name without folder and ending. Notes are spelled as Hertz reads them, with #
// or b before the octave.
struct Signal {
  const char* Name;
  Instrument Voice;
  std::vector<const char*> Notes;
  // Step is the time from one note to the next, and 0 will do for a single note. Seconds is the
  // length of the whole file: what still rings then is cut off, under the short fade of
  // Track::Finished.
  float Step, Seconds;
};

// What the controls answer: upwards for yes and open, downwards for no and close. The title has
// them, too.
const Signal Controls[] = {{"0002_UI_OK", Marimba, {"E5", "B5"}, 0.055f, 0.4f},
                           {"0003_UI_Back", Marimba, {"B5", "E5"}, 0.055f, 0.4f},
                           {"0004_UI_Cancel", Marimba, {"G#4", "E4"}, 0.07f, 0.4f},
                           {"0005_UI_Close", Marimba, {"F#5", "B4"}, 0.045f, 0.35f},
                           {"0006_UI_Popup", MusicBox, {"B5", "E6"}, 0.04f, 0.5f},
                           {"0007_UI_Menu_Open", Marimba, {"B4", "E5", "G#5"}, 0.04f, 0.45f},
                           {"0008_UI_Menu_Close", Marimba, {"G#5", "E5", "B4"}, 0.04f, 0.45f},
                           {"0013_UI_Checkbox_Select", Marimba, {"G#6"}, 0, 0.2f},
                           {"0014_UI_Select", Marimba, {"B5"}, 0, 0.25f},
                           {"0019_UI_Live_Start", Bell, {"E5", "G#5", "B5", "E6"}, 0.11f, 1.8f},
                           {"0020_UI_Notify", Bell, {"G#5", "E6"}, 0.13f, 1.2f},
                           {"0023_UI_Delete", Guitar, {"B4", "G4", "D4"}, 0.05f, 0.5f}};

const Signal Moments[] = {
    {"0025_SE_Roulette_Accelerate", Marimba, {"E6"}, 0, 0.12f},
    {"0028_SE_LoginBonusGet", Bell, {"C5", "E5", "G5", "C6", "E6", "G6"}, 0.07f, 1.6f},
    {"0033_SE_EnterRoom", Bell, {"G#5", "E5"}, 0.3f, 1.5f},
    {"portal", MusicBox, {"E5", "G#5", "B5", "D#6", "F#6", "B6"}, 0.05f, 1.3f},
    {"heart", Bell, {"A5", "C#6", "E6"}, 0.09f, 1.4f},
    {"note", MusicBox, {"C6", "E6", "D6", "G6"}, 0.14f, 1.3f},
    {"sad", Piano, {"E5", "Eb5", "D5", "Db5"}, 0.2f, 1.5f},
    {"bow", SoftKeys, {"G4", "E4", "C5"}, 0.28f, 1.4f},
    {"yes", Bell, {"E6", "C6", "E6", "C6"}, 0.1f, 1.1f},
    {"no", Guitar, {"Bb2", "Bb2"}, 0.19f, 0.7f},
    {"dance", Guitar, {"C4", "E4", "G4", "A4", "G4", "C5"}, 0.135f, 1.3f},
    {"idea", Bell, {"D6", "A6"}, 0.07f, 1}};

void Write(Work& work, const std::string& folder, std::span<const Signal> signals) {
  for (const Signal& signal : signals) {
    Track track = Track::Once(signal.Seconds);
    for (std::size_t i = 0; i < signal.Notes.size(); ++i) {
      // With a step of 0.11, the fourth note starts at 0.33 seconds. The held time of 0.15 matters
      // to Guitar, Piano and SoftKeys; Marimba, Bell and MusicBox ignore it.
      track.Add(i * signal.Step, signal.Voice(Hertz(signal.Notes[i]), 0.15f));
    }
    track.Echo(0.2f, 0.2f).Write(work, folder + "/se/" + signal.Name + ".wav", 0.4f);
  }
}

const Commission signals("sound/signals", [](Work& work) {
  // Controls go to Title/se and Moments to Basics/se.
  Write(work, "Title", Controls);
  Write(work, "Basics", Moments);
});

}  // namespace
}  // namespace Zorvan::Studio
