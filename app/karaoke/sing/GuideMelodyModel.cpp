/*
 * Compares what a microphone hears, or what a recording holds, with the melodies of a song and
 * keeps the result as bars to draw. Frequencies become notes stored under the time they were sung;
 * each update matches the new ones with the melody at that time, lengthens the last bar or adds
 * another, and moves the bars to the present moment. Stored notes lack the shift in
 * _micInputPitch, which is added when they are read, so one change of it moves them all. Setup
 * comes first, and the recording can be written out as JSON and loaded again.
 */
#include "app/karaoke/sing/GuideMelodyModel.h"

#include <charconv>

#include "app/karaoke/engine/KaraokeUtility.h"
#include "engine/json/JsonValue.h"

namespace Zorvan {

namespace {

// Who uploads a recording can write anything into it.
constexpr double MostInNoteTimings = 1e8;
// Milliseconds. A voice is written down as moments, one for each frame of the singer's device.
constexpr int LongestBetweenPitches = 100;

}  // namespace

void GuideMelodyModel::Setup(const KaraokeExampleData& data, int key,
                             const std::string& noteTimingsJson) {
  _exampleModels.clear();
  // The first melody is added in any case and stays in front, which gives it precedence when
  // several sound at once.
  _exampleModels.emplace_back(data.Example1, key);
  for (const auto* example : {&data.Example2, &data.Example3, &data.Example4}) {
    if (example->HasValue()) _exampleModels.emplace_back(*example, key);
  }
  _micInputNoteDrawInfos.clear();
  _micInputNotePitchOffset = _micInputPitch = 0;
  _micInputNoteTimings.clear();
  if (!noteTimingsJson.empty()) LoadNoteTimings(noteTimingsJson);
}

void GuideMelodyModel::LoadNoteTimings(const std::string& json) {
  const JsonValue timings = JsonValue::Parse(json);
  for (const auto& [key, notes] : timings.Members()) {
    Sung sung{};
    const char* end = key.data() + key.size();
    // The whole key must be a number: "12a" stops at the a and throws.
    if (std::from_chars(key.data(), end, sung.Time).ptr != end)
      throw std::invalid_argument("no time: " + key);
    const auto number = [](const JsonValue& value) {
      // Clamped before the cast, because a double beyond the range of int has no defined result.
      // The limit also leaves room for the sum in IsSungAt.
      return static_cast<int>(std::clamp(value.Number(), -MostInNoteTimings, MostInNoteTimings));
    };
    for (const JsonValue& note : notes.Items())
      sung.Notes.push_back({number(note["note"]), number(note["start"]), number(note["end"])});
    // Every entry kept has at least one note, so the search for the nearest has something to find.
    if (!sung.Notes.empty()) _micInputNoteTimings.push_back(std::move(sung));
  }
}

void GuideMelodyModel::MicInputFreq(std::int64_t, std::span<const float> freqArray) {
  // The time is that of the last UpdatePlay, less the offset of the microphone; all frequencies of
  // one call share it.
  const int time = static_cast<int>(_currentTimeMs) - MIC_TIMING_OFFSET;
  float previous = -1;
  for (const float freq : freqArray) {
    // Drops silence and repeats. Of 220, 220, 0, 220 one note is left, since the 0 doesn't touch
    // previous; 220, 230, 220 gives three.
    if (freq <= 0 || freq == previous) continue;
    AddMicInputFreq(time, freq);
    previous = freq;
  }
}

void GuideMelodyModel::AddMicInputFreq(int time, float freq) {
  // _micInputPitch is taken off here because reading adds it again. With both at 12, a sung 48 is
  // stored as 48 and read as 60.
  const int note = KaraokeUtility::CalcNoteNumber(freq) + _micInputNotePitchOffset - _micInputPitch;
  // A song that went back may have been sung at this time before.
  auto sung = std::ranges::find(_micInputNoteTimings.rbegin(), _micInputNoteTimings.rend(), time,
                                &Sung::Time);
  if (sung == _micInputNoteTimings.rend()) {
    _micInputNoteTimings.push_back({time, {}});
    // The search ended at rend(), which is no entry, so it is pointed at the new one.
    sung = _micInputNoteTimings.rbegin();
  }
  sung->Notes.push_back({note, time, time});
}

void GuideMelodyModel::UpdatePlay(float time) {
  // The clock comes first, as the steps below measure from it; listeners are told last, when the
  // bars are up to date.
  _currentTimeMs = time;
  for (GuideMelodyExampleModel& model : _exampleModels) model.UpdatePlay(time);
  UpdateMicInputNotes();
  _onDraw.Publish();
}

std::optional<GuideMelodyModel::Sample> GuideMelodyModel::FirstOrDefaultSampleNoteByTime(
    int time) const {
  for (const GuideMelodyExampleModel& model : _exampleModels) {
    if (const MusicNoteTiming* note = model.FirstOrDefaultNoteByTime(time))
      return Sample{*note, model.NoteRange()};
  }
  return std::nullopt;
}

void GuideMelodyModel::UpdateMicInputNotes() {
  // Taken once, before bars are added: what was sung up to here has its bar already and isn't
  // compared again.
  const int lastEnd =
      _micInputNoteDrawInfos.empty() ? 0 : _micInputNoteDrawInfos.back().DrawInfo.EndTime;
  for (const Sung& sung : _micInputNoteTimings) {
    if (lastEnd >= sung.Time || _currentTimeMs - WINDOW_TIME > sung.Time) continue;
    const auto sample = FirstOrDefaultSampleNoteByTime(sung.Time);
    // Singing where no melody sounds gets no bar.
    if (!sample) continue;
    const MicInputDrawInfo next = Compare(sung, *sample);
    if (!TryExtentLastNoteEndTime(next, sample->Note)) _micInputNoteDrawInfos.push_back(next);
  }
  // Also for bars that got nothing new, since their positions are relative to now.
  UpdateMicInputDrawNotesPosition();
}

MicInputDrawInfo GuideMelodyModel::Compare(const Sung& sung, const Sample& sample) {
  MusicNoteTiming nearest = NearestNote(sung, sample.Note);
  // The integer divisions leave whole scales. If MUSICAL_SCALE_MAX is 12, a melody at 64 and a
  // voice at 52 give (5 - 4) * 12 = 12. A voice at 62 gives 0 and stays a wrong note at its own
  // pitch.
  const int shift =
      (sample.Note.Note / MUSICAL_SCALE_MAX - nearest.Note / MUSICAL_SCALE_MAX) * MUSICAL_SCALE_MAX;
  if (nearest.Note != sample.Note.Note && shift != 0) {
    UpdateMicInputPitch(shift);
    // Searched again, because the new shift changes which sung note is nearest. What then lies
    // outside the melody's range is drawn at its edge.
    nearest = NearestNote(sung, sample.Note);
    const auto note = static_cast<float>(nearest.Note);
    if (!sample.Range.Between(note)) nearest.Note = static_cast<int>(sample.Range.Clamp(note));
  }
  return {GuideMelodyExampleModel::GetDrawInfo(nearest, _currentTimeMs), sample.Range,
          nearest.Note == sample.Note.Note};
}

MusicNoteTiming GuideMelodyModel::NearestNote(const Sung& sung, MusicNoteTiming sample) const {
  // Lowers the one sample instead of raising all sung notes: with a shift of 12, 64 is looked for
  // as 52, and a 52 found goes back as 64.
  sample.Note -= _micInputPitch;
  MusicNoteTiming nearest = FindNearestNoteFromSampleNote(sung.Notes, sample);
  nearest.Note += _micInputPitch;
  return nearest;
}

// Somebody who sings an octave beside the melody goes on to do so.
void GuideMelodyModel::UpdateMicInputPitch(int shift) {
  // The offset holds the latest shift, while the pitch adds them up. Bars already made keep their
  // note.
  _micInputNotePitchOffset = shift;
  _micInputPitch += shift;
}

bool GuideMelodyModel::TryExtentLastNoteEndTime(const MicInputDrawInfo& next,
                                                const MusicNoteTiming& sample) {
  if (_micInputNoteDrawInfos.empty()) return false;
  MicInputDrawInfo& last = _micInputNoteDrawInfos.back();
  // The last bar goes on if it began within the same note of the melody and is equally right or
  // wrong. Wrong notes join whatever their pitch and keep that of the first, so a wavering voice
  // doesn't break into splinters.
  const bool isSame = last.IsRightNote == next.IsRightNote &&
                      last.DrawInfo.StartTime >= sample.Start &&
                      (!next.IsRightNote || last.DrawInfo.Note == next.DrawInfo.Note);
  // A right 60 from 1000 to 1000, followed by one at 1016, becomes 1000 to 1016. One that ends no
  // later changes nothing, but still counts as joined and gets no bar of its own.
  if (isSame && last.DrawInfo.EndTime < next.DrawInfo.EndTime) {
    last.DrawInfo.EndTime = next.DrawInfo.EndTime;
    last.NoteRange = next.NoteRange;
  }
  return isSame;
}

void GuideMelodyModel::UpdateMicInputDrawNotesPosition() {
  for (MicInputDrawInfo& info : _micInputNoteDrawInfos) {
    if (info.DrawInfo.StartTime > _currentTimeMs + WINDOW_TIME) break;
    // Bars that have left the window keep an old position. GetMicInputDrawNotes has the same
    // limits and doesn't hand them out, so the two must change together.
    if (info.DrawInfo.EndTime >= _currentTimeMs - WINDOW_TIME) info = UpdateMicInputDrawInfo(info);
  }
}

MicInputDrawInfo GuideMelodyModel::UpdateMicInputDrawInfo(MicInputDrawInfo info) const {
  info.DrawInfo.Pos = (info.DrawInfo.StartTime - _currentTimeMs) / WINDOW_TIME;
  info.DrawInfo.EndPos = (info.DrawInfo.EndTime - _currentTimeMs) / WINDOW_TIME;
  return info;
}

std::vector<MicInputDrawInfo> GuideMelodyModel::GetMicInputDrawNotes() const {
  std::vector<MicInputDrawInfo> shown;
  for (const MicInputDrawInfo& info : _micInputNoteDrawInfos) {
    if (info.DrawInfo.StartTime > _currentTimeMs + WINDOW_TIME) break;
    if (info.DrawInfo.EndTime >= _currentTimeMs - WINDOW_TIME) shown.push_back(info);
  }
  return shown;
}

bool GuideMelodyModel::IsSungAt(std::int64_t time) const {
  return std::ranges::any_of(_micInputNoteTimings, [time](const Sung& sung) {
    return std::ranges::any_of(sung.Notes, [time](const MusicNoteTiming& note) {
      // A single moment at 5000 counts as sung until 5100, which bridges the gap to the next
      // frame; a note from 5000 to 5300 counts until its own end.
      return note.Start <= time && time <= std::max(note.End, note.Start + LongestBetweenPitches);
    });
  });
}

std::string GuideMelodyModel::SerializeNoteTimings() const {
  std::string json = "{";
  for (const Sung& sung : _micInputNoteTimings) {
    // Longer than the opening brace means that an entry stands before this one.
    if (json.size() > 1) json += ',';
    json += '"' + std::to_string(sung.Time) + "\":[";
    for (const MusicNoteTiming& note : sung.Notes) {
      if (json.back() != '[') json += ',';
      // Written with the shift, because Setup starts a loaded recording at 0: a stored 48 with a
      // shift of 12 is written as 60 and comes back as 60.
      json += "{\"note\":" + std::to_string(note.Note + _micInputPitch) +
              ",\"start\":" + std::to_string(note.Start) + ",\"end\":" + std::to_string(note.End) +
              '}';
    }
    json += ']';
  }
  return json + '}';
}

}  // namespace Zorvan
