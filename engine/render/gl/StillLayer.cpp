/*
 * Keeps a picture, with its depth, of what has stopped changing, and works out which parts of a
 * frame must be drawn anew. Arrange comes first: it compares each call's key with those of the
 * frame before and either drops the calls that the layer already holds or moves them to the front,
 * to be drawn and taken into the layer. FindChanges relies on the marks and flags that Arrange
 * leaves, and Changes turns its tiles into rectangles. A change of camera, light or size makes all
 * of this start over.
 */
#include "engine/render/gl/StillLayer.h"

#include <algorithm>

#include "engine/graphics/Texture.h"
#include "engine/render/Material.h"
#include "engine/render/frame/KeyMaker.h"
#include "engine/render/gl/Geometry.h"
#include "engine/render/gl/Programs.h"

namespace Zorvan {

namespace {

// What comes to rest later joins the others after so many pictures.
constexpr int PicturesToJoin = 30;
// Glow reaches further than what glows, in shares of the shorter side; what lies beyond its reach
// is put right with every so many pictures.
constexpr float ReachOfGlow = 0.045f;
constexpr int PicturesToRenewAll = 12;

// Sums up what all calls have in common. The time is set to 0 in a copy of the values, or no two
// frames would ever have the same key.
std::uint64_t SettingOf(const Frame& frame, FrameValues values) {
  values.GroundLight.W = 0;  // the time
  KeyMaker maker;
  maker.Add(values).Add(frame.Background).Add(frame.InkScale).Add(frame.Mood.IsNight);
  maker.Add(frame.Bloom).Add(frame.HasFxaa);
  maker.Add(frame.From.Width).Add(frame.From.Height).Add(frame.Shadows.get());
  return maker.AddBytes(frame.Lights.data(), frame.Lights.size() * sizeof(FrameLight)).Key();
}

// Motion.X and Motion.Y scroll the texture. Motion.Z is the strength of the sway and counts only
// for a piece that sways.
bool ChangesWithTime(const DrawCall& call) {
  const Look& look = *call.Draw->Look;
  const Vector4& motion = look.Values.Motion;
  return look.Kind == ShaderKind::Water || look.Kind == ShaderKind::Portal || look.HasEffects ||
         look.MovesVertices() || motion.X != 0 || motion.Y != 0 ||
         (motion.Z != 0 && call.Piece->Sways);
}

// So that it may be drawn before all the rest.
bool IsSolid(const Look& look) {
  return look.Blending == Blending::Opaque && look.WritesDepth &&
         look.Queue <= Material::LastOpaqueQueue;
}

// Calls with equal keys look the same; 0 means that a call can never be held. Two equal calls
// within a frame share a key, and so are held or drawn together.
std::uint64_t KeyOf(const DrawCall& call) {
  const MeshDraw& draw = *call.Draw;
  const Look& look = *draw.Look;
  if (draw.Pose.BoneCount > 0 || draw.Pose.WeightCount > 0 || draw.Instances || draw.Outline >= 0 ||
      ChangesWithTime(call)) {
    return 0;
  }
  KeyMaker maker;
  for (const TextureSource* source :
       {&look.Main, &look.Night, &look.Shade, &look.Rim, &look.Emission}) {
    // What is drawn into a target can change while the look stays the same, so no key could tell.
    if (!source->Target.expired()) return 0;
    if (!source->Picture) continue;
    if (source->Picture->Source()) return 0;
    // A texture filled anew keeps its look but gets another version, and with it another key.
    maker.Add(source->Picture->Version());
  }
  maker.Add(draw.Mesh.get()).Add(draw.Look.get()).Add(draw.Range).Add(draw.Place).Add(draw.Probe);
  maker.Add(call.IsInk)
      .Add(draw.SortingOrder)
      .Add(call.Textures)
      .AddBytes(draw.Lights.data(), draw.LightCount * 2);
  return maker.Key();
}

void Copy(const GlTarget& from, const GlTarget& into) {
  into.Bind();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from.Buffer);
  // The scissor would cut a blit as it does a draw. Depth can be copied with GL_NEAREST only.
  glDisable(GL_SCISSOR_TEST);
  glBlitFramebuffer(0, 0, from.Width, from.Height, 0, 0, from.Width, from.Height,
                    GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT, GL_NEAREST);
  into.Bind();
}

}  // namespace

