#pragma once

// A show, a cutscene or a song with its effects: tracks of clips over time, read from a small text
// file (docs/timeline.md) and shared by all who play it.
//
//   auto show = co_await assets().LoadAssetAsync<TimelineAsset>("Live/Lanterns", token);
//   player->SetTimeline(show);
//   player->Play();

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/assets/Element.h"

namespace Zorvan {

class PlayableBehaviour;
class PlayableGraph;
class SceneObject;

// What a clip holds; it makes the clip's behaviour anew for each player.
class PlayableAsset {
 public:
  virtual ~PlayableAsset() = default;
  // The owner is the player's object. None for a clip whose track does it all.
  virtual std::shared_ptr<PlayableBehaviour> CreatePlayable(PlayableGraph& graph,
                                                            SceneObject& owner) const {
    return nullptr;
  }
  // Seconds, for a clip whose line names no length.
  virtual double NaturalLength() const { return 0; }
  // Takes a value whose name only the file knows, or says no.
  virtual bool SetOther(const std::string& name, const std::string& text) { return false; }
};

struct TimelineClip {
  double End() const { return Start + Length; }
  bool Contains(double seconds) const { return seconds >= Start && seconds < End(); }
  // From 0 to 1.
  float WeightAt(double seconds) const;

  double Start = 0, Length = 0;
  // Where clips overlap they fade into each other.
  double FadeIn = 0, FadeOut = 0;
  std::shared_ptr<const PlayableAsset> Asset;
};

// A strand of a timeline. This one is a group, which only holds others.
class TimelineTrack {
 public:
  virtual ~TimelineTrack() = default;

  virtual bool IsGroup() const { return true; }
  // What it can be bound to, exactly.
  virtual std::type_index TargetType() const { return typeid(void); }
  virtual Object* TargetIn(SceneObject& object) const { return nullptr; }
  // What puts the clips together; none where each clip acts by itself.
  virtual std::shared_ptr<PlayableBehaviour> CreateTrackMixer(PlayableGraph& graph,
                                                              SceneObject& owner) const {
    return nullptr;
  }
  // Whoever searches a graph for the clips of a feature passes over the engine's own kinds.
  virtual bool IsScript() const { return true; }

  std::string Name;
  // The object below the player's that it is bound to, unless code binds it; empty for none.
  std::string Target;
  // By their start.
  std::vector<TimelineClip> Clips;
  std::vector<std::shared_ptr<TimelineTrack>> Children;
};

// Base of all tracks with clips. It acts on a T: an object, a component or an interface of one.
template <class T>
class TimelineTrackOf : public TimelineTrack {
 public:
  bool IsGroup() const override { return false; }
  std::type_index TargetType() const override { return typeid(T); }
  Object* TargetIn(SceneObject& object) const override {
    return dynamic_cast<Object*>(FindPart<T>(object));
  }
};

struct TimelineAsset {
  // Seconds.
  double Length = 0;
  std::vector<std::shared_ptr<TimelineTrack>> RootTracks;

  // Those with clips in their order, also the ones in groups.
  std::vector<std::shared_ptr<const TimelineTrack>> OutputTracks() const;

  static constexpr std::string_view Suffixes = ".timeline";
  // Throws a TemplateError that names key and line.
  static std::shared_ptr<TimelineAsset> FromFile(std::string_view text, const std::string& key);

  // Times lie on a grid of about a microsecond. So their sums are exact, and a timeline within
  // another one never seems to be ahead of it by a rounding error.
  static double OnGrid(double seconds);
};

}  // namespace Zorvan
