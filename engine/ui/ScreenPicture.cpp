/*
 * Keeps a picture of the canvases and redraws the areas that changed since the last update. Update
 * gives each canvas item its pixel bounds, compares the list with the one before, merges the
 * differences into a few areas and draws these again. The redrawn areas also gather in Changes
 * until TakeChanges hands them over. Take runs the layout first and lays the canvases over the
 * world's picture where that shows, while Capture draws one rectangle into a painter of its own.
 * Items are placed with y up and painted with y down, so Flipped stands between the two.
 */
#include "engine/ui/ScreenPicture.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <numbers>
#include <stdexcept>
#include <unordered_map>

#include "engine/core/AppStatic.h"
#include "engine/core/Guard.h"
#include "engine/graphics/Texture.h"
#include "engine/render/WorldPicture.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutPass.h"
#include "engine/ui/Theme.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

struct Shown {
  CanvasItem Item;
  Rect Bounds;  // whole pixels, y down
};

constexpr std::size_t MostAreas = 8;

Rect Flipped(const Rect& rect, float height) {
  // At a height of 100, a rectangle from 10 to 30 with y up starts at 70 with y down.
  return {rect.X, height - rect.MaxY(), rect.Width, rect.Height};
}

Rect Bounds(const CanvasItem& item, float height) {
  const Rect& area = item.Area;
  // What a graphic draws may differ from its area, so the bounds follow the former. It is told
  // with y down from the area's top, hence the subtraction from MaxY.
  const Rect drawn = item.Graphic->DrawnArea({0, 0, area.Width, area.Height});
  const Rect local{area.X + drawn.X, area.MaxY() - drawn.MaxY(), drawn.Width, drawn.Height};
  const Rect visible = item.Place.Around(local).Intersection(item.Clip);
  if (visible.IsEmpty()) return {};
  const Rect pixels = Flipped(visible, height);
  // Rounded outwards with one more pixel on each side: 10.3 to 19.6 becomes 9 to 21.
  return Rect::FromMinMax({std::floor(pixels.X) - 1, std::floor(pixels.Y) - 1},
                          {std::ceil(pixels.MaxX()) + 1, std::ceil(pixels.MaxY()) + 1});
}

void Draw(Painter& painter, const CanvasItem& item, float height) {
  const Affine& place = item.Place;
  const float width = std::hypot(place.XX, place.XY);
  // An item squeezed to no width shows nothing, and the scale below divides by the width.
  if (width == 0) return;
  painter.Push();
  painter.Clip(Flipped(item.Clip, height));
  if (item.Window) painter.Clip(Flipped(item.Window->Area, height), item.Window->Corners);
  painter.Translate({place.X, height - place.Y});
  if (place.XY != 0 || place.XX < 0) {
    painter.Rotate(std::atan2(place.XY, place.XX) * 180 / std::numbers::pi_v<float>);
  }
  // The determinant brings a mirroring into the y scale. With XX -1 and YY 1 the item is turned by
  // 180 degrees and scaled by (1, -1), which together mirror x alone.
  painter.Scale({width, place.Determinant() / width});
  painter.Translate({item.Area.X, -item.Area.MaxY()});
  painter.Fade(item.Alpha);
  RunGuarded([&] { item.Graphic->Draw(painter, {0, 0, item.Area.Width, item.Area.Height}); });
  painter.Pop();
}

// Whether nothing below the item can be seen in the area.
bool Covers(const Shown& shown, const Rect& area, float height) {
  const CanvasItem& item = shown.Item;
  // Turned, faded or windowed items count as not covering. That costs some drawing beneath them
  // but leaves no holes.
  if (item.Alpha < 1 || item.Window || item.Place.XY != 0 || item.Place.YX != 0) return false;
  const Rect solid =
      Flipped(item.Place.Around(item.Area).Intersection(item.Clip), height).Grown(-1);
  return solid.X <= area.X && solid.Y <= area.Y && solid.MaxX() >= area.MaxX() &&
         solid.MaxY() >= area.MaxY() && item.Graphic->IsOpaque();
}

