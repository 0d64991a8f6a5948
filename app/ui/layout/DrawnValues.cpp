/*
 * Carries the differences between two drawn templates over to a living part, value by value. Each
 * value is compared between the first and the second template: where they agree the part keeps
 * what it has now, where they differ it takes the second one's. Components that only one template
 * has are added or destroyed, and the place in the parent is left out where a layout decides it.
 * TakeTunedValues() works apart from this and compares nothing: it copies elements straight from
 * the template's components.
 */
#include "app/ui/layout/DrawnValues.h"

#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Text.h"

namespace Zorvan {

namespace {

// With 10 in both templates a present 12 stays 12; with 10 and then 14 it becomes 14.
template <class T>
T Changed(const T& now, const T& before, const T& after) {
  return before == after ? now : after;
}
// Each axis is judged alone: a present (5, 20) with templates (10, 20) and (10, 30) becomes (5,
// 30).
Vector2 Changed(Vector2 now, Vector2 before, Vector2 after) {
  return {Changed(now.X, before.X, after.X), Changed(now.Y, before.Y, after.Y)};
}

template <class T, class... TMembers>
void Take(T& now, const T& before, const T& after, TMembers... members) {
  ((now.*members = Changed(now.*members, before.*members, after.*members)), ...);
}

// The component itself comes and goes with the template's.
template <class T, class... TMembers>
void TakeComponent(SceneObject* part, const SceneObject* before, const SceneObject* after,
                   TMembers... members) {
  const T* was = before->Get<T>();
  const T* is = after->Get<T>();
  // Gone from the second template: the part loses it only if the first one had it, so a component
  // that the form added itself stays.
  if (!is) return was ? Destroy(part->Get<T>()) : void();
  if (!was) {
    // New in the second template: there is no earlier value to compare with, so all the listed
    // members are copied.
    T* added = part->GetOrAdd<T>();
    ((added->*members = is->*members), ...);
  } else if (T* now = part->Get<T>()) {
    // In both templates, but a part that has lost the component since doesn't get it back.
    Take(*now, *was, *is, members...);
  }
}

template <class T>
void TakeStack(SceneObject* part, const SceneObject* before, const SceneObject* after) {
  TakeComponent<T>(part, before, after, &T::Padding, &T::Alignment, &T::Spacing, &T::ExpandWidth);
}

bool IsLaidOut(const SceneObject* part, const SceneObject* parent) {
  const auto* element = part->Get<LayoutElement>();
  // A part that ignores the layout keeps its own place even below a layout group.
  return parent->Get<LayoutGroup>() && !(element && element->IgnoreLayout);
}

void TakePlace(SceneObject* part, const SceneObject* before, const SceneObject* after) {
  auto* rect = RectTransform::Of(part);
  const auto* was = before->Get<RectTransform>();
  const auto* is = after->Get<RectTransform>();
  // Where a layout has put it counts no longer without one.
  const bool isFree = !IsLaidOut(before, before->Parent());
  const auto value = [&](auto read) {
    // A part that lay in a layout holds values the layout gave it, so the second template's are
    // taken whole.
    return isFree ? Changed((rect->*read)(), (was->*read)(), (is->*read)()) : (is->*read)();
  };
  // All five are read before the first setter runs, so no setter can alter what another value is
  // compared with.
  const Vector2 min = value(&RectTransform::AnchorMin), max = value(&RectTransform::AnchorMax);
  const Vector2 pivot = value(&RectTransform::Pivot), size = value(&RectTransform::SizeDelta);
  const Vector2 position = value(&RectTransform::AnchoredPosition);
  rect->SetAnchors(min, max);
  rect->SetPivot(pivot);
  rect->SetSizeDelta(size);
  rect->SetAnchoredPosition(position);
}

void TakeLook(Text* text, const Text* before, const Text* after) {
  if (!text || !before || !after) return;
  TextStyle style = text->Style();
  Take(style, before->Style(), after->Style(), &TextStyle::Size, &TextStyle::Horizontal,
       &TextStyle::AutoSize, &TextStyle::MinSize);
  text->SetStyle(std::move(style));
}

}  // namespace

void TakeDrawnValues(SceneObject* part, const SceneObject* before, const SceneObject* after,
                     const SceneObject* parent) {
  // Where the second template has a layout around the part, that layout places it.
  if (!IsLaidOut(after, parent)) TakePlace(part, before, after);
  using Element = LayoutElement;
  TakeComponent<Element>(part, before, after, &Element::MinWidth, &Element::MinHeight,
                         &Element::PreferredWidth, &Element::PreferredHeight,
                         &Element::FlexibleWidth, &Element::FlexibleHeight, &Element::IgnoreLayout);
  using Fitter = ContentSizeFitter;
  TakeComponent<Fitter>(part, before, after, &Fitter::Horizontal, &Fitter::Vertical,
                        &Fitter::MarginInParent);
  TakeStack<HorizontalLayoutGroup>(part, before, after);
  TakeStack<VerticalLayoutGroup>(part, before, after);
  using Grid = GridLayoutGroup;
  TakeComponent<Grid>(part, before, after, &Grid::Padding, &Grid::Alignment, &Grid::CellSize,
                      &Grid::Spacing, &Grid::Constraint, &Grid::ConstraintCount);
  TakeLook(part->Get<Text>(), before->Get<Text>(), after->Get<Text>());
}

void TakeTunedValues(SceneObject* form, const SceneObject* after) {
  for (const Component* drawn : after->Components()) {
    for (const Component* own : form->Components()) {
      // Only the exact same class matches, so the elements of both can be paired by their index.
      if (typeid(*own) != typeid(*drawn)) continue;
      for (std::size_t i = 0; i < own->Elements().size(); ++i) {
        ElementBase* element = own->Elements()[i];
        if (element->DefaultCount() == 0) element->CopyFrom(*drawn->Elements()[i], {});
      }
    }
  }
}

}  // namespace Zorvan
