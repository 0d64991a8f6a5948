/*
 * Holds a table of template attributes, in which each row pairs a key with two functions. Give
 * runs down it for a template line: a row reads the value through Said and applies it to the
 * object, or declines when the object lacks the component it is for. TakeOver runs down the same
 * table for an open object and carries over what differs between an earlier and a later drawing,
 * so that values set at run time stay where the template kept its own. Both depend on the order of
 * the rows.
 */
#include "engine/assets/TemplateAttributes.h"

#include <algorithm>
#include <functional>
#include <map>
#include <set>
#include <typeinfo>
#include <utility>

#include "engine/assets/AssetLoader.h"
#include "engine/assets/ReadTuned.h"
#include "engine/assets/TemplateNode.h"
#include "engine/graphics/Icons.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScrollFit.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/WayOn.h"
#include "engine/ui/WayOut.h"

namespace Zorvan::TemplateAttributes {

namespace {

using Element = LayoutElement;
using Fitter = ContentSizeFitter;
using Grid = GridLayoutGroup;
using Stack = StackLayoutGroup;

// What scrolls gives way where the screen is low.
constexpr float LowestScroll = 240;

// --- An attribute as it stands in a line.

struct Said {
  // Only a reference, so a Said must not outlive its line; Give makes one for a single call.
  const TemplateNode& Line;
  std::string Value;

  const std::string* Find(std::string_view key) const { return Line.Find(key); }
  TemplateError Error(const std::string& what) const { return Line.Error(what); }
  bool IsTrue() const {
    if (Value != "true" && Value != "false")
      throw Error("\"" + Value + "\" is neither true nor false");
    return Value == "true";
  }

