/*
 * Keeps what the GPU needs of meshes, textures, render targets and shadow maps, and makes most of
 * it when it is first asked for. Each copy hangs on its original in a table, and Sweep, called
 * between pictures, lets go of those that are no longer needed. Streamed textures have two copies,
 * so that StreamAhead can load the next picture while the present one is shown. Names and
 * references handed out should not be kept beyond a Sweep.
 */
#include "engine/render/gl/GlCopies.h"

#include <algorithm>
#include <bit>

#include "engine/graphics/Texture.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/frame/KeyMaker.h"
#include "engine/render/gl/Programs.h"

namespace Zorvan {

namespace {

constexpr int MostIdlePictures = 8;
// Large textures are atlases, whose tiles would run into each other in smaller levels.
constexpr int AtlasSide = 1024;
constexpr int AtlasLevels = 5;
constexpr std::uint64_t PicturesToForgetLight = 100;

// Whether the light in the middle of an edge differs visibly from the mean of its ends, which is
// what shows there if it is worked out by the vertex.
bool IsTooLongFor(const FrameLight& light, const Vector3& a, const Vector3& b) {
  constexpr float VisibleDifference = 0.03f, ShortestShare = 0.02f;
  const float length = Vector3::Distance(a, b);
  // Place.W is one over the light's range. With a range of 10, edges shorter than 0.2 are left
  // alone however near the light is, which puts an end to the cutting.
  if (length * light.Place.W < ShortestShare) return false;
  // To the nearest point of a triangle with this edge.
  const float distance =
      std::max(Vector3::Distance((a + b) / 2, light.Place.Xyz()) - 0.6f * length, 0.01f);
  const float fade = 1 - distance * light.Place.W;
  if (fade <= 0) return false;
  const float strength = std::max({light.Tint.X, light.Tint.Y, light.Tint.Z});
  // With a range of 10, a strength of 1 and a distance of 3, fade is 0.7. An edge of length 2 then
  // bends by about 0.045 and is too long; one of length 1 bends by 0.011 and is not.
  const float bend =
      fade * length * length / distance * (0.1f * fade / distance + 0.25f * light.Place.W);
  return strength * bend > VisibleDifference;
}

GLuint Upload(const Texture& texture) {
  GLint longest = 0;
  glGetIntegerv(GL_MAX_TEXTURE_SIZE, &longest);
  const int width = texture.Width(), height = texture.Height(), side = std::max(width, height);
  // Each side is limited by itself: where 4096 is the longest, 8192 by 1024 becomes 4096 by 1024.
  // The scaled texture fits, so this calls itself only once.
  if (side > longest)
    return Upload(*texture.Scaled(std::min(width, longest), std::min(height, longest)));

  // With alpha multiplied in, filtering takes no colour from what is transparent.
  std::vector<Color32> pixels(texture.Pixels().begin(), texture.Pixels().end());
  for (Color32& pixel : pixels) {
    if (pixel.A == 255) continue;
    for (std::uint8_t* channel : {&pixel.R, &pixel.G, &pixel.B}) {
      *channel = static_cast<std::uint8_t>((*channel * pixel.A + 127) / 255);
    }
  }
  // A side of 256 gets all 9 levels down to a single pixel. One of 2048 stops after 5, at 128.
  const int levels = side > AtlasSide ? AtlasLevels : std::bit_width(static_cast<unsigned>(side));
  GLuint name = 0;
  glGenTextures(1, &name);
  glActiveTexture(GL_TEXTURE0 + WorkUnit);
  glBindTexture(GL_TEXTURE_2D, name);
  glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, width, height);
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  glGenerateMipmap(GL_TEXTURE_2D);
  return name;
}

}  // namespace

std::size_t GlCopies::MeshCopy::Bytes() const {
  std::size_t bytes = 0;
  for (const auto& [range, piece] : Pieces) bytes += piece.Bytes;
  // A piece that needed no cut is drawn whole and has already been counted above.
  for (const auto& [light, piece] : LitPieces) bytes += piece.Cut ? piece.Cut->Bytes : 0;
  return bytes;
}

