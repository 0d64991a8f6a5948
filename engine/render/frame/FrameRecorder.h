#pragma once

#include <limits>
#include <memory>
#include <unordered_map>

#include "engine/render/frame/Frame.h"
#include "engine/render/frame/RenderWorld.h"

namespace Zorvan {

class MaterialProperties;
struct Plane;

struct RecordOptions {
  // The share of the camera's pixels that is drawn.
  float Scale = 1;
  // That of the Viewpoint.
  float Detail = 1;
  // So many pixels of canvases that nobody has seen yet are painted; the others wait for a later
  // frame.
  float PixelsToUnveil = std::numeric_limits<float>::infinity();
};

// Writes down what one camera sees. Each renderer in view adds its own draws.
class FrameRecorder {
 public:
  static std::shared_ptr<Frame> Record(const Camera& camera, const RecordOptions& options = {});

  const Viewpoint& From() const { return _frame->From; }
  bool IsReflection() const { return _isReflection; }
  // Asked before a canvas is painted for the first time.
  bool MayUnveil(Vector2 pixels);

  // A draw for each of the renderer's materials. The distance that chooses the level is taken to
  // its figure, if it has one, else to the bounds.
  void AddMesh(const std::shared_ptr<const Mesh>& mesh, const Matrix4& place, PoseRange pose = {});
  void AddDraw(std::shared_ptr<const Mesh> mesh, const Matrix4& place,
               std::shared_ptr<const Look> look,
               std::shared_ptr<const std::vector<MeshInstance>> instances = nullptr);
  // Cast from above onto the ground.
  void AddBlobShadow(Vector3 center, float radius, const Plane& ground, float opacity);
  // The world as it shows in the renderer, which lies in the plane; none when nothing of it shows.
  std::shared_ptr<const Look> Reflect(const Plane& plane, const Color& tint);

  std::vector<Matrix4>& Bones() { return _frame->Bones; }
  std::vector<float>& BlendWeights() { return _frame->BlendWeights; }
  const MaterialProperties& Globals() const { return _globals; }

 private:
  FrameRecorder(const Viewpoint& from, const Color& background, bool showsSky);

  void RecordWorld();
  void FindLights();
  void FindThrong(std::vector<RenderWorld::Seen>& inView);
  void FindOutlines();
  void AddBatches();
  void AddBlobShadows();
  void SetPostProcessing(const Camera& camera);
  void LeaveOutFarthest();
  void Sort();
  MeshDraw DrawOfRenderer(const SceneObject* figure);
  BakedLight ProbeAt(Vector3 place);
  void Illuminate(MeshDraw& draw, const Bounds& bounds, int layer) const;
  void FindLamps(MeshDraw& draw) const;

  RenderWorld& _world = RenderWorld::Current();
  const MaterialProperties& _globals;
  std::shared_ptr<Frame> _frame = std::make_shared<Frame>();
  std::shared_ptr<Material> _sky;
  const LightProbes* _probes = nullptr;
  const RenderWorld::Seen* _seen = nullptr;
  std::vector<int> _lightMasks;
  // Whether each of the frame's lights is a lamp.
  std::vector<bool> _areLamps;
  std::unordered_map<const Renderer*, int> _outlined;
  MeshData _blobs;
  // The parts of an avatar ask for the same place, one after the other.
  std::optional<std::pair<Vector3, BakedLight>> _lastProbe;
  // Characters from here on are far, whatever their renderers say.
  float _throngDistance = std::numeric_limits<float>::infinity();
  float _pixelsToUnveil = std::numeric_limits<float>::infinity();
  bool _isReflection = false;
};

}  // namespace Zorvan
