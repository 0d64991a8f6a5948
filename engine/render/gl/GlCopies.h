#pragma once

#include <GLES3/gl3.h>

#include <map>
#include <memory>
#include <span>
#include <unordered_map>

#include "engine/graphics/PictureStream.h"
#include "engine/render/frame/Frame.h"
#include "engine/render/gl/CopyTable.h"
#include "engine/render/gl/GlTarget.h"
#include "engine/render/gl/MeshPiece.h"
#include "engine/render/gl/StillLayer.h"

namespace Zorvan {

// What the GPU holds of meshes, textures and targets.
class GlCopies {
 public:
  struct TargetCopy {
    std::unique_ptr<GlTarget> Target;
    std::uint64_t Version = 0;
    StillLayer Still;
    // All that its frames show has been uploaded, for a picture that is drawn later.
    bool IsPrepared = false;

    // Whoever has a target may want its picture at any time.
    std::size_t Bytes() const { return 0; }
  };

  const MeshPiece& PieceOf(const std::shared_ptr<const Mesh>& mesh, SubMesh range);
  // The piece that a draw shows, cut so finely that its frame's lamps can be worked out by the
  // vertex.
  const MeshPiece& PieceInLight(const MeshDraw& draw, std::span<const FrameLight> lamps);
  // 0 for none, and for a texture that is destroyed.
  GLuint TextureOf(const TextureSource& source);
  // While this is on, textures are what was uploaded last and are not looked at: the app goes on and
  // may be changing them.
  bool IsAppRunning = false;
  TargetCopy& CopyOf(const std::shared_ptr<RenderTexture>& target);
  // Empty until it has been drawn.
  std::unique_ptr<GlTarget>& MapOf(const std::shared_ptr<const ShadowCasters>& casters);

  // A target to work in; it is free for the next one to ask once it is let go of.
  std::shared_ptr<GlTarget> Scratch(int width, int height, GlTarget::Kind kind);
  // Between pictures. Gives the bytes of what has gone.
  std::size_t Sweep();
  // Takes over the next pictures of the films that were just seen, while nobody waits for the GPU.
  void StreamAhead();

 private:
  struct LitPiece {
    // None where the usual one is fine enough.
    std::unique_ptr<MeshPiece> Cut;
    std::uint64_t LastPicture = 0;
  };
  struct MeshCopy {
    std::size_t Bytes() const;

    std::map<std::uint64_t, MeshPiece> Pieces;
    // By their range and the key of the lamps.
    std::unordered_map<std::uint64_t, LitPiece> LitPieces;
  };
  struct ShadowMap {
    std::size_t Bytes() const;

    std::unique_ptr<GlTarget> Drawn;
  };
  // One picture of a film, in a texture that is filled again and again and has no smaller levels.
  struct StreamCopy {
    ~StreamCopy() { glDeleteTextures(1, &Name); }
    void Fill(const StreamedPicture& picture);

    GLuint Name = 0;
    std::int64_t Number = -1;
    int Width = 0, Height = 0;
  };
  struct TextureCopy {
    ~TextureCopy() { glDeleteTextures(1, &Name); }
    std::size_t Bytes() const;

    GLuint Name = 0;
    std::uint32_t Version = 0;
    std::size_t Pixels = 0;
    std::weak_ptr<IPictureStream> Stream;
    std::unique_ptr<StreamCopy> Shown, Coming;
  };
  GLuint StreamedOf(TextureCopy& copy, const std::shared_ptr<IPictureStream>& stream);

  struct ScratchTarget {
    std::shared_ptr<GlTarget> Target;
    int IdlePictures = 0;
  };

  // More than the largest district needs, so that nothing comes and goes in one place.
  CopyTable<const Mesh, MeshCopy> _meshes{64 << 20};
  CopyTable<Texture, TextureCopy> _textures{96 << 20};
  CopyTable<RenderTexture, TargetCopy> _targets{0};
  CopyTable<const ShadowCasters, ShadowMap> _shadowMaps{0};
  std::vector<ScratchTarget> _scratch;
  std::uint64_t _picture = 0;
  // Those that were drawn since the last sweep.
  std::vector<TextureCopy*> _streamed;
};

}  // namespace Zorvan
