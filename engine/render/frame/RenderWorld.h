#pragma once

#include <memory>
#include <vector>

#include "engine/core/Object.h"
#include "engine/render/LightProbes.h"
#include "engine/render/frame/Frame.h"
#include "engine/render/frame/SkyDome.h"

namespace Zorvan {

class Camera;
class Environment;
class Light;
class LODGroup;
class PostVolume;
class Renderer;

// All that is enabled in one app and has a part in its pictures, in flat lists. At the end of each
// frame it tells the renderers whether they are seen and lets cameras fill their targets.
class RenderWorld {
 public:
  struct Seen {
    Zorvan::Renderer* Renderer;
    Bounds Around;
    // To the nearest point of the bounds.
    float Distance;
    // The character that it is a part of; for recorders, who work it out once.
    const SceneObject* Figure = nullptr;
  };
  struct Batch {
    MeshDraw Draw;
    Bounds Around;
    int Layer;
  };

  RenderWorld();
  static RenderWorld& Current();

  void Add(Renderer& renderer);
  void Remove(Renderer& renderer);

  // The cameras that are not destroyed, the lowest depth first.
  std::vector<Camera*> CamerasInOrder() const;
  // In the order in which they were enabled.
  std::vector<Seen> Cull(const Viewpoint& from);
  // None when nothing casts one.
  std::shared_ptr<const ShadowCasters> Shadows(const Mood& mood, int cullingMask);
  const LightProbes& Probes();
  // Whether it has been as it is for some frames. What neither casts shadows nor has baked light is
  // not followed.
  bool IsStanding(const Renderer& renderer) const;
  bool IsStanding(const Light& light) const;

  // In the order in which they were enabled. One that is destroyed stays to the end of the frame.
  std::vector<Camera*> Cameras;
  std::vector<Light*> Lights;
  std::vector<LODGroup*> Groups;
  std::vector<Outline*> Outlines;
  std::vector<Environment*> Environments;
  std::vector<PostVolume*> Volumes;
  // The instanced draws of this frame.
  std::vector<Batch> Batches;
  Mood OwnMood;
  SkyDome Sky;

 private:
  struct Entry {
    Zorvan::Renderer* Renderer = nullptr;  // none once it has left
    bool IsRigid = false;                  // may cast shadows or have baked light
    bool IsLeftOut = false;                // by its level of detail
    // For casters and baked meshes: where it stood, how often it has jumped lately, and the frames in
    // which it last moved once and moved on.
    Matrix4 Place;
    int Jumps = 0;
    std::int64_t MovedAt = -1000;
    std::int64_t MovingAt = -1000;
  };
  struct KnownLight {
    const Zorvan::Light* Light = nullptr;
    std::uint64_t Signature = 0;
    std::int64_t ChangedAt = 0;
  };
  struct KeptShadows {
    int CullingMask = 0;
    std::uint64_t Signature = 0;
    std::shared_ptr<const ShadowCasters> Casters;
  };

  static const Mesh* CastingMeshOf(const Renderer& renderer);
  static const Mesh* BakedMeshOf(const Renderer& renderer);
  void EndFrame();
  void CloseGaps();
  void ChooseLevels(const Viewpoint& from);
  void FetchAhead(std::size_t place) const;
  void FollowMoves();
  void FollowLights();
  static bool IsOver(std::int64_t change);
  void TellVisibility();
  std::vector<Renderer*> RestingCasters(int cullingMask) const;

  std::vector<Entry> _entries;
  bool _hasGaps = false;
  std::vector<KnownLight> _knownLights;
  std::vector<KeptShadows> _shadows;
  LightProbes _probes;
  std::uint64_t _probeSignature = 0;
};

}  // namespace Zorvan
