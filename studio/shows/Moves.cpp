// What moves in a song: dances for each performer, their lips, and the moving heads over the stage.
// All of it is one file, "show/<song>.anim".
#include <algorithm>
#include <set>

#include "engine/math/Math.h"
#include "engine/model/Glb.h"
#include "studio/kit/Kit.h"
#include "studio/shows/LightRig.h"
#include "studio/shows/ShowSong.h"
#include "studio/shows/StagePlan.h"

namespace Zorvan::Studio {
namespace {

using namespace Acting;
using namespace Tailoring;

// Has to match the nodes that AddSkeleton makes for the face.
constexpr const char* Mouth = "head_GP/mouth_obj";

// The mouth's shape for the last vowel of a syllable.
const char* VowelOf(const std::string& phones) {
  static const std::map<std::string, const char*> shapes{
      {"a", "A"},  {"AA", "A"}, {"AE", "A"}, {"AH", "A"}, {"AY", "A"}, {"AW", "A"}, {"i", "I"},
      {"IY", "I"}, {"IH", "I"}, {"u", "U"},  {"UW", "U"}, {"UH", "U"}, {"e", "E"},  {"EH", "E"},
      {"EY", "E"}, {"ER", "E"}, {"o", "O"},  {"AO", "O"}, {"OW", "O"}, {"OY", "O"}};
  const char* shape = nullptr;
  for (std::size_t at = 0; at <= phones.size();) {
    // Without the minimum, a missing hyphen would make end + 1 wrap round to 0 and the loop start
    // over.
    const std::size_t end = std::min(phones.find('-', at), phones.size());
    const auto found = shapes.find(phones.substr(at, end - at));
    // Later finds replace earlier ones, so "k-a-i" gives I. Phones without a vowel leave null, and
    // Lips skips the note.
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
      // Keeps the times strictly rising by dropping late keys. If a note ends at 2.0 and the next
      // with the same vowel starts there, the shape closes at 2.01, the key at 1.95 is dropped,
      // and it opens again at 2.02.
      if (!track.Times.empty() && seconds <= track.Times.back()) return;
      track.Times.push_back(seconds);
      track.Values.push_back(weight);
    };
    key(0, 0);
    for (const SongNote& note : sheet.Notes) {
      const char* vowel = VowelOf(note.Phones);
      if (!vowel || std::string(vowel) != shape) continue;
      const float from = Upbeat + note.At / 1000.f, to = from + note.Length / 1000.f;
      // Holds the shape at 0 until just before the note; otherwise it would creep open all the way
      // from the last one.
      key(from - opening, 0);
      key(from + .02f, wide);
      // In a note of 60 milliseconds, to - opening would be from + .01, before the key that opens
      // the mouth, so the later time wins.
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
    // The parent's number is passed on as it is, so the joints have to be the first nodes of the
    // model, in their own order.
    model.Add(ModelNode{.Name = joint.Name, .Parent = joint.Parent, .Position = joint.Offset});
  }
  const int face = model.Add(ModelNode{.Name = "head_GP"});
  for (const char* feature : {"eye_obj", "eyebrow_obj", "mouth_obj"}) {
    model.Add(ModelNode{.Name = feature, .Parent = face});
  }
}

// Those that somebody in the cast dances.
void AddDances(ModelData& model, const ShowSong& song, const SongSheet& sheet) {
  // The dances keep to the first tempo of the sheet, which has to have at least one.
  const float beat = 60 / sheet.Tempos[0].BeatsPerMinute;
  std::set<std::string> wanted{"ready", "finale"};
  for (const SongSection& section : sheet.Sections) wanted.insert(DanceOf(song, section.Name));
  std::set<std::string> made;
  for (const Part& part : song.Cast) {
    for (const Dance& dance : Dances()) {
      const std::string name = DancedBy(part, dance.Name);
      // Performers whose dance gets the same name share one clip, made with the holding and
      // mirroring of the first of them. The name is noted as made only if the dance is wanted,
      // because the test before it comes first.
      if (!wanted.contains(dance.Name) || !made.insert(name).second) continue;
      const AnimationClip clip = dance.Make({beat, part.Holding, part.IsMirrored}).ToClip(name);
      model.Animations.push_back({name, clip.Tracks(), {}});
    }
  }
}

// The way over the stage that somebody takes in a song: together for the bridges, apart and jumping
// for the choruses, once around in a solo, and a spin before it gets loud.
class Pace {
 public:
  Pace(const ShowSong& song, const SongSheet& sheet, const Part& part)
      : _sheet(sheet), _home(part.At), _jumps(part.Holding != Holds::Lantern) {
    for (const Part& other : song.Cast) _middle += other.At / static_cast<float>(song.Cast.size());
  }