// After a new setting, the first frame finds every call new. In the second their age is 1 and, as
// nothing is held, all that may be held is wanted at once. In the third the set is the same, so
// those calls leave the list and the layer stands in for them.
void StillLayer::Arrange(const FrameValues& values, std::vector<DrawCall>& calls) {
  const std::uint64_t setting = SettingOf(*_frame, values);
  if (std::exchange(_setting, setting) != setting) {
    _ages.clear();
    _held.clear();
    _heldFrame = nullptr;
  }
  // The parts of a sky lie over one another, so that they join the layer together or not at all.
  Ages ages;
  std::vector<std::uint64_t> keys(calls.size());
  bool isSkyOld = true;
  for (std::size_t i = 0; i < calls.size(); ++i) {
    const std::uint64_t key = KeyOf(calls[i]);
    const auto known = _ages.find(key);
    const int age = key == 0 || known == _ages.end() ? 0 : known->second + 1;
    if (key != 0) ages[key] = age;
    calls[i].IsSame = age > 0;
    // With a layer in place, a newcomer waits until its age is 30, since each change of the set
    // means drawing the layer's calls again.
    const bool mayHold = _held.empty() || _held.contains(key) || age >= PicturesToJoin;
    if (age > 0 && mayHold) keys[i] = key;
    if (calls[i].Draw->Look->IsBackdrop) isSkyOld &= keys[i] != 0;
  }
  for (std::size_t i = 0; i < calls.size(); ++i) {
    const Look& look = *calls[i].Draw->Look;
    if (look.IsBackdrop ? !isSkyOld : !IsSolid(look)) keys[i] = 0;
  }
  // A call that is gone no longer has an area to mark. One that was new in the last frame is
  // covered by the tiles kept in _moving; for an older one, everything must be drawn.
  _hasLost = std::ranges::any_of(
      _ages, [&](const auto& former) { return former.second > 0 && !ages.contains(former.first); });
  _ages = std::move(ages);

  std::unordered_set<std::uint64_t> old(keys.begin(), keys.end());
  // 0 marks the calls that are not held and is no key.
  old.erase(0);
  _isWanted = old != _held;
  for (std::size_t i = 0; i < calls.size(); ++i) calls[i].IsStill = keys[i] != 0;
  if (_isWanted) {
    _held = std::move(old);
    _heldFrame = _frame;
    // What is held goes first, in its old order, so that the layer can be taken before anything
    // else is drawn over it.
    std::ranges::stable_partition(calls, &DrawCall::IsStill);
  } else {
    std::erase_if(calls, &DrawCall::IsStill);
  }
}

// Marks the tiles touched by calls that are not the same as before, widened by the reach of glow:
// at 1920 by 1080, that is 48.6 pixels on each side. Areas beyond the picture are clamped to its
// outermost tiles.
void StillLayer::FindChanges(std::span<const DrawCall> calls) {
  Tiles moving;
  const float width = _frame->From.Width, height = _frame->From.Height;
  const float reach = std::min(width, height) * ReachOfGlow;
  const auto mark = [&](const Rect& area) {
    const auto place = [](float share, int count) {
      return std::clamp(static_cast<int>(share * static_cast<float>(count)), 0, count - 1);
    };
    const int left = place((area.X - reach) / width, Columns);
    const int right = place((area.MaxX() + reach) / width, Columns);
    for (int row = place((area.Y - reach) / height, Rows);
         row <= place((area.MaxY() + reach) / height, Rows); ++row) {
      for (int column = left; column <= right; ++column) moving.set(row * Columns + column);
    }
  };
  // Outlines and effects have no area here, nor can that of a call that is not sifted be relied
  // on, so either marks every tile.
  bool isKnown = _frame->Outlines.empty() && _frame->Effects.empty(), isSkySame = true;
  for (const DrawCall& call : calls) {
    if (call.IsSame) continue;
    if (call.Draw->Look->IsBackdrop) {
      isSkySame = false;
      continue;
    }
    isKnown &= call.IsSifted;
    mark(call.Area);
  }
  if (!isKnown) moving.set();
  // The count goes down only if no other reason applies, and each full picture sets it back to 12.
  // At most eleven partial pictures thus follow one another.
  const bool isAll =
      _held.empty() || _isWanted || _hasLost || !isSkySame || --_picturesToRenewal <= 0;
  if (isAll) _picturesToRenewal = PicturesToRenewAll;
  // The tiles of the last frame are added to clear the places that something has just left. Only
  // the new marks are kept for the next frame, or tiles would never come to rest.
  _changed = isAll ? Tiles().set() : moving | _moving;
  _moving = moving;
}

// Joins changed tiles into runs along a row, and a run with one of equal width right below it.
// Edges are whole pixels shared by neighbours, so there are no gaps or overlaps: three tiles over
// 100 pixels would have edges at 0, 33, 66 and 100.
std::vector<Rect> StillLayer::Changes(const GlTarget& picture) const {
  std::vector<Rect> areas;
  const auto edge = [](int tile, int count, int pixels) { return tile * pixels / count; };
  for (int row = 0; row < Rows; ++row) {
    const int bottom = edge(row, Rows, picture.Height), top = edge(row + 1, Rows, picture.Height);
    for (int column = 0; column < Columns; ++column) {
      if (!_changed[row * Columns + column]) continue;
      const int first = column;
      while (column < Columns && _changed[row * Columns + column]) ++column;
      const int left = edge(first, Columns, picture.Width);
      const int right = edge(column, Columns, picture.Width);
      const Rect area(left, bottom, right - left, top - bottom);
      const auto below = std::ranges::find_if(areas, [&](const Rect& other) {
        return other.X == area.X && other.Width == area.Width && other.MaxY() == area.Y;
      });
      below == areas.end() ? areas.push_back(area) : void(below->Height += area.Height);
    }
  }
  return areas;
}

// False means that the layer is empty or out of date and that the still calls are in the list to
// be drawn. True relies on TakeFrom having been called when the present set was wanted.
bool StillLayer::CopyInto(const GlTarget& picture) const {
  if (_held.empty() || _isWanted) return false;
  Copy(*_layer, picture);
  return true;
}

// To be called when the still calls are drawn and before the others, as whatever is in the picture
// becomes part of the layer.
void StillLayer::TakeFrom(const GlTarget& picture) {
  if (!_layer || _layer->Width != picture.Width || _layer->Height != picture.Height) {
    _layer =
        std::make_unique<GlTarget>(picture.Width, picture.Height, GlTarget::Kind::ColorAndDepth);
  }
  Copy(picture, *_layer);
  // Copy leaves the layer bound, and the rest of the frame belongs in the picture.
  picture.Bind();
}

}  // namespace Zorvan