std::size_t GlCopies::ShadowMap::Bytes() const {
  return Drawn ? std::size_t{2} * Drawn->Width * Drawn->Height : 0;
}

std::size_t GlCopies::TextureCopy::Bytes() const {
  // The smaller levels add a third.
  return Pixels * sizeof(Color32) * 4 / 3;
}

const MeshPiece& GlCopies::PieceOf(const std::shared_ptr<const Mesh>& mesh, SubMesh range) {
  // The first index fills the upper half and the count the lower, so no two ranges share a key.
  // The piece is built only if the key is new.
  const std::uint64_t key = std::uint64_t{range.FirstIndex} << 32 | range.IndexCount;
  return _meshes.Of(mesh).Pieces.try_emplace(key, *mesh, range).first->second;
}

// Gives the piece with its long edges cut where the lamps would show it, or else the whole one.
// The answer depends on the draw's place and lamps, which the key tells apart by LampKey alone.
const MeshPiece& GlCopies::PieceInLight(const MeshDraw& draw, std::span<const FrameLight> lamps) {
  const MeshPiece& whole = PieceOf(draw.Mesh, draw.Range);
  auto& known = _meshes.Of(draw.Mesh).LitPieces;
  const std::uint64_t key = KeyMaker().Add(draw.Range).Add(draw.LampKey).Key();
  const auto [found, isNew] = known.try_emplace(key);
  LitPiece& lit = found->second;
  // Must come before the erasing below, which could otherwise remove the new entry while `lit`
  // still refers to it.
  lit.LastPicture = _picture;
  if (isNew) {
    const auto isTooLong = [&](const Vector3& a, const Vector3& b) {
      const Vector3 start = draw.Place.MultiplyPoint(a), end = draw.Place.MultiplyPoint(b);
      return std::ranges::any_of(
          lamps, [&](const FrameLight& lamp) { return IsTooLongFor(lamp, start, end); });
    };
    // Without such an edge Cut stays empty, and the entry remembers that, so the edges are not
    // searched again.
    if (whole.HasEdge(isTooLong)) {
      lit.Cut = std::make_unique<MeshPiece>(*draw.Mesh, draw.Range, isTooLong);
    }
    // The light of before.
    std::erase_if(known, [this](const auto& one) {
      return one.second.LastPicture + PicturesToForgetLight < _picture;
    });
  }
  return lit.Cut ? *lit.Cut : whole;
}

GLuint GlCopies::TextureOf(const TextureSource& source) {
  if (const auto target = source.Target.lock()) return CopyOf(target).Target->ColorTexture;
  if (!source.Picture || (!IsAppRunning && source.Picture->IsDestroyed())) return 0;
  TextureCopy& copy = _textures.Of(source.Picture);
  // While the app runs, the texture itself is not read, neither its version nor its pixels. What
  // was copied before is shown, and the name is 0 if there was nothing yet.
  if (IsAppRunning) return copy.Shown ? copy.Shown->Name : copy.Name;
  if (const auto stream = std::dynamic_pointer_cast<IPictureStream>(source.Picture->Source())) {
    if (const GLuint streamed = StreamedOf(copy, stream)) return streamed;
  }
  // The storage of a texture cannot change its size once made, so a new version gets a new name.
  // Deleting the name 0 does nothing.
  if (copy.Name == 0 || copy.Version != source.Picture->Version()) {
    glDeleteTextures(1, &copy.Name);
    copy.Name = Upload(*source.Picture);
    copy.Version = source.Picture->Version();
    copy.Pixels = source.Picture->Pixels().size();
  }
  return copy.Name;
}

