#pragma once

#include <memory>
#include <vector>

#include "app/api/facade/LiverListPaging.h"
#include "app/live/signs/SignagePage.h"
#include "engine/core/Component.h"
#include "engine/core/Holds.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Camera;
class MainSystem;
class RenderTexture;

// Draws the one picture that all signs show: the streaming performers, six at a time. Its camera is
// on only while the picture changes.
class SignageRenderer : public Component {
 public:
  static constexpr int MaxIconCountPerPage = 6;

  static SignageRenderer* AddTo(MainSystem& mainSystem);

  void StartRender();
  // Where the player is in no street. The way through the list goes on later.
  void StopRender();
  std::shared_ptr<RenderTexture> signageDisplayTexture() const;

 protected:
  void OnEachFrame() override;

 private:
  void Initialize(MainSystem& mainSystem);
  const List<LiverListRow>& livers() const { return _resultCache.Response.Livers; }
  int totalPages() const;
  Task<> LoadAsync();
  Task<> ChangePageAsync();
  void UpdateDisplay();
  // The camera runs for as long as a picture change holds one of these.
  std::shared_ptr<void> KeepCameraOn();
  // Until all faces have come.
  Task<> KeepCameraOnAsync();

  Ref<Camera> _renderCamera;
  Ref<SceneObject> _content;
  Ref<SignagePage> _page;
  RequestLiverListForSignageResult _resultCache;
  int currentPageIndex = 0;
  double _nextPageChangeAt = 0;
  double _nextDataLoadAt = 0;
  bool _isActive = false;
  Holds _cameraUpdating;
};

}  // namespace Zorvan