  // Plays through the sections in order, each starting from where the last one left _at. It moves
  // the tracks out at the end, so a Pace is good for one walk.
  ModelAnimation Walk(const std::string& name) {
    Stand(0, _home);
    for (std::size_t i = 0; i < _sheet.Sections.size(); ++i) {
      const SongSection& section = _sheet.Sections[i];
      const bool isLast = i + 1 == _sheet.Sections.size();
      const std::int32_t end = isLast ? _sheet.Length : _sheet.Sections[i + 1].At;
      Cross(section.Name, section.At, end);
      if (!isLast && _jumps && _sheet.Sections[i + 1].Name == "chorus") Spin(end);
    }
    return {name, {std::move(_places), std::move(_turns)}, {}};
  }

 private:
  void Cross(const std::string& section, std::int32_t from, std::int32_t to) {
    const float spread = section == "chorus" || section == "outro" ? 1.14f
                         : section == "bridge"                     ? .82f
                                                                   : 1;
    // Scales the distance from the middle of the cast: someone 2 away stands at 2.28 in a chorus
    // and at 1.64 in a bridge.
    const Vector3 goal = _middle + (_home - _middle) * spread;
    const Vector3 start = _at;
    int beat = 0, beats = 0;
    // Counted beforehand, because Around needs to know what share of the solo a beat is.
    for (const std::int32_t at : _sheet.Beats) beats += at >= from && at < to;
    for (std::size_t i = 0; i < _sheet.Beats.size(); ++i) {
      const std::int32_t at = _sheet.Beats[i];
      if (at < from || at >= to) continue;
      // Dividing by 2000 turns milliseconds into seconds and halves them: a beat of 500 gives .25.
      // The sheet's last beat has no successor and counts as 400.
      const float half = (i + 1 < _sheet.Beats.size() ? _sheet.Beats[i + 1] - at : 400) / 2000.f;
      const auto place = [&](float count) {
        if (section == "solo" && _jumps && beats >= 16) return Around(start, count / beats);
        // The way to the goal takes the first two beats; from then on the place stays there.
        return Vector3::Lerp(start, goal, Math::SmoothStep(0, 2, count));
      };
      Stand(Upbeat + at / 1000.f, place(static_cast<float>(beat)));
      const bool leaps = _jumps && spread > 1;
      // The height is added on the half beat only, so that feet are down on the beat itself.
      Stand(Upbeat + at / 1000.f + half, place(beat + .5f) + Vector3{0, leaps ? .17f : .02f, 0});
      ++beat;
    }
    // Slightly early, because a beat of the next section may fall exactly on this end, and Stand
    // would drop it as no later than the last key.
    Stand(Upbeat + to / 1000.f - .01f, section == "solo" ? start : goal);
  }