GLuint GlCopies::StreamedOf(TextureCopy& copy, const std::shared_ptr<IPictureStream>& stream) {
  const std::shared_ptr<const StreamedPicture> now = stream->Now();
  if (!now) return 0;
  if (!copy.Shown) {
    copy.Shown = std::make_unique<StreamCopy>();
    copy.Coming = std::make_unique<StreamCopy>();
  }
  // If StreamAhead loaded the right picture, a swap is enough: with 7 shown, 8 coming and 8 due,
  // nothing is uploaded. If the stream skipped to 9, that is uploaded here and now.
  if (copy.Coming->Number == now->Number) std::swap(copy.Shown, copy.Coming);
  if (copy.Shown->Number != now->Number) copy.Shown->Fill(*now);
  copy.Stream = stream;
  _streamed.push_back(&copy);
  return copy.Shown->Name;
}

void GlCopies::StreamCopy::Fill(const StreamedPicture& picture) {
  glActiveTexture(GL_TEXTURE0 + WorkUnit);
  // Storage is made anew only for another size; otherwise the pixels are overwritten in place.
  if (Width != picture.Width || Height != picture.Height) {
    glDeleteTextures(1, &Name);
    glGenTextures(1, &Name);
    Width = picture.Width;
    Height = picture.Height;
    glBindTexture(GL_TEXTURE_2D, Name);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, Width, Height);
  }
  glBindTexture(GL_TEXTURE_2D, Name);
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, Width, Height, GL_RGBA, GL_UNSIGNED_BYTE,
                  picture.Pixels.data());
  Number = picture.Number;
}

void GlCopies::StreamAhead() {
  // Takes the list away, so each request is served once. A texture asked for twice stands in it
  // twice, but the second time its number already matches.
  for (TextureCopy* copy : std::exchange(_streamed, {})) {
    const auto stream = copy->Stream.lock();
    const auto next = stream ? stream->Next() : nullptr;
    if (next && copy->Coming->Number != next->Number) copy->Coming->Fill(*next);
  }
}

GlCopies::TargetCopy& GlCopies::CopyOf(const std::shared_ptr<RenderTexture>& target) {
  TargetCopy& copy = _targets.Of(target);
  if (!copy.Target) {
    copy.Target =
        std::make_unique<GlTarget>(target->Width(), target->Height(), GlTarget::Kind::Color);
    // Until something is drawn into it, the target reads as transparent black instead of whatever
    // its memory held.
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
  }
  return copy;
}

// Gives the slot itself, which is empty for new casters, so that the caller can put the map there.
std::unique_ptr<GlTarget>& GlCopies::MapOf(const std::shared_ptr<const ShadowCasters>& casters) {
  return _shadowMaps.Of(casters).Drawn;
}

std::shared_ptr<GlTarget> GlCopies::Scratch(int width, int height, GlTarget::Kind kind) {
  for (ScratchTarget& scratch : _scratch) {
    const GlTarget& target = *scratch.Target;
    // A count above 1 means that somebody still holds the target. Callers give it back by dropping
    // their pointer.
    if (scratch.Target.use_count() > 1 || target.Width != width || target.Height != height ||
        target.What != kind) {
      continue;
    }
    scratch.IdlePictures = 0;
    return scratch.Target;
  }
  return _scratch.emplace_back(std::make_shared<GlTarget>(width, height, kind)).Target;
}

std::size_t GlCopies::Sweep() {
  ++_picture;
  // Before the tables are swept, as the list points at copies that may go.
  _streamed.clear();
  const std::size_t freed =
      _meshes.Sweep() + _textures.Sweep() + _targets.Sweep() + _shadowMaps.Sweep();
  for (ScratchTarget& scratch : _scratch) ++scratch.IdlePictures;
  // Asked for again, a target starts from 0; otherwise the ninth sweep drops it. One that is still
  // held lives on with its holder.
  std::erase_if(_scratch,
                [](const auto& scratch) { return scratch.IdlePictures > MostIdlePictures; });
  return freed;
}

}  // namespace Zorvan
