/*
 * Repaints a motif in brush strokes, from wide brushes to fine ones. Each layer compares the motif
 * with what already lies on the canvas and paints where they differ too much. A stroke is a chain
 * of pulls that change both colour and paint height, and the heights are turned into light and
 * shadow once all layers are done.
 */
#include "studio/gallery/OilPaint.h"

#include <algorithm>
#include <cmath>

namespace Zorvan::Studio {

namespace {

// The canvas, and how high the paint lies on it.
struct Impasto {
  Sheet Colour;
  // One height per dot, row by row, so its size must match Colour.
  std::vector<float> Height;

  Impasto(int width, int height)
      : Colour(width, height, {.62f, .5f, .42f}),
        Height(static_cast<std::size_t>(width) * height) {}

  // One pull of the brush; each bristle carries a little more or less paint.
  void Pull(Vector2 from, Vector2 to, float radius, Vector3 paint, int stroke) {
    const Vector2 way = to - from;
    const float length = way.Length();
    // A pull without length gets a made-up direction and becomes a round dab.
    const Vector2 along = length > 0 ? way / length : Vector2{1, 0};
    const int left = std::max(0, static_cast<int>(std::min(from.X, to.X) - radius));
    const int right =
        std::min(Colour.Width() - 1, static_cast<int>(std::max(from.X, to.X) + radius));
    const int top = std::max(0, static_cast<int>(std::min(from.Y, to.Y) - radius));
    const int bottom =
        std::min(Colour.Height() - 1, static_cast<int>(std::max(from.Y, to.Y) + radius));
    for (int y = top; y <= bottom; ++y) {
      for (int x = left; x <= right; ++x) {
        const Vector2 out = Vector2{x + .5f, y + .5f} - from;
        const float ahead = out.X * along.X + out.Y * along.Y;
        const float aside = out.Y * along.X - out.X * along.Y;
        // Nothing beside the pull and the overshoot past its ends, which rounds them off.
        const float beyond = ahead - std::clamp(ahead, 0.f, length);
        const float off = std::hypot(beyond, aside) / radius;
        if (off >= 1) continue;
        const float bristle = Noise(aside / radius * 4 + stroke * 7.3f, ahead / radius * .2f, 3);
        // Full cover up to about .69 of the radius, then thinning to nothing at the rim.
        const float cover = std::min(1.f, (1 - off) * 3.2f) * (.86f + .14f * bristle);
        Vector3& dot = Colour.At(x, y);
        dot = dot * (1 - cover) + paint * (1 + bristle * .055f) * cover;
        float& height = Height[static_cast<std::size_t>(y) * Colour.Width() + x];
        // A rim of paint is pushed to the edges.
        height += (bristle * .6f + off * off * .8f - height) * cover;
      }
    }
  }

  // Light from the upper left, and the weave where the paint is thin.
  Sheet Lit() const {
    Sheet lit = Colour;
    const int width = Colour.Width();
    lit.ForEach([&](int x, int y, Vector3& dot) {
      // The first row and column have no upper left neighbour to compare with.
      if (x == 0 || y == 0) return;
      const std::size_t here = static_cast<std::size_t>(y) * width + x;
      const float slope = Height[here] - Height[here - width - 1];
      const float weave = std::sin(x * 1.1f) * std::sin(y * 1.1f) * .008f;
      dot = dot * (1 + std::clamp(slope * .16f, -.12f, .16f) + weave);
    });
    return lit;
  }
};

}  // namespace

Sheet OilPaint::Paint(const Sheet& motif, int width, int height, Dice roll) const {
  Impasto canvas(width, height);
  const auto share = [&](Vector2 at) { return Vector2{at.X / width, at.Y / height}; };
  int strokes = 0;
  float radius = Brush * width / 2;
  for (int layer = 0; layer < Brushes; ++layer, radius /= 2) {
    // A wide brush sees no more than its own width.
    const int grain = std::max(1, static_cast<int>(radius * .7f));
    const Sheet seen = motif.Scaled(width / grain, height / grain);
    const auto colourAt = [&](Vector2 at) { return seen.Sample(share(at).X, share(at).Y); };
    const auto wayAt = [&](Vector2 at) {
      if (Flow) {
        const Vector2 flow = Flow(share(at));
        if (flow.Length() > 0) return flow.Normalized();
      }
      const float step = radius * 1.2f;
      const float x =
          BrightnessOf(colourAt(at + Vector2{step, 0}) - colourAt(at - Vector2{step, 0}));
      const float y =
          BrightnessOf(colourAt(at + Vector2{0, step}) - colourAt(at - Vector2{0, step}));
      // Brightness changes most across an edge, so a quarter turn leads along it. Where hardly
      // anything changes, a fixed slant is used.
      const Vector2 edge{-y, x};
      return edge.Length() > .01f ? edge.Normalized() : Vector2{.9f, -.43f};
    };
    const float step = radius * 1.1f;
    const int columns = static_cast<int>(width / step), rows = static_cast<int>(height / step);
    // Not from row to row, or the strokes would lie like tiles.
    std::vector<int> order(columns * rows);
    for (int i = 0; i < std::ssize(order); ++i) order[i] = i;
    for (int i = static_cast<int>(order.size()) - 1; i > 0; --i) {
      std::swap(order[i], order[roll.Below(i + 1)]);
    }
    for (const int cell : order) {
      Vector2 at{(cell % columns + roll(0, 1)) * step, (cell / columns + roll(0, 1)) * step};
      const Vector3 wanted = colourAt(at);
      const Vector3 there = canvas.Colour.Sample(share(at).X, share(at).Y);
      // The first layer covers everything. Later ones skip what is close enough, within .088 for
      // the second and .076 for the third.
      if (layer > 0 && (wanted - there).Length() < .1f - layer * .012f) continue;
      const Vector3 paint =
          wanted * (1 + roll(-Daring, Daring)) +
          Vector3{roll(-Daring, Daring), roll(-Daring, Daring), roll(-Daring, Daring)} * .6f;
      ++strokes;
      if (Stroke <= 0) {
        canvas.Pull(at, at, radius * roll(.8f, 1.15f), paint, strokes);
        continue;
      }
      Vector2 last = wayAt(at);
      for (int i = 0; i < Stroke; ++i) {
        Vector2 way = wayAt(at);
        // An edge has no forward or backward, so a direction may come out reversed; without this
        // the stroke would double back.
        if (way.X * last.X + way.Y * last.Y < 0) way = way * -1;
        way = (way * .6f + last * .4f).Normalized();
        const Vector2 to = at + way * radius;
        canvas.Pull(at, to, radius, paint, strokes);
        at = to, last = way;
        // Checked after the pull, so a stroke makes at least one and ends soon after it leaves its
        // colour.
        if ((colourAt(at) - wanted).Length() > .12f) break;
      }
    }
  }
  return canvas.Lit();
}

}  // namespace Zorvan::Studio