  // Flat, because the stage is wider than deep.
  Vector3 Around(Vector3 start, float share) const {
    // Eased at both ends. At 360 degrees the sine is 0 and the cosine 1, so the round ends at its
    // start. A quarter turn takes someone 2 to the right of the middle to .84 in front of it.
    const float turn = 360 * Math::SmoothStep(0, 1, share);
    const Vector3 out = start - _middle;
    Vector3 place = _middle + Vector3{out.X * Cos(turn) + out.Z * Sin(turn) * 1.6f, 0,
                                      out.Z * Cos(turn) - out.X * Sin(turn) * .42f};
    // In front there is only the round part of the stage.
    if (place.Z < 0) {
      constexpr float radius = StagePlan::ThrustRadius - .5f;
      // Half the width of the circle at this depth; beyond the radius the maximum makes it 0,
      // which puts the performer on the centre line instead of taking the root of a negative
      // number.
      const float reach = std::sqrt(std::max(radius * radius - place.Z * place.Z, 0.f));
      place.X = std::clamp(place.X, -reach, reach);
    }
    return place;
  }

  void Stand(float seconds, Vector3 place) {
    if (!_places.Times.empty() && seconds <= _places.Times.back()) return;
    const Vector3 onStage =
        place + Vector3{0, StagePlan::StageHeight + .01f, StagePlan::StageFront};
    _places.Times.push_back(seconds);
    _places.Values.insert(_places.Values.end(), {onStage.X, onStage.Y, onStage.Z});
    // Without the height, so that a leap is not carried into the start of the next section.
    _at = place.WithY(0);
    // The first call also gives the turns their first key, so a walk without a spin still faces
    // the audience.
    if (_turns.Times.empty()) Face(0, 180);
  }

  void Spin(std::int32_t until) {
    constexpr float length = .8f;
    const float end = Upbeat + until / 1000.f;
    // Steps of 45 degrees, because 180 and 540 are the same pose and two keys alone would show no
    // turn. The spin ends just as the chorus begins.
    for (int quarter = 0; quarter <= 8; ++quarter) {
      Face(end - length + length * quarter / 8, 180 + 45.f * quarter);
    }
  }

  // Takes the times as they come, unlike Stand, so callers have to keep them rising.
  void Face(float seconds, float yaw) {
    const Quaternion turn = Quaternion::FromEuler({0, yaw, 0});
    _turns.Times.push_back(seconds);
    _turns.Values.insert(_turns.Values.end(), {turn.X, turn.Y, turn.Z, turn.W});
  }

  // Only a reference: the sheet has to outlive the Pace.
  const SongSheet& _sheet;
  const Vector3 _home;
  const bool _jumps;
  Vector3 _middle, _at;
  AnimationTrack _places{.Path = "spot", .Kind = TrackKind::Position};
  AnimationTrack _turns{.Path = "spot", .Kind = TrackKind::Rotation};
};

std::vector<Commission> CommissionMoves() {
  std::vector<Commission> works;
  for (const ShowSong& song : ShowSongs()) {
    // Holds on to the song by reference and runs after this loop is over, so the list from
    // ShowSongs has to live on.
    const auto rehearse = [&song](Work& work) {
      const SongSheet sheet = song.SheetIn(work);
      ModelData model;
      // Comes before other nodes are added, since the joints' parents are numbers counted from the
      // model's first node.
      AddSkeleton(model);
      AddDances(model, song, sheet);
      model.Animations.push_back(Lips(sheet));
      model.Add(ModelNode{.Name = "spot"});
      for (const Part& part : song.Cast) {
        model.Animations.push_back(Pace(song, sheet, part).Walk("pace_" + part.Star));
      }
      LightRig::AddMoves(model, 60 / sheet.Tempos[0].BeatsPerMinute);
      work.Write("LanternNight/show/" + song.Name + ".anim", WriteGlb(model));
    };
    works.emplace_back("shows/" + song.Name + "/moves", rehearse,
                       std::vector<std::string>{"songs/" + song.File},
                       std::source_location::current().file_name());
  }
  return works;
}

// Filled while the program starts, before main, so ShowSongs has to work that early.
const std::vector<Commission> moves = CommissionMoves();

}  // namespace
}  // namespace Zorvan::Studio
