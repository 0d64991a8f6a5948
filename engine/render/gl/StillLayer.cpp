#include "engine/render/gl/StillLayer.h"

#include <algorithm>
#include <string_view>

#include "engine/graphics/Texture.h"
#include "engine/render/Material.h"
#include "engine/render/gl/Geometry.h"
#include "engine/render/gl/Programs.h"

namespace Zorvan {

namespace {

// What comes to rest joins the others after so many pictures.
constexpr int PicturesToJoin = 12;
// Glow reaches further than what glows, in shares of the shorter side; what lies beyond its reach
// is put right with every so many pictures.
constexpr float ReachOfGlow = 0.045f;
constexpr int PicturesToRenewAll = 12;

class KeyMaker {
 public:
  template <class T>
  KeyMaker& Add(const T& value) {
    return AddBytes(&value, sizeof value);
  }
  KeyMaker& AddBytes(const void* bytes, std::size_t size) {
    const std::string_view text(static_cast<const char*>(bytes), size);
    _key = (_key ^ std::hash<std::string_view>()(text)) * 1099511628211ull;
    return *this;
  }
  // 0 stands for what never rests.
  std::uint64_t Key() const { return _key | 1; }

 private:
  std::uint64_t _key = 1;
};

std::uint64_t SettingOf(const Frame& frame, FrameValues values) {
  values.GroundLight.W = 0;  // the time
  KeyMaker maker;
  maker.Add(values).Add(frame.Background).Add(frame.InkScale).Add(frame.Mood.IsNight);
  maker.Add(frame.Bloom).Add(frame.HasFxaa);
  maker.Add(frame.From.Width).Add(frame.From.Height).Add(frame.Shadows.get());
  return maker.AddBytes(frame.Lights.data(), frame.Lights.size() * sizeof(FrameLight)).Key();
}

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
    if (!source->Target.expired()) return 0;
    if (!source->Picture) continue;
    if (source->Picture->Source()) return 0;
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
  glDisable(GL_SCISSOR_TEST);
  glBlitFramebuffer(0, 0, from.Width, from.Height, 0, 0, from.Width, from.Height,
                    GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT, GL_NEAREST);
  into.Bind();
}

}  // namespace

void StillLayer::Arrange(const FrameValues& values, std::vector<DrawCall>& calls) {
  _isWanted = false;
  const std::uint64_t setting = SettingOf(*_frame, values);
  const bool isSameSetting = std::exchange(_setting, setting) == setting;
  if (!isSameSetting) _held.clear();
  Keys keys;
  keys.reserve(calls.size());
  for (const DrawCall& call : calls) keys.push_back(KeyOf(call));
  Keys sorted = keys;
  std::ranges::sort(sorted);
  const Keys former = std::exchange(_former, sorted);
  _hasLost = !std::ranges::includes(sorted, std::exchange(_same, {}));
  if (!isSameSetting) return;

  // The parts of a sky lie over one another, so that they rest together or not at all.
  bool rests = true;
  for (std::size_t i = 0; i < calls.size(); ++i) {
    calls[i].IsSame = keys[i] != 0 && std::ranges::binary_search(former, keys[i]);
    if (calls[i].IsSame) _same.push_back(keys[i]);
    rests &= calls[i].IsSame || !calls[i].Draw->Look->IsBackdrop;
  }
  std::ranges::sort(_same);
  for (std::size_t i = 0; i < calls.size(); ++i) {
    const bool isSky = calls[i].Draw->Look->IsBackdrop;
    if (!calls[i].IsSame || !(isSky ? rests : IsSolid(*calls[i].Draw->Look))) keys[i] = 0;
  }
  const std::size_t resting = keys.size() - std::ranges::count(keys, 0u);
  _picturesWithMore = resting > _held.size() ? _picturesWithMore + 1 : 0;
  const bool isWhole = !_held.empty() && std::ranges::includes(sorted, _held);
  const bool isKept = isWhole && _picturesWithMore < PicturesToJoin;
  const auto isHeld = [&](std::uint64_t key) { return std::ranges::binary_search(_held, key); };

  for (std::size_t i = 0; i < calls.size(); ++i) {
    calls[i].IsStill = isKept ? isHeld(keys[i]) : keys[i] != 0;
  }
  if (isKept) {
    std::erase_if(calls, &DrawCall::IsStill);
    return;
  }
  _isWanted = resting > 0;
  _picturesWithMore = 0;
  std::erase(keys, 0u);
  std::ranges::sort(keys);
  _held = std::move(keys);
  _heldFrame = _frame;
  std::ranges::stable_partition(calls, &DrawCall::IsStill);
}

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
  bool isKnown = _frame->Outlines.empty() && _frame->Effects.empty();
  for (const DrawCall& call : calls) {
    if (call.IsSame) continue;
    isKnown &= call.IsSifted;
    mark(call.Area);
  }
  if (!isKnown) moving.set();
  const bool isAll = _held.empty() || _isWanted || _hasLost || --_picturesToRenewal <= 0;
  if (isAll) _picturesToRenewal = PicturesToRenewAll;
  _changed = isAll ? Tiles().set() : moving | _moving;
  _moving = moving;
}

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

bool StillLayer::CopyInto(const GlTarget& picture) const {
  if (_held.empty() || _isWanted) return false;
  Copy(*_layer, picture);
  return true;
}

void StillLayer::TakeFrom(const GlTarget& picture) {
  if (!_layer || _layer->Width != picture.Width || _layer->Height != picture.Height) {
    _layer =
        std::make_unique<GlTarget>(picture.Width, picture.Height, GlTarget::Kind::ColorAndDepth);
  }
  Copy(picture, *_layer);
  picture.Bind();
}

}  // namespace Zorvan
