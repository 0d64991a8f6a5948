#pragma once

#include <GLES3/gl3.h>

#include <map>
#include <memory>
#include <unordered_map>

#include "engine/graphics/PictureStream.h"
#include "engine/render/frame/Frame.h"
#include "engine/render/gl/GlTarget.h"
#include "engine/render/gl/MeshPiece.h"
#include "engine/render/gl/StillLayer.h"

namespace Zorvan {

// What the GPU holds of meshes, textures and targets. A copy goes some time after its original.
class GlCopies {
 public:
  struct TargetCopy {
    std::unique_ptr<GlTarget> Target;
    std::uint64_t Version = 0;
    StillLayer Still;
    // All that its frames show has been uploaded, for a picture that is drawn later.
    bool IsPrepared = false;
  };

  const MeshPiece& PieceOf(const std::shared_ptr<const Mesh>& mesh, SubMesh range);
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
  // Between pictures.
  void Sweep();
  // Takes over the next pictures of the films that were just seen, while nobody waits for the GPU.
  void StreamAhead();

 private:
  // Addresses are used again, so a copy counts only while its very original lives.
  template <class Original, class Copy>
  class Table {
   public:
    Copy& Of(const std::shared_ptr<Original>& original) {
      auto& [owner, copy] = _copies[original.get()];
      if (owner.expired()) {
        owner = original;
        copy = std::make_unique<Copy>();
      }
      return *copy;
    }
    void Sweep() {
      std::erase_if(_copies, [](const auto& entry) { return entry.second.first.expired(); });
    }

   private:
    std::unordered_map<const void*, std::pair<std::weak_ptr<Original>, std::unique_ptr<Copy>>>
        _copies;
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

    GLuint Name = 0;
    std::uint32_t Version = 0;
    std::weak_ptr<IPictureStream> Stream;
    std::unique_ptr<StreamCopy> Shown, Coming;
  };
  GLuint StreamedOf(TextureCopy& copy, const std::shared_ptr<IPictureStream>& stream);

  struct ScratchTarget {
    std::shared_ptr<GlTarget> Target;
    int IdlePictures = 0;
  };

  Table<const Mesh, std::map<std::uint64_t, MeshPiece>> _meshes;
  Table<Texture, TextureCopy> _textures;
  Table<RenderTexture, TargetCopy> _targets;
  Table<const ShadowCasters, std::unique_ptr<GlTarget>> _shadowMaps;
  std::vector<ScratchTarget> _scratch;
  // Those that were drawn since the last sweep.
  std::vector<TextureCopy*> _streamed;
};

}  // namespace Zorvan
