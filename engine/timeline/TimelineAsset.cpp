/*
 * Reads a timeline from its text form and works out how much a clip counts at a given time.
 * FromFile turns each top line into a track or a setting, ReadTrack goes down through groups, and
 * ReadClip fills a clip and its asset. Clips are sorted before overlaps become fades, and the
 * timeline's length comes from the finished tracks. Times read from text are put on a common grid.
 */
#include "engine/timeline/TimelineAsset.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/ReadTuned.h"
#include "engine/math/Math.h"
#include "engine/timeline/TimelineKinds.h"

namespace Zorvan {

namespace {

constexpr double LongestTimeline = 24 * 60 * 60;

bool ReadSeconds(std::string_view text, double& seconds) {
  double read = 0;
  // Put as a negation so that NaN, which fails both comparisons, is refused too. `seconds` then
  // keeps its old value.
  if (!ReadTuned(text, read) || !(read >= 0 && read <= LongestTimeline)) return false;
  seconds = TimelineAsset::OnGrid(read);
  return true;
}

TimelineClip ReadClip(const TemplateNode& line, const TimelineKinds::Kind& kind) {
  if (line.Kind != "clip") throw line.Error("a track has clips, not \"" + line.Kind + "\"");
  const std::shared_ptr<PlayableAsset> asset = kind.MakeClip();
  TimelineClip clip{.Asset = asset};
  // Placement and fades belong to the clip; other names go on to the asset.
  const auto readOther = [&](const std::string& name, const std::string& text) {
    double* seconds = name == "at"        ? &clip.Start
                      : name == "length"  ? &clip.Length
                      : name == "fadeIn"  ? &clip.FadeIn
                      : name == "fadeOut" ? &clip.FadeOut
                                          : nullptr;
    return seconds ? ReadSeconds(text, *seconds) : asset->SetOther(name, text);
  };
  kind.ClipFields->Read(kind.Cast(*asset), line, nullptr, readOther);
  // A length left out or set to 0 means the asset's natural one; if that gives none either, the
  // clip is refused.
  if (clip.Length == 0) clip.Length = TimelineAsset::OnGrid(asset->NaturalLength());
  if (clip.Length <= 0) throw line.Error("the clip needs a length");
  return clip;
}

// Needs clips sorted by start. With clips at 0 to 5 and 4 to 8, both get a fade of at least 1
// second, so at 4.5 each counts half. A longer fade from the file stays, and a clip that ends no
// later than the one before it causes none.
void FadeWhereTheyOverlap(std::vector<TimelineClip>& clips) {
  for (std::size_t i = 1; i < clips.size(); ++i) {
    TimelineClip &before = clips[i - 1], &after = clips[i];
    const double overlap = before.End() - after.Start;
    if (overlap <= 0 || after.End() <= before.End()) continue;
    before.FadeOut = std::max(before.FadeOut, overlap);
    after.FadeIn = std::max(after.FadeIn, overlap);
  }
}

std::shared_ptr<TimelineTrack> ReadTrack(const TemplateNode& line) {
  const TimelineKinds::Kind* kind = TimelineKinds::Find(line.Kind);
  // A group has no kind: it takes tracks instead of clips, and no values at all.
  if (!kind && line.Kind != "group") throw line.Error("there is no track \"" + line.Kind + "\"");
  const auto track = kind ? kind->MakeTrack() : std::make_shared<TimelineTrack>();
  track->Name = line.Name;
  for (const auto& [name, text] : line.Values) {
    if (!kind || name != "target") throw line.Error("no track has \"" + name + "\"");
    track->Target = text;
  }
  for (const TemplateNode& child : line.Children) {
    if (kind) {
      track->Clips.push_back(ReadClip(child, *kind));
    } else {
      track->Children.push_back(ReadTrack(child));
    }
  }
  // Stable, so clips with the same start keep the file's order.
  std::ranges::stable_sort(track->Clips, {}, &TimelineClip::Start);
  FadeWhereTheyOverlap(track->Clips);
  return track;
}

// Goes depth first in the file's order; groups are left out, but their children are not.
void CollectOutputs(const std::vector<std::shared_ptr<TimelineTrack>>& tracks,
                    std::vector<std::shared_ptr<const TimelineTrack>>& outputs) {
  for (const std::shared_ptr<TimelineTrack>& track : tracks) {
    if (!track->IsGroup()) outputs.push_back(track);
    CollectOutputs(track->Children, outputs);
  }
}

}  // namespace

float TimelineClip::WeightAt(double seconds) const {
  if (!Contains(seconds)) return 0;
  // Without a fade the side counts as 1. The smaller side wins, which also covers fades that meet:
  // a quarter second into a fade-in of 1 second gives 0.25.
  const double in = FadeIn > 0 ? (seconds - Start) / FadeIn : 1;
  const double out = FadeOut > 0 ? (End() - seconds) / FadeOut : 1;
  return Math::Clamp01(static_cast<float>(std::min(in, out)));
}

std::vector<std::shared_ptr<const TimelineTrack>> TimelineAsset::OutputTracks() const {
  std::vector<std::shared_ptr<const TimelineTrack>> outputs;
  CollectOutputs(RootTracks, outputs);
  return outputs;
}

std::shared_ptr<TimelineAsset> TimelineAsset::FromFile(std::string_view text,
                                                       const std::string& key) {
  try {
    auto timeline = std::make_shared<TimelineAsset>();
    double length = 0;
    for (const TemplateNode& line : TemplateNode::Parse(text).Children) {
      if (line.Kind != "set") {
        timeline->RootTracks.push_back(ReadTrack(line));
        continue;
      }
      for (const auto& [name, value] : line.Values) {
        if (name != "length" || !ReadSeconds(value, length)) {
          throw line.Error("a timeline's \"" + name + "\" can't be set to \"" + value + "\"");
        }
      }
    }
    for (const auto& track : timeline->OutputTracks()) {
      for (const TimelineClip& clip : track->Clips) {
        timeline->Length = std::max(timeline->Length, clip.End());
      }
    }
    // A length from the file replaces the last clip's end even when it is shorter; 0 leaves that
    // end in place.
    if (length > 0) timeline->Length = length;
    return timeline;
  } catch (const TemplateError& error) {
    throw TemplateError("\"" + key + "\", " + error.what());
  }
}

// Steps of a power of two are exact in a double, so times that should meet compare equal. 0.1 and
// 0.2 become 104858 and 209715 steps, together 314573, just what 0.3 becomes.
double TimelineAsset::OnGrid(double seconds) {
  constexpr double Steps = 1 << 20;
  return std::round(seconds * Steps) / Steps;
}

}  // namespace Zorvan
