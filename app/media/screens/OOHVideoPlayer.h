#pragma once

#include <memory>

#include "app/masterdata/tables/PromotionTables.h"
#include "app/media/screens/OOHPromotion.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioEmitter;
class Renderer;
class VideoPlayer;
struct ScreenMaterial;

// Plays a film on the screen of its OOHPlayer while somebody looks at the front of it; until then a
// poster hangs there. Its sound fades with the view, and the film goes on where it was left.
class OOHVideoPlayer : public OOHPromotion {
 public:
  // The normals tell where the front is if it isn't where the screen itself faces.
  void InitData(const MasterAreaPromoVideo& data, std::shared_ptr<ScreenMaterial> screenMaterial,
                SceneObject* customNormals);

 protected:
  void OnEachFrame() override;
  void OnDestroyed() override;

 private:
  Task<> InitMeshRenderAsync();
  void SubscribeChanges();
  bool IsFrontInCameraView() const;

  Task<> BecameVisibleAsync(CancelToken token);
  Task<> LoadAndPrepareVideoAsync(CancelToken token);
  Task<> InitVideoPlayerAsync(CancelToken token);
  void TurnOnVideoPlayer();
  Task<> PlayBackgroundAsync(CancelToken token);
  void PlayVideoPlayer();
  Task<> FadeInAsync(float duration, CancelToken token);

  Task<> BecameInVisibleAsync(CancelToken token);
  void StopVideoPlayer();

  // Ends what the last change of the view has begun.
  CancelToken NewTurn();

  MasterAreaPromoVideo _data;
  std::shared_ptr<ScreenMaterial> _screenMaterial;
  Ref<SceneObject> _customNormals;
  Ref<Renderer> _meshRenderer;
  Ref<VideoPlayer> _videoPlayer;
  Ref<AudioEmitter> _audioSource;
  CancelSource fadeCancellationTokenSource;
  double _lastVideoTime = 0;
  bool _isInitVideoPlayer = false;
  bool _startCheckVisible = false;
};

}  // namespace Zorvan
