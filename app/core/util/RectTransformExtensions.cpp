/*
 * Translates between anchor flags and the two corner vectors of a rectangle's anchors, and waits
 * for a rectangle to get a size. SpanOf turns the choice for one direction into a range, and
 * ChoiceOf tries the choices on SpanOf until one fits, so both ways of translating rest on the
 * same ranges.
 */
#include "app/core/util/RectTransformExtensions.h"

#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

// Both directions have the same four choices; the vertical ones stand four bits higher.
enum Choice { Low = 1, Half = 2, High = 4, Stretch = 8 };
constexpr int VerticalShift = 4;

// If several choices are set, the first one tested wins, so Low goes before Stretch.
std::pair<float, float> SpanOf(int choices) {
  if (choices & Low) return {0, 0};
  if (choices & Half) return {0.5f, 0.5f};
  if (choices & High) return {1, 1};
  if (choices & Stretch) return {0, 1};
  return {0.5f, 0.5f};
}

int ChoiceOf(float min, float max) {
  for (const int choice : {Low, Half, High, Stretch}) {
    // The comparison is exact: anchors even slightly off these values count as no choice.
    if (SpanOf(choice) == std::pair(min, max)) return choice;
  }
  return 0;
}

}  // namespace

std::pair<Vector2, Vector2> RectTransformAnchorExtensions::ToAnchorVector(
    RectTransformAnchor anchor) {
  // The vertical bits can stay in, as SpanOf tests only the lowest four. TopLeft is 65: its bit 1
  // gives left and right 0, and 65 >> 4 is 4, which gives bottom and top 1.
  const auto [left, right] = SpanOf(static_cast<int>(anchor));
  const auto [bottom, top] = SpanOf(static_cast<int>(anchor) >> VerticalShift);
  return {{left, bottom}, {right, top}};
}

RectTransformAnchor RectTransformAnchorExtensions::FromAnchorVector(const RectTransform& rect) {
  const Vector2 min = rect.AnchorMin(), max = rect.AnchorMax();
  return static_cast<RectTransformAnchor>(ChoiceOf(min.X, max.X) |
                                          ChoiceOf(min.Y, max.Y) << VerticalShift);
}

void RectTransformExtensions::SetAnchor(RectTransform& rect, RectTransformAnchor anchor) {
  const auto [min, max] = RectTransformAnchorExtensions::ToAnchorVector(anchor);
  rect.SetAnchors(min, max);
}

Task<> RectTransformUtils::WaitForDimensionPreparedAsync(Ref<RectTransform> rect,
                                                         CancelToken token) {
  const auto hasSize = [](Vector2 size) { return size.X > 0 && size.Y > 0; };
  // A rectangle that already has its size may not change again, so it is asked before waiting for
  // a change. A token cancelled beforehand ends the wait without an error.
  if (hasSize(rect->Size()) || token.IsCanceled()) co_return;
  co_await rect->OnSizeChanged().First(hasSize, token);
}

}  // namespace Zorvan