void DrawArea(Painter& painter, const std::vector<Shown>& items, const Rect& area,
              const Color& background) {
  const float height = static_cast<float>(painter.Height());
  // Searched from the top down, it ends one past the highest item that covers the area, or at 0.
  // If item 3 of 5 covers, it ends at 4 and drawing starts with 3.
  std::size_t first = items.size();
  while (first > 0 && !Covers(items[first - 1], area, height)) --first;
  painter.Push();
  // Clipped before clearing, so the rest of the kept picture stays.
  painter.Clip(area);
  painter.Clear(background);
  for (std::size_t i = first > 0 ? first - 1 : 0; i < items.size(); ++i) {
    if (items[i].Bounds.Overlaps(area)) Draw(painter, items[i].Item, height);
  }
  painter.Pop();
}

// Keeps the areas from overlapping, so an update draws no pixel for two of them.
void AddArea(std::vector<Rect>& areas, Rect area) {
  if (area.IsEmpty()) return;
  // A grown area may reach others.
  for (std::size_t i = 0; i < areas.size();) {
    if (!areas[i].Overlaps(area)) {
      ++i;
      continue;
    }
    area = area.Union(areas[i]);
    areas.erase(areas.begin() + i);
    // Starts over, since areas already passed may touch the larger one.
    i = 0;
  }
  areas.push_back(area);
  // A ninth separate area turns them all into one rectangle around them.
  if (areas.size() <= MostAreas) return;
  Rect all;
  for (const Rect& each : areas) all = all.Union(each);
  areas = {all};
}

std::vector<Rect> FindChanges(const std::vector<Shown>& before, const std::vector<Shown>& now) {
  std::vector<Rect> areas;
  const auto isSame = [](const Shown& a, const Shown& b) { return a.Item == b.Item; };
  if (std::ranges::equal(before, now, isSame)) return areas;

  std::unordered_map<const Graphic*, std::size_t> places;
  for (std::size_t i = 0; i < before.size(); ++i) places.emplace(before[i].Item.Graphic, i);
  std::vector<bool> isKept(before.size());
  std::size_t highest = 0;
  for (const Shown& shown : now) {
    const auto found = places.find(shown.Item.Graphic);
    if (found == places.end()) {
      AddArea(areas, shown.Bounds);
      continue;
    }
    const std::size_t place = found->second;
    isKept[place] = true;
    // An item that now lies above one it used to lie below. If A, B, C becomes B, C, A, then B and
    // C pass and A, with place 0 below the highest 2, is drawn again.
    const bool isOvertaken = place < highest;
    highest = std::max(highest, place);
    if (isSame(before[place], shown) && !isOvertaken) continue;
    // Both the old and the new bounds: the first uncovers what lay beneath, the second shows the
    // item where it is now.
    AddArea(areas, before[place].Bounds);
    AddArea(areas, shown.Bounds);
  }
  for (std::size_t i = 0; i < before.size(); ++i) {
    if (!isKept[i]) AddArea(areas, before[i].Bounds);
  }
  return areas;
}

std::vector<Shown> WithBounds(const std::vector<CanvasItem>& items, float height) {
  std::vector<Shown> shown;
  shown.reserve(items.size());
  for (const CanvasItem& item : items) shown.push_back({item, Bounds(item, height)});
  return shown;
}

}  // namespace

struct ScreenPicture::State {
  std::unique_ptr<Painter> Picture;
  std::vector<Shown> Items;
  std::vector<Rect> Changes;
  Color Background = Theme::Current().Background;
  bool HasWorld = false;
  bool ShowsWorld = false;
};

ScreenPicture::ScreenPicture() : _state(std::make_unique<State>()) {
  App::Current().OnPhase(FramePhase::Draw, [this] {
    if (_isLive) Update();
  });
}

ScreenPicture::~ScreenPicture() = default;

ScreenPicture& ScreenPicture::Current() {
  static AppStatic<ScreenPicture> picture;
  return *picture;
}

void ScreenPicture::SetBackground(const Color& color) {
  _state->Background = color;
  // The comparison of items knows nothing of the background, so dropping the picture makes the
  // next update draw everything.
  _state->Picture = nullptr;
}

