/*
 * Turns a model's notes into bars each time the model announces a draw. Guide notes are added
 * first and sung ones after them, so that the singing lies on top. SetModel drops the former
 * model's subscription and its bars before the new one draws.
 */
#include "app/karaoke/singview/GuideMelodyView.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/text/LocalizedText.h"

namespace Zorvan {

namespace {

GuideMelodyBars::Bar MelodyBar(const MusicDrawInfo& note, const NoteRange& range,
                               GuideMelodyBars::Look look) {
  // The range maps the note's pitch to the bar's height.
  return {note.Pos, note.EndPos, range.Evaluate(static_cast<float>(note.Note)), look};
}

}  // namespace

void GuideMelodyView::Init(GuideMelodyModel& model) {
  LocalizedText::Show(_rankingOnlyText, Texts::KaraokeNoGuideText);
  SetModel(model);
}

void GuideMelodyView::SetModel(GuideMelodyModel& model) {
  _drawing.Clear();
  model.OnDraw().Subscribe(_drawing, [this, &model] { OnDraw(model); });
  ClearNotes();
}

void GuideMelodyView::SetActiveBar(bool active) {
  _bar->SetActive(active);
  _rankingOnlyTextObject->SetActive(!active);
}

void GuideMelodyView::ClearNotes() {
  _bars->Show({});
}

void GuideMelodyView::OnDraw(const GuideMelodyModel& model) {
  // A hidden view skips the work; its bars come with the next draw after it is shown.
  if (!IsActive()) return;
  std::vector<GuideMelodyBars::Bar> bars;
  for (const GuideMelodyExampleModel& melody : model.ExampleModels()) {
    for (const MusicDrawInfo& note : melody.GetDrawInfos())
      bars.push_back(MelodyBar(note, melody.NoteRange(), GuideMelodyBars::Look::Guide));
  }
  for (MicInputDrawInfo& sung : model.GetMicInputDrawNotes()) {
    // A recording also knows what is still to be sung.
    if (sung.DrawInfo.Pos > 0) break;
    // Cut off at now: a note from -0.2 to 0.3 is shown only up to 0.
    sung.DrawInfo.EndPos = std::min(sung.DrawInfo.EndPos, 0.f);
    bars.push_back(
        MelodyBar(sung.DrawInfo, sung.NoteRange,
                  sung.IsRightNote ? GuideMelodyBars::Look::Right : GuideMelodyBars::Look::Wrong));
  }
  _bars->Show(std::move(bars));
}

}  // namespace Zorvan
