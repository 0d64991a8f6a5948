/*
 * Turns the text of a controller into parameters, clip slots and layers of states. Parse lets
 * TemplateNode split the text into a tree, and a Reader appends each top line to the controller in
 * order. Names become indexes into these lists as they are read, so parameters and clips must
 * stand above the layers that use them. What is unknown, doubled or malformed ends the reading
 * with a TemplateError that names the line, and FromFile puts the asset's key in front.
 */
#include "engine/animation/AnimatorController.h"

#include <algorithm>

#include "engine/animation/AnimationClip.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/ReadTuned.h"
#include "engine/assets/TemplateNode.h"

namespace Zorvan {

namespace {

using Controller = AnimatorController;

// The place in the list, or -1 when no entry bears the name.
template <class T>
int IndexOf(const std::vector<T>& list, AnimatorName name) {
  const auto found = std::ranges::find(list, name, &T::Name);
  return found == list.end() ? -1 : found - list.begin();
}

[[noreturn]] void Fail(const TemplateNode& line, const std::string& why) {
  throw TemplateError("line " + std::to_string(line.Line) + ": " + why);
}

// Makes a misspelt key an error; otherwise its value would quietly stay at the default.
void ExpectKeys(const TemplateNode& line, std::initializer_list<std::string_view> known) {
  for (const auto& [key, value] : line.Values) {
    if (std::ranges::find(known, key) == known.end()) Fail(line, line.Kind + " has no " + key);
  }
}

float Number(const TemplateNode& line, const std::string& text) {
  float number = 0;
  // Infinity and NaN are refused even if they can be read as numbers.
  if (!ReadTuned(text, number) || !std::isfinite(number)) Fail(line, text + " is not a number");
  return number;
}

// Only a missing key gives the fallback; a value that cannot be read fails.
float NumberOr(const TemplateNode& line, std::string_view key, float fallback) {
  const std::string* text = line.Find(key);
  return text ? Number(line, *text) : fallback;
}

bool Flag(const TemplateNode& line, std::string_view key) {
  bool flag = false;
  const std::string* text = line.Find(key);
  if (text && !ReadTuned(*text, flag)) Fail(line, *text + " is neither true nor false");
  return flag;
}

// Splits at commas and trims nothing: "hips,spine" gives two items, "a,,b" three with an empty one
// in the middle. A missing key gives an empty list.
std::vector<std::string> List(const TemplateNode& line, std::string_view key) {
  std::vector<std::string> items;
  if (const std::string* text = line.Find(key)) {
    for (const auto item : std::views::split(*text, ','))
      items.emplace_back(item.begin(), item.end());
  }
  return items;
}

class Reader {
 public:
  Reader(Controller& controller, const Controller::ClipLoader& load)
      : _controller(controller), _load(load) {}

  void Read(const TemplateNode& line) {
    using Type = Controller::Parameter::Type;
    if (line.Kind == "float") return ReadParameter(line, Type::Float);
    if (line.Kind == "int") return ReadParameter(line, Type::Int);
    if (line.Kind == "bool") return ReadParameter(line, Type::Bool);
    if (line.Kind == "trigger") return ReadParameter(line, Type::Trigger);
    if (line.Kind == "clip") return ReadSlot(line);
    if (line.Kind == "layer") return ReadLayer(line);
    Fail(line, "a controller has no " + line.Kind);
  }

 private:
  // Names need to be unique only within their own list, so a parameter and a clip may share one.
  template <class T>
  static AnimatorName NewName(const TemplateNode& line, const std::vector<T>& taken) {
    if (line.Name.empty()) Fail(line, "the " + line.Kind + " needs a name");
    if (IndexOf(taken, line.Name) >= 0) Fail(line, line.Name + " is there twice");
    return line.Name;
  }

  template <class T>
  static int Known(const TemplateNode& line, const std::vector<T>& list, const std::string& name) {
    const int index = IndexOf(list, name);
    if (index < 0) Fail(line, "'" + name + "' is not known here");
    return index;
  }

  // Gives -1 when the key is missing, which stands for no parameter; a parameter that is named but
  // not declared above fails.
  int ParameterAt(const TemplateNode& line, std::string_view key) const {
    const std::string* name = line.Find(key);
    return name ? Known(line, _controller.Parameters, *name) : -1;
  }

  void ReadParameter(const TemplateNode& line, Controller::Parameter::Type type) {
    ExpectKeys(line, {"default"});
    // Goes by the order of the enum: types from Bool onwards take true or false as their default,
    // those before it a number. Flags are stored as 1 or 0 in the same field.
    const bool isFlag = type >= Controller::Parameter::Type::Bool;
    _controller.Parameters.push_back(
        {NewName(line, _controller.Parameters), type,
         isFlag ? Flag(line, "default") : NumberOr(line, "default", 0)});
  }

  void ReadSlot(const TemplateNode& line) {
    ExpectKeys(line, {"key"});
    const std::string* key = line.Find("key");
    if (key && !key->starts_with('@')) Fail(line, "an asset's key begins with @");
    // The @ is cut off before loading. A clip line without a key makes an empty slot, which
    // OverrideClip can fill by its name.
    _controller.Slots.push_back(
        {NewName(line, _controller.Slots), key ? _load(key->substr(1)) : nullptr});
  }

