// What moves in a song: dances for each performer, their lips, and the moving heads over the stage.
// All of it is one file, "show/<song>.anim".
#include <algorithm>
#include <set>

#include "engine/model/Glb.h"
#include "studio/shows/LightRig.h"
#include "studio/shows/ShowSong.h"

namespace Zorvan::Studio {
namespace {

using namespace Acting;
using namespace Tailoring;

constexpr const char* Mouth = "head_GP/mouth_obj";

// The mouth's shape for the last vowel of a syllable.
const char* VowelOf(const std::string& phones) {
  static const std::map<std::string, const char*> shapes{
      {"a", "A"},  {"AA", "A"}, {"AE", "A"}, {"AH", "A"}, {"AY", "A"}, {"AW", "A"},
      {"i", "I"},  {"IY", "I"}, {"IH", "I"}, {"u", "U"},  {"UW", "U"}, {"UH", "U"},
      {"e", "E"},  {"EH", "E"}, {"EY", "E"}, {"ER", "E"}, {"o", "O"},  {"AO", "O"},
      {"OW", "O"}, {"OY", "O"}};
  const char* shape = nullptr;
  for (std::size_t at = 0; at <= phones.size();) {
    const std::size_t end = std::min(phones.find('-', at), phones.size());
    const auto found = shapes.find(phones.substr(at, end - at));
    if (found != shapes.end()) shape = found->second;
    at = end + 1;
  }
  return shape;
}

ModelAnimation Lips(const SongSheet& sheet) {
  constexpr float opening = .05f, wide = 85;
  ModelAnimation lips{.Name = "lips"};
  for (const char* shape : {"A", "I", "U", "E", "O"}) {
    AnimationTrack track{.Path = Mouth, .Kind = TrackKind::BlendShape, .Shape = shape};
    const auto key = [&](float seconds, float weight) {
      if (!track.Times.empty() && seconds <= track.Times.back()) return;
      track.Times.push_back(seconds);
      track.Values.push_back(weight);
    };
    key(0, 0);
    for (const SongNote& note : sheet.Notes) {
      const char* vowel = VowelOf(note.Phones);
      if (!vowel || std::string(vowel) != shape) continue;
      const float from = Upbeat + note.At / 1000.f, to = from + note.Length / 1000.f;
      key(from - opening, 0);
      key(from + .02f, wide);
      key(std::max(to - opening, from + .03f), wide * .8f);
      key(to + .01f, 0);
    }
    key(SecondsOf(sheet), 0);
    lips.Tracks.push_back(std::move(track));
  }
  return lips;
}

void AddSkeleton(ModelData& model) {
  for (const Joint& joint : Joints()) {
    model.Add(ModelNode{.Name = joint.Name, .Parent = joint.Parent, .Position = joint.Offset});
  }
  const int face = model.Add(ModelNode{.Name = "head_GP"});
  for (const char* feature : {"eye_obj", "eyebrow_obj", "mouth_obj"}) {
    model.Add(ModelNode{.Name = feature, .Parent = face});
  }
}

// Those that somebody in the cast dances.
void AddDances(ModelData& model, const ShowSong& song, const SongSheet& sheet) {
  const float beat = 60 / sheet.Tempos[0].BeatsPerMinute;
  std::set<std::string> wanted{"ready", "finale"};
  for (const SongSection& section : sheet.Sections) wanted.insert(DanceOf(song, section.Name));
  std::set<std::string> made;
  for (const Part& part : song.Cast) {
    for (const Dance& dance : Dances()) {
      const std::string name = DancedBy(part, dance.Name);
      if (!wanted.contains(dance.Name) || !made.insert(name).second) continue;
      const AnimationClip clip =
          dance.Make({beat, part.Holding, part.IsMirrored}).ToClip(name);
      model.Animations.push_back({name, clip.Tracks(), {}});
    }
  }
}

std::vector<Commission> CommissionMoves() {
  std::vector<Commission> works;
  for (const ShowSong& song : ShowSongs()) {
    const auto rehearse = [&song](Work& work) {
      const SongSheet sheet = song.SheetIn(work);
      ModelData model;
      AddSkeleton(model);
      AddDances(model, song, sheet);
      model.Animations.push_back(Lips(sheet));
      LightRig::AddMoves(model, 60 / sheet.Tempos[0].BeatsPerMinute);
      work.Write("LanternNight/show/" + song.Name + ".anim", WriteGlb(model));
    };
    works.emplace_back("shows/" + song.Name + "/moves", rehearse,
                       std::vector<std::string>{"songs/" + song.File},
                       std::source_location::current().file_name());
  }
  return works;
}

const std::vector<Commission> moves = CommissionMoves();

}  // namespace
}  // namespace Zorvan::Studio