  float Number() const { return Number(Value); }
  float Number(std::string_view text) const {
    float value;
    if (!ReadTuned(text, value)) throw Error("\"" + std::string(text) + "\" is no number");
    return value;
  }
  // "8" or "8,16" or "1,2,3,4".
  std::vector<float> Numbers() const { return Numbers(Value); }
  // Number throws on an empty item, so "8," fails and the list has at least one value. Callers
  // rely on that when they read the first without a check.
  std::vector<float> Numbers(std::string_view text) const {
    std::vector<float> values;
    while (true) {
      const std::size_t comma = text.find(',');
      values.push_back(Number(text.substr(0, comma)));
      if (comma == std::string_view::npos) return values;
      text = text.substr(comma + 1);
    }
  }
  Vector2 Pair() const { return Pair(Value); }
  Vector2 Pair(std::string_view text) const {
    const std::vector<float> values = Numbers(text);
    return {values[0], values.size() > 1 ? values[1] : values[0]};
  }
  Zorvan::Padding Padding() const { return Padding(Value); }
  Zorvan::Padding Padding(std::string_view text) const {
    const std::vector<float> v = Numbers(text);
    if (v.size() == 4) return {v[0], v[1], v[2], v[3]};
    return v.size() == 2 ? Zorvan::Padding(v[0], v[1]) : Zorvan::Padding(v[0]);
  }
  Zorvan::Corners Corners() const {
    const std::vector<float> radii = Numbers();
    return radii.size() == 4 ? Zorvan::Corners(radii[0], radii[1], radii[2], radii[3])
                             : Zorvan::Corners(radii[0]);
  }
  Zorvan::Color Color() const { return Color(Value); }
  Zorvan::Color Color(const std::string& text) const {
    // The names are read from the current theme at each call. Other text is parsed only when it
    // starts with "#", so "red" throws here.
    const Theme& theme = Theme::Current();
    const std::map<std::string, Zorvan::Color> named = {{"accent", theme.Accent},
                                                        {"accent-bright", theme.AccentBright},
                                                        {"accent-pale", theme.AccentPale},
                                                        {"background", theme.Background},
                                                        {"surface", theme.Surface},
                                                        {"line", theme.Line},
                                                        {"ink", theme.Ink},
                                                        {"ink-soft", theme.InkSoft},
                                                        {"danger", theme.Danger},
                                                        {"success", theme.Success},
                                                        {"shade", theme.Shade},
                                                        {"clear", Zorvan::Color::Clear()},
                                                        {"white", Zorvan::Color::White()}};
    const auto found = named.find(text);
    if (found != named.end()) return found->second;
    if (text.starts_with('#')) {
      if (const auto color = Zorvan::Color::Parse(text)) return *color;
    }
    throw Error("\"" + text + "\" is no colour");
  }
  // The reference points into this Said and is good only as long as it lives.
  const std::string& Icon() const {
    if (!FindIcon(Value)) throw Error("there is no icon \"" + Value + "\"");
    return Value;
  }
  template <class T>
  T Choice(const std::map<std::string, T>& choices) const {
    const auto found = choices.find(Value);
    if (found == choices.end()) throw Error("\"" + Value + "\" is no choice here");
    return found->second;
  }
};

// x runs from 0 at the left to 1 at the right, y from 0 at the bottom to 1 at the top.
const std::map<std::string, Vector2> Places = {
    {"center", {0.5f, 0.5f}}, {"top", {0.5f, 1}},      {"bottom", {0.5f, 0}},
    {"left", {0, 0.5f}},      {"right", {1, 0.5f}},    {"top-left", {0, 1}},
    {"top-right", {1, 1}},    {"bottom-left", {0, 0}}, {"bottom-right", {1, 0}}};

const std::map<std::string, ChildAlignment> Alignments = {
    {"center", ChildAlignment::MiddleCenter},    {"top", ChildAlignment::UpperCenter},
    {"bottom", ChildAlignment::LowerCenter},     {"left", ChildAlignment::MiddleLeft},
    {"right", ChildAlignment::MiddleRight},      {"top-left", ChildAlignment::UpperLeft},
    {"top-right", ChildAlignment::UpperRight},   {"bottom-left", ChildAlignment::LowerLeft},
    {"bottom-right", ChildAlignment::LowerRight}};

const std::map<std::string, HorizontalAlignment> TextAlignments = {
    {"left", HorizontalAlignment::Left},
    {"center", HorizontalAlignment::Center},
    {"right", HorizontalAlignment::Right}};

const std::map<std::string, TextRole> Roles = {{"title", TextRole::Title},
                                               {"heading", TextRole::Heading},
                                               {"body", TextRole::Body},
                                               {"label", TextRole::Label},
                                               {"caption", TextRole::Caption}};

const std::map<std::string, ButtonStyle> Styles = {{"primary", ButtonStyle::Primary},
                                                   {"secondary", ButtonStyle::Secondary},
                                                   {"quiet", ButtonStyle::Quiet},
                                                   {"danger", ButtonStyle::Danger},
                                                   {"icon", ButtonStyle::Icon}};

// --- How an object gets it. False where it means nothing.

using Giver = std::function<bool(SceneObject* object, const Said& said)>;

Giver ToAll(void (*give)(SceneObject* object, const Said& said)) {
  return [give](SceneObject* object, const Said& said) {
    give(object, said);
    return true;
  };
}

template <class T>
Giver To(void (*give)(T& part, const Said& said)) {
  // False without a T, which lets Give try the next row of the same key: "spacing" goes to a
  // Stack, or else to a Grid.
  return [give](SceneObject* object, const Said& said) {
    T* part = object->Get<T>();
    if (part) give(*part, said);
    return part != nullptr;
  };
}

void Place(SceneObject* object, const Said& said) {
  auto* rect = RectTransform::Of(object);
  const std::string* offset = said.Find("offset");
  const std::string* margin = said.Find("margin");
  // "fill" reads the margin, the other places read the offset. Pin gets the present size; the rows
  // for width and height come later and may change it.
  if (said.Value == "fill") {
    const Padding edges = margin ? said.Padding(*margin) : Padding(0);
    rect->Stretch(edges.Left, edges.Top, edges.Right, edges.Bottom);
  } else {
    rect->Pin(said.Choice(Places), offset ? said.Pair(*offset) : Vector2{}, rect->Size());
  }
  object->GetOrAdd<Element>()->IgnoreLayout = true;
}

void SetWidth(SceneObject* object, const Said& said) {
  auto* element = object->GetOrAdd<Element>();
  RectTransform::Of(object)->SetSize(Axis::Horizontal, said.Number());
  element->PreferredWidth = element->MinWidth = said.Number();
}

void SetHeight(SceneObject* object, const Said& said) {
  auto* element = object->GetOrAdd<Element>();
  RectTransform::Of(object)->SetSize(Axis::Vertical, said.Number());
  element->PreferredHeight = element->MinHeight = said.Number();
  // A scroll view with a height of 600 prefers 600 but has a minimum of 240; with a height of 100
  // its minimum stays 100.
  if (object->Get<ScrollView>()) element->MinHeight = std::min(element->MinHeight, LowestScroll);
}

void SetLeast(SceneObject* object, const Said& said) {
  auto* element = object->GetOrAdd<Element>();
  const std::vector<float> least = said.Numbers();
  // This row comes after width and height, so its minimum replaces theirs. "200" sets the width
  // alone, "200,80" both.
  element->MinWidth = least[0];
  if (least.size() > 1) element->MinHeight = least[1];
}

void SetFlex(SceneObject* object, const Said& said) {
  auto* element = object->GetOrAdd<Element>();
  element->FlexibleWidth = element->FlexibleHeight = said.Number();
  // A negative minimum counts as not set. The rows for height and least come first, so a minimum
  // of theirs is kept.
  if (object->Get<ScrollView>() && element->MinHeight < 0) element->MinHeight = LowestScroll;
}

void SetFit(SceneObject* object, const Said& said) {
  auto* fitter = object->GetOrAdd<Fitter>();
  // "width" sets the horizontal fit, "height" the vertical one, and another value, such as "both",
  // sets the two.
  if (said.Value != "height") fitter->Horizontal = SizeFit::Preferred;
  if (said.Value != "width") fitter->Vertical = SizeFit::Preferred;
  if (said.Line.Kind == "card") fitter->MarginInParent = Theme::Current().SpaceLarge;
}

void SetColumns(Grid& grid, const Said& said) {
  grid.Constraint = GridConstraint::FixedColumnCount;
  grid.ConstraintCount = static_cast<int>(said.Number());
}

void SetShrink(Text& text, const Said& said) {
  TextStyle style = text.Style();
  style.AutoSize = said.IsTrue();
  // 60 percent of the size at this moment, so 12 for 20. The rows for role and size must therefore
  // come first.
  style.MinSize = style.Size * 0.6f;
  text.SetStyle(std::move(style));
}

void SetBorder(Image& image, const Said& said) {
  // "line,2" is the colour "line" and the width 2. Without a comma npos + 1 wraps to 0 and the
  // whole text is read as both; since no colour is also a number, that throws.
  const std::size_t comma = said.Value.find(',');
  image.SetBorder(said.Color(said.Value.substr(0, comma)),
                  said.Number(std::string_view(said.Value).substr(comma + 1)));
}

void SetShadow(Image& image, const Said& said) {
  const float blur = said.Number();
  // One number sets both: a blur of 12 comes with a vertical offset of -4.
  image.SetShadow({Theme::Current().Shadow, blur, {0, -blur / 3}});
}

// --- How a part of an open form takes it over.

struct Change {
  // Part is the open object and the only one that is changed. Before and After are the same part
  // as drawn earlier and now, and Parent tells whether a layout places After.
  SceneObject* Part;
  const SceneObject* Before;
  const SceneObject* After;
  const SceneObject* Parent;
};
using Taker = std::function<void(const Change& change)>;

// A component of the three.
template <class T>
struct Three {
  // Each is null where its object has no T, which shows the takers that a component came or went.
  const T* Was;
  const T* Is;
  T* Now;