  void ReadLayer(const TemplateNode& line) {
    ExpectKeys(line, {"mask", "weight", "ease"});
    // A weight of 1.5 becomes 1 and one of -0.2 becomes 0.
    Controller::Layer layer{.Mask = List(line, "mask"),
                            .Weight = std::clamp(NumberOr(line, "weight", 1), 0.0f, 1.0f),
                            .EaseSeconds = NumberOr(line, "ease", 0)};
    // Transitions may lead to states further down.
    for (const TemplateNode& child : line.Children) {
      if (child.Kind == "state") layer.States.push_back({.Name = NewName(child, layer.States)});
    }
    if (layer.States.empty()) Fail(line, "the layer needs a state");
    // Second pass: every state has its index by now, and the list no longer grows, so the
    // reference handed to ReadState stays valid. A child that is no state has to be a "to" line,
    // which then leads away from any state.
    for (const TemplateNode& child : line.Children) {
      if (child.Kind == "state") {
        ReadState(child, layer, layer.States[layer.FindState(child.Name)]);
      } else {
        layer.FromAnyState.push_back(ReadTransition(child, layer));
      }
    }
    // Added only when complete, and thus in the order of the text, which gives layers their
    // numbers.
    _controller.Layers.push_back(std::move(layer));
  }

  void ReadState(const TemplateNode& line, const Controller::Layer& layer,
                 Controller::State& state) const {
    ExpectKeys(line, {"clip", "speed", "loop", "mirror", "blend", "damp"});
    state.Loops = Flag(line, "loop");
    state.MirrorParameter = ParameterAt(line, "mirror");
    state.BlendParameter = ParameterAt(line, "blend");
    state.DampSeconds = NumberOr(line, "damp", 0);
    // The state's own clip is the motion at 0. Each "play" child adds one further up: a clip with
    // plays at 0.5 and 1 gives motions at 0, 0.5 and 1.
    if (const std::string* clip = line.Find("clip")) {
      state.Motions.push_back(
          {Known(line, _controller.Slots, *clip), 0, ParameterAt(line, "speed")});
    }
    for (const TemplateNode& child : line.Children) {
      if (child.Kind != "play") {
        state.Transitions.push_back(ReadTransition(child, layer));
        continue;
      }
      ExpectKeys(child, {"at", "speed"});
      const float at = NumberOr(child, "at", 0);
      // Keeps the motions strictly rising. After a clip of the state's own, a play without "at"
      // fails too, since 0 is already taken.
      if (!state.Motions.empty() && at <= state.Motions.back().At) Fail(child, "at must rise");
      state.Motions.push_back(
          {Known(child, _controller.Slots, child.Name), at, ParameterAt(child, "speed")});
    }
  }

  Controller::Transition ReadTransition(const TemplateNode& line,
                                        const Controller::Layer& layer) const {
    if (line.Kind != "to") Fail(line, line.Kind + " means nothing here");
    ExpectKeys(line, {"when", "exit", "fade"});
    Controller::Transition transition{.To = Known(line, layer.States, line.Name),
                                      .FadeSeconds = NumberOr(line, "fade", 0)};
    // Exit stays unset without its key, which differs from an exit at 0; the fallback of 1 is not
    // reached here.
    if (line.Find("exit")) transition.Exit = NumberOr(line, "exit", 1);
    for (const std::string& text : List(line, "when")) {
      transition.Conditions.push_back(ReadCondition(line, text));
    }
    // A transition must have something that sets it off, be it a time, a condition or both.
    if (!transition.Exit && transition.Conditions.empty()) Fail(line, "say when, or exit");
    return transition;
  }

  // One item of "when": "!ground" wants the flag unset, "ground" wants it set, and "speed>0.5"
  // compares the parameter with 0.5. The first of the signs <, > and = divides name from number,
  // and what follows it must be a number.
  Controller::Condition ReadCondition(const TemplateNode& line, const std::string& text) const {
    using Test = Controller::Condition::Test;
    const auto parameter = [&](std::string name) {
      return Known(line, _controller.Parameters, name);
    };
    if (text.starts_with('!')) return {parameter(text.substr(1)), Test::Unset};
    const std::size_t sign = text.find_first_of("<>=");
    if (sign == text.npos) return {parameter(text), Test::Set};
    const Test test = text[sign] == '<'   ? Test::Less
                      : text[sign] == '>' ? Test::Greater
                                          : Test::Equal;
    return {parameter(text.substr(0, sign)), test, Number(line, text.substr(sign + 1))};
  }

  // Both are borrowed from Parse, where the reader ends before they do.
  Controller& _controller;
  const Controller::ClipLoader& _load;
};

}  // namespace

int AnimatorController::Layer::FindState(AnimatorName name) const {
  return IndexOf(States, name);
}
int AnimatorController::FindParameter(AnimatorName name) const {
  return IndexOf(Parameters, name);
}
int AnimatorController::FindSlot(AnimatorName name) const {
  return IndexOf(Slots, name);
}

// The loader is called while the text is read, once for each clip line with a key. If anything
// throws, the half-read controller is dropped and the caller gets none.
std::shared_ptr<AnimatorController> AnimatorController::Parse(std::string_view text,
                                                              const ClipLoader& load) {
  auto controller = std::make_shared<AnimatorController>();
  Reader reader(*controller, load);
  for (const TemplateNode& line : TemplateNode::Parse(text).Children) reader.Read(line);
  return controller;
}

std::shared_ptr<AnimatorController> AnimatorController::FromFile(std::string_view bytes,
                                                                 const std::string& key) {
  try {
    // Clips come from the asset loader under the key that followed the @.
    return AnimatorController::Parse(bytes, [](const std::string& clip) {
      return AssetLoader::Current().LoadPart<AnimationClip>(clip);
    });
  } catch (const TemplateError& error) {
    throw TemplateError(key + ", " + error.what());
  }
}

}  // namespace Zorvan
