#pragma once

#include <span>
#include <string>
#include <vector>

#include "app/karaoke/sing/GuideMelodyExampleModel.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// What somebody has sung, as a bar beside the melody that it was compared with.
struct MicInputDrawInfo {
  MusicDrawInfo DrawInfo;
  Zorvan::NoteRange NoteRange;
  bool IsRightNote = false;
};

// Compares what is sung with the song's melody, in any octave, and keeps it: as bars for the
// screen, and as a text that an archive brings along.
class GuideMelodyModel {
 public:
  static constexpr float WINDOW_TIME = GuideMelodyExampleModel::WINDOW_TIME;
  // Pitches come this many milliseconds after they were sung.
  static constexpr int MIC_TIMING_OFFSET = 200;
  static constexpr int MUSICAL_SCALE_MAX = 12;

  // `noteTimingsJson` is what an earlier singer's SerializeNoteTimings gave. Throws
  // std::invalid_argument when it is no such text.
  void Setup(const KaraokeExampleData& data, int key, const std::string& noteTimingsJson = "");
  bool IsReady() const { return !_exampleModels.empty() && _exampleModels.front().IsReady(); }

  // In hertz.
  void MicInputFreq(std::int64_t frame, std::span<const float> freqArray);
  // In milliseconds of the song.
  void UpdatePlay(float time);

  // After each update.
  Stream<Unit>& OnDraw() { return _onDraw; }
  const std::vector<GuideMelodyExampleModel>& ExampleModels() const { return _exampleModels; }
  std::vector<MicInputDrawInfo> GetMicInputDrawNotes() const;
  // The same bar where it is now.
  MicInputDrawInfo UpdateMicInputDrawInfo(MicInputDrawInfo info) const;

  // Whether the singer's voice sounds at this time, in milliseconds.
  bool IsSungAt(std::int64_t time) const;

  std::string SerializeNoteTimings() const;

 private:
  // All that was sung at one time, in the order in which the times came; without `_micInputPitch`.
  struct Sung {
    int Time;
    std::vector<MusicNoteTiming> Notes;
  };
  struct Sample {
    MusicNoteTiming Note;
    Zorvan::NoteRange Range;
  };

  void AddMicInputFreq(int time, float freq);
  void LoadNoteTimings(const std::string& json);
  std::optional<Sample> FirstOrDefaultSampleNoteByTime(int time) const;
  void UpdateMicInputNotes();
  MicInputDrawInfo Compare(const Sung& sung, const Sample& sample);
  MusicNoteTiming NearestNote(const Sung& sung, MusicNoteTiming sample) const;
  void UpdateMicInputPitch(int shift);
  bool TryExtentLastNoteEndTime(const MicInputDrawInfo& next, const MusicNoteTiming& sample);
  void UpdateMicInputDrawNotesPosition();

  std::vector<GuideMelodyExampleModel> _exampleModels;
  std::vector<Sung> _micInputNoteTimings;
  std::vector<MicInputDrawInfo> _micInputNoteDrawInfos;
  // Of what is still to be sung, and all octaves that have been added to what was.
  int _micInputNotePitchOffset = 0, _micInputPitch = 0;
  float _currentTimeMs = 0;
  Subject<> _onDraw;
};

}  // namespace Zorvan