  explicit Three(const Change& change)
      : Was(change.Before->Get<T>()), Is(change.After->Get<T>()), Now(change.Part->Get<T>()) {}
};

// The live value stays while the template keeps its own. With 10 before and after, a live 25 stays
// 25; with 12 after, it becomes 12.
template <class T>
T Changed(const T& now, const T& before, const T& after) {
  return before == after ? now : after;
}
// Each axis is judged alone: when {0,0} becomes {5,0}, a live {3,7} turns into {5,7}.
Vector2 Changed(Vector2 now, Vector2 before, Vector2 after) {
  return {Changed(now.X, before.X, after.X), Changed(now.Y, before.Y, after.Y)};
}

// Values of a component. A row that has become a column has those of the new one.
template <class T, class... TMembers>
Taker Values(TMembers... members) {
  return [members...](const Change& change) {
    const auto [was, is, now] = Three<T>(change);
    if (!now || !is) return;
    // typeid compares the actual classes, so a row and a column differ even where T is a base that
    // both share.
    const bool isSameKind = was && typeid(*was) == typeid(*is);
    ((now->*members =
          isSameKind ? Changed(now->*members, was->*members, is->*members) : is->*members),
     ...);
  };
}

// The same where the component itself comes and goes with the attribute.
template <class T, class... TMembers>
Taker ComesAndGoes(TMembers... members) {
  return [members...](const Change& change) {
    // The component comes or goes first. Values then looks the three up again, finds the new one
    // and, as Before had none, copies all listed members. One that Part already has is not added
    // twice.
    const auto [was, is, now] = Three<T>(change);
    if (was && !is) Destroy(now);
    if (is && !was && !now) change.Part->Add<T>();
    Values<T>(members...)(change);
  };
}

// What is read and set as a whole, such as a colour.
template <class T, class TGet, class TSet>
Taker Whole(TGet get, TSet set) {
  return [get, set](const Change& change) {
    const auto [was, is, now] = Three<T>(change);
    // When Before and After agree, Part keeps what it has by now. Otherwise it gets the value of
    // After as a whole, without merging.
    if (!now || !is || (was && std::invoke(get, was) == std::invoke(get, is))) return;
    std::invoke(set, now, std::invoke(get, is));
  };
}

const TextStyle& LookOf(const Text* text) {
  return text->Style();
}
const ImageLook& LookOf(const Image* image) {
  return image->Look();
}
void SetLook(Text* text, TextStyle style) {
  text->SetStyle(std::move(style));
}
void SetLook(Image* image, const ImageLook& look) {
  image->SetLook(look);
}

template <class T, class... TMembers>
Taker Look(TMembers... members) {
  return [members...](const Change& change) {
    const auto [was, is, now] = Three<T>(change);
    if (!now || !is) return;
    // When no listed member differs, the setter is not called.
    if (was && ((LookOf(was).*members == LookOf(is).*members) && ...)) return;
    // A copy of the live look is changed and set once. Members that are not listed keep their live
    // values, so the rows for role, size and shrink don't undo each other.
    auto look = LookOf(now);
    ((look.*members = was ? Changed(look.*members, LookOf(was).*members, LookOf(is).*members)
                          : LookOf(is).*members),
     ...);
    SetLook(now, std::move(look));
  };
}

// When true, the parent's layout and not the template decides where the part lies.
bool IsLaidOut(const SceneObject* part, const SceneObject* parent) {
  const auto* element = part->Get<Element>();
  return parent->Get<LayoutGroup>() && !(element && element->IgnoreLayout);
}

void TakePlace(const Change& change) {
  static const Taker takeFreedom = ComesAndGoes<Element>(&Element::IgnoreLayout);
  // Must come before the return below: a part that goes back into a layout takes over
  // IgnoreLayout, but no rectangle.
  takeFreedom(change);
  if (IsLaidOut(change.After, change.Parent)) return;
  const auto [was, is, rect] = Three<RectTransform>(change);
  // Where a layout has put it counts no longer without one.
  const bool wasFree = !IsLaidOut(change.Before, change.Before->Parent());
  // A part that stood in a row and is now pinned gets all five values from After; one that was
  // free before keeps those that the template did not change.
  const auto value = [=](auto read) {
    return wasFree ? Changed((rect->*read)(), (was->*read)(), (is->*read)()) : (is->*read)();
  };
  // All five are read before the first is set, so no setter can alter a value still to be merged.
  const Vector2 min = value(&RectTransform::AnchorMin), max = value(&RectTransform::AnchorMax);
  const Vector2 pivot = value(&RectTransform::Pivot), size = value(&RectTransform::SizeDelta);
  const Vector2 position = value(&RectTransform::AnchoredPosition);
  rect->SetAnchors(min, max);
  rect->SetPivot(pivot);
  rect->SetSizeDelta(size);
  rect->SetAnchoredPosition(position);
}

template <class... TGroups>
void AddLike(const LayoutGroup* drawn, SceneObject* part) {
  // The class must match exactly, and the listed ones differ, so at most one is added.
  if (drawn) ((typeid(*drawn) == typeid(TGroups) && part->Add<TGroups>()), ...);
}

void TakeLayout(const Change& change) {
  const auto [was, is, now] = Three<LayoutGroup>(change);
  // With both present their classes decide; otherwise they are equal only when both are null. When
  // a row becomes a column, the old group is destroyed and a VerticalLayoutGroup added, which the
  // later rows for padding, align and spacing fill in.
  if (was && is ? typeid(*was) == typeid(*is) : was == is) return;
  if (was) Destroy(now);
  AddLike<HorizontalLayoutGroup, VerticalLayoutGroup, Grid, ScrollFit>(is, change.Part);
}

void TakeColor(const Change& change) {
  // A sheet, or a plain object that has a colour.
  ComesAndGoes<Image>()(change);
  // Comes second, so that an Image that was just added gets its colour too.
  Whole<Graphic>(&Graphic::GetColor, &Graphic::SetColor)(change);
}

void TakeActive(const Change& change) {
  const bool isActive = change.After->IsActiveSelf();
  // A part that the app has shown or hidden stays so until the template itself says something else
  // than before.
  if (change.Before->IsActiveSelf() != isActive) change.Part->SetActive(isActive);
}

// --- The table.

struct Attribute {
  // Several rows may share a key, one for each kind of component. A Giver that returns false
  // passes on to the next of them.
  std::string_view Key;
  Giver Give;
  Taker TakeOver;
};

// Others read it.
const Giver IsRead = ToAll([](SceneObject*, const Said&) {});
// What it sets stands in other rows.
const Taker WithOthers = [](const Change&) {};

// The order counts. For one key the first row that accepts wins, so under "color" Text stands
// before the row that adds an Image. "width" and "height" come before "least" and "flex", "role"
// before "size", and "size" before "shrink", as the later ones replace or build on what is there.
// "layout" precedes the rows that fill the new group. IsRead and WithOthers must stand above,
// since a file's globals are initialized in order and the rows copy them.
const Attribute Table[] = {
    {"at", ToAll(Place), TakePlace},
    {"offset", IsRead, WithOthers},
    {"margin", IsRead, WithOthers},
    {"width", ToAll(SetWidth), ComesAndGoes<Element>(&Element::PreferredWidth, &Element::MinWidth)},
    {"height", ToAll(SetHeight),
     ComesAndGoes<Element>(&Element::PreferredHeight, &Element::MinHeight)},
    {"least", ToAll(SetLeast), ComesAndGoes<Element>(&Element::MinWidth, &Element::MinHeight)},
    {"flex", ToAll(SetFlex),
     ComesAndGoes<Element>(&Element::FlexibleWidth, &Element::FlexibleHeight, &Element::MinHeight)},
    {"fit", ToAll(SetFit),
     ComesAndGoes<Fitter>(&Fitter::Horizontal, &Fitter::Vertical, &Fitter::MarginInParent)},

    {"layout", IsRead, TakeLayout},
    {"padding", To<LayoutGroup>([](auto& group, auto& said) { group.Padding = said.Padding(); }),
     Values<LayoutGroup>(&LayoutGroup::Padding)},
    {"align",
     To<LayoutGroup>([](auto& group, auto& said) { group.Alignment = said.Choice(Alignments); }),
     Values<LayoutGroup>(&LayoutGroup::Alignment)},
    {"spacing", To<Stack>([](auto& stack, auto& said) { stack.Spacing = said.Number(); }),
     Values<Stack>(&Stack::Spacing)},
    {"spacing", To<Grid>([](auto& grid, auto& said) { grid.Spacing = said.Pair(); }),
     Values<Grid>(&Grid::Spacing)},
    {"expand",
     To<HorizontalLayoutGroup>([](auto& row, auto& said) { row.ExpandWidth = said.IsTrue(); }),
     Values<Stack>(&Stack::ExpandWidth)},
    {"cell", To<Grid>([](auto& grid, auto& said) { grid.CellSize = said.Pair(); }),
     Values<Grid>(&Grid::CellSize)},
    {"columns", To<Grid>(SetColumns), Values<Grid>(&Grid::Constraint, &Grid::ConstraintCount)},

    {"role", To<Text>([](auto& text, auto& said) { Theme::Style(&text, said.Choice(Roles)); }),
     Look<Text>(&TextStyle::Weight, &TextStyle::LineSpacing)},
    {"align",
     To<Text>([](auto& text, auto& said) { text.SetAlignment(said.Choice(TextAlignments)); }),
     Look<Text>(&TextStyle::Horizontal, &TextStyle::Vertical)},
    {"size", To<Text>([](auto& text, auto& said) { text.SetFontSize(said.Number()); }),
     Look<Text>(&TextStyle::Size)},
    {"shrink", To<Text>(SetShrink), Look<Text>(&TextStyle::AutoSize, &TextStyle::MinSize)},
    {"style",
     To<Button>([](auto& button, auto& said) { Theme::Style(&button, said.Choice(Styles)); }),
     WithOthers},
    {"color", To<Text>([](auto& text, auto& said) { text.SetColor(said.Color()); }), TakeColor},
    {"color", ToAll([](SceneObject* object, const Said& said) {
       object->GetOrAdd<Image>()->SetColor(said.Color());
     }),
     WithOthers},
    {"corner", To<RawImage>([](auto& picture, auto& said) { picture.SetCorners(said.Corners()); }),
     Whole<RawImage>(&RawImage::GetCorners, &RawImage::SetCorners)},
    {"corner", To<Image>([](auto& image, auto& said) { image.SetCorners(said.Corners()); }),
     Look<Image>(&ImageLook::Corners)},
    {"border", To<Image>(SetBorder), Look<Image>(&ImageLook::BorderColor, &ImageLook::BorderWidth)},
    {"shadow", To<Image>(SetShadow), Look<Image>(&ImageLook::Shadow)},
    {"gradient", To<Image>([](auto& image, auto& said) { image.SetGradient(said.Color()); }),
     Look<Image>(&ImageLook::Gradient)},
    {"alpha", ToAll([](SceneObject* object, const Said& said) {
       object->GetOrAdd<CanvasGroup>()->Alpha = said.Number();
     }),
     ComesAndGoes<CanvasGroup>(&CanvasGroup::Alpha)},
    {"mask", ToAll([](SceneObject* object, const Said& said) {
       // False adds nothing, so a mask that goes from true to false is missing in After and
       // TakeOver destroys it.
       if (said.IsTrue()) object->GetOrAdd<RectMask>();
     }),
     ComesAndGoes<RectMask>()},
    {"touch", ToAll([](SceneObject* object, const Said& said) {
       if (auto* graphic = object->Get<Graphic>()) graphic->RaycastTarget = said.IsTrue();
     }),
     Values<Graphic>(&Graphic::RaycastTarget)},

    {"text", To<Text>([](auto& text, auto& said) { text.SetText(said.Value); }),
     Whole<Text>(&Text::GetText, &Text::SetText)},
    {"label", To<Toggle>([](auto& toggle, auto& said) { toggle.SetLabel(said.Value); }),
     WithOthers},
    {"label", To<Button>([](auto& button, auto& said) { button.SetLabel(said.Value); }),
     WithOthers},
    {"icon", To<Button>([](auto& button, auto& said) { button.SetIcon(said.Icon()); }), WithOthers},
    {"icon", To<Image>([](auto& image, auto& said) { image.SetIcon(said.Icon()); }),
     Whole<Image>(&Image::Icon, &Image::SetIcon)},
    {"sprite", To<Image>([](auto& image, auto& said) {
       image.SetSprite(AssetLoader::Current().LoadPart<Sprite>(said.Value));
     }),
     Whole<Image>(&Image::GetSprite, &Image::SetSprite)},
    {"back", To<Button>([](auto& button, auto& said) {
       if (said.IsTrue()) button.Owner()->template GetOrAdd<WayOut>();
     }),
     ComesAndGoes<WayOut>()},
    {"enter", To<Button>([](auto& button, auto& said) {
       if (said.IsTrue()) button.Owner()->template GetOrAdd<WayOn>();
     }),
     ComesAndGoes<WayOn>()},
    {"active",
     ToAll([](SceneObject* object, const Said& said) { object->SetActive(said.IsTrue()); }),
     TakeActive},
};

}  // namespace

void Give(const TemplateNode& line, SceneObject* object) {
  std::set<std::string_view> given;
  for (const Attribute& attribute : Table) {
    const std::string* value = line.Find(attribute.Key);
    // Once a row has accepted a key, its other rows are skipped: with both a layout group and a
    // Text, "align" goes to the group alone.
    if (!value || given.contains(attribute.Key)) continue;
    if (attribute.Give(object, {line, *value})) given.insert(attribute.Key);
  }
  for (const auto& [key, value] : line.Values) {
    // Left over is a key without a row, or one whose rows all declined, such as "columns" without
    // a Grid. By then the other attributes have been applied.
    if (!given.contains(key)) throw line.Error("\"" + key + "\" says nothing about a " + line.Kind);
  }
}

void TakeOver(SceneObject* part, const SceneObject* before, const SceneObject* after,
              const SceneObject* parent) {
  // Every row runs, since the objects and not the lines are compared. An attribute that was
  // removed from the template thus shows as a difference too.
  for (const Attribute& attribute : Table) attribute.TakeOver({part, before, after, parent});
}

// A key is listed once for each of its rows, so "align" comes twice.
std::vector<std::string_view> Keys() {
  std::vector<std::string_view> keys;
  for (const Attribute& attribute : Table) keys.push_back(attribute.Key);
  return keys;
}

}  // namespace Zorvan::TemplateAttributes