Painter& ScreenPicture::Update() {
  const Screen& screen = Screen::Current();
  std::unique_ptr<Painter>& painter = _state->Picture;
  const Rect all(0, 0, screen.Width(), screen.Height());
  std::vector<Shown> items = WithBounds(CanvasList::Current().DrawnItems(), all.Height);
  std::vector<Rect> areas;
  const bool hasWorld = WorldPicture::IsShown();
  // The ground under the items changes between clear and the background colour when the world
  // comes or goes, so the whole picture is made anew.
  if (std::exchange(_state->HasWorld, hasWorld) != hasWorld) painter = nullptr;
  if (!painter || painter->Width() != screen.Width() || painter->Height() != screen.Height()) {
    painter = std::make_unique<Painter>(screen.Width(), screen.Height());
    areas = {all};
  } else {
    areas = FindChanges(_state->Items, items);
  }
  // Stored after the comparison, which needs the old list, and before DrawArea, which reads the
  // new one from here.
  _state->Items = std::move(items);
  for (const Rect& area : areas) {
    const Rect visible = area.Intersection(all);
    if (visible.IsEmpty()) continue;
    DrawArea(*painter, _state->Items, visible, hasWorld ? Color::Clear() : _state->Background);
    AddArea(_state->Changes, visible);
  }
  // Found out now: an app that is put away draws no more, and what the items name may go meanwhile.
  _state->ShowsWorld = hasWorld && std::ranges::none_of(_state->Items, [&all](const Shown& shown) {
    // Covers takes a pixel off each side of an item. One clipped to a screen 100 wide counts from
    // 1 to 99, so it is measured against 2 to 98 and not the full screen.
    return Covers(shown, all.Grown(-2), all.Height);
  });
  return *painter;
}

std::vector<Rect> ScreenPicture::TakeChanges() {
  // Emptied as it is handed over, so the next call tells just what was drawn since.
  return std::exchange(_state->Changes, {});
}

bool ScreenPicture::ShowsWorld() const { return _state->ShowsWorld; }

std::shared_ptr<Texture> ScreenPicture::Take() {
  // Items are read from finished layouts, so this comes before Update.
  LayoutPass::RunAll();
  const Painter& canvases = Update();
  if (!ShowsWorld()) return canvases.ToTexture();
  Painter both(canvases.Width(), canvases.Height());
  // Where the world shows, the canvases have a clear ground, so the background goes beneath both.
  both.Clear(_state->Background);
  both.Draw(*WorldPicture::Current().Draw(), Rect(0, 0, both.Width(), both.Height()));
  both.Draw(canvases);
  return both.ToTexture();
}

void ScreenPicture::SavePng(const std::string& path) {
  const std::string file = Take()->EncodePng();
  std::ofstream out(path, std::ios::binary);
  // Flushed before the check, so that a failure to write out what is still buffered is noticed
  // too.
  out.write(file.data(), std::ssize(file)).flush();
  if (!out) throw std::runtime_error("Cannot write " + path);
}

std::shared_ptr<Texture> ScreenPicture::Capture(RectTransform* rect, int width, int height) {
  LayoutPass::Run(rect);
  const Vector2 size = rect->Size();
  // Zero or less asks for the rectangle's own size, rounded up.
  if (width <= 0) width = static_cast<int>(std::ceil(size.X));
  if (height <= 0) height = static_cast<int>(std::ceil(size.Y));
  Painter painter(std::max(width, 1), std::max(height, 1));
  // An empty rectangle leaves nothing to draw, and the scale below would divide by zero.
  if (size.X <= 0 || size.Y <= 0) return painter.ToTexture();
  const Rect area = rect->LocalRect();
  const Vector2 scale{width / size.X, height / size.Y};
  // Brings the lower left corner to (0, 0). A rectangle 200 wide with pivot 0.5, captured 400
  // wide, has scale 2 and shift 200, so -100 lands on 0.
  const Affine place{scale.X, 0, 0, scale.Y, -area.X * scale.X, -area.Y * scale.Y};
  for (const CanvasItem& item : CanvasList::DrawnItemsOf(rect, place)) {
    Draw(painter, item, static_cast<float>(height));
  }
  return painter.ToTexture();
}

}  // namespace Zorvan
