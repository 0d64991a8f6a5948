#pragma once

// What an animator can do: parameters, clip slots, and layers of states with the ways between
// them. It is read from a small text file (docs/motion.md) and shared by all who play it.
//
//   auto controller = co_await assets().LoadAssetAsync<AnimatorController>(key, token);
//   animator->SetController(controller);

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimatorName.h"

namespace Zorvan {

class AnimationClip;

// Parameters, slots and states refer to each other by their index; -1 is none.
struct AnimatorController {
  struct Parameter {
    enum class Type { Float, Int, Bool, Trigger };
    AnimatorName Name;
    Type Kind = Type::Float;
    float Default = 0;
  };

  struct Slot {
    AnimatorName Name;
    // None in a slot that waits for an override.
    std::shared_ptr<const AnimationClip> Clip;
  };

  struct Condition {
    enum class Test { Set, Unset, Greater, Less, Equal };
    int Parameter = -1;
    Test Is = Test::Set;
    float Value = 0;
  };

  struct Transition {
    int To = -1;
    std::vector<Condition> Conditions;
    // Not before the state has played this share of its clip.
    std::optional<float> Exit;
    float FadeSeconds = 0;
  };

  // A clip of a state, at its place on the state's blend parameter.
  struct Motion {
    int Slot = -1;
    float At = 0;
    int SpeedParameter = -1;
  };

  struct State {
    AnimatorName Name;
    // In rising order. A state without any shows the layers below.
    std::vector<Motion> Motions;
    int BlendParameter = -1;
    // How far the blend lags behind its parameter.
    float DampSeconds = 0;
    bool Loops = false;
    int MirrorParameter = -1;
    std::vector<Transition> Transitions;
  };

  struct Layer {
    // The first is where the layer begins.
    std::vector<State> States;
    std::vector<Transition> FromAnyState;
    // The layer moves only these nodes and what is below them; empty for all.
    std::vector<std::string> Mask;
    float Weight = 1;
    // Play changes the state at once, and the body takes this long to follow.
    float EaseSeconds = 0;

    int FindState(AnimatorName name) const;
  };

  std::vector<Parameter> Parameters;
  std::vector<Slot> Slots;
  std::vector<Layer> Layers;

  int FindParameter(AnimatorName name) const;
  int FindSlot(AnimatorName name) const;

  using ClipLoader = std::function<std::shared_ptr<const AnimationClip>(const std::string& key)>;
  // Throws TemplateError, with the line, for a text that is no controller.
  static std::shared_ptr<AnimatorController> Parse(std::string_view text, const ClipLoader& load);

  static constexpr std::string_view Suffixes = ".controller";
  static std::shared_ptr<AnimatorController> FromFile(std::string_view bytes,
                                                      const std::string& key);
};

}  // namespace Zorvan
