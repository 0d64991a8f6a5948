#pragma once

#include <memory>

#include "app/ui/views/SceneViewBase.h"
#include "app/world/areas/scenes/CityScene.h"
#include "engine/ui/Image.h"

namespace Zorvan {

class CanvasGroup;
class CityChatPanel;
class MiniMapPanel;
class NavigationTarget;

// What lies over the streets: the minimap and the chat, each behind a button at the left. It stays
// when the screen turns: somebody may be typing.
class CityMainView : public SceneViewBase {
 public:
  using Params = std::shared_ptr<const CityScene::SceneParams>;

  void StartNavigation(std::shared_ptr<NavigationTarget> navigationTarget,
                       bool openMiniMapImmediately);

  void BeginView() override;
  Task<> OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) override;

 protected:
  void OnCreate() override;
  void OnEachFrame() override;
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  void ConnectPanels();
  void PlaceTitle();
  void HideLeftButtons();
  void BringBackLeftButtons();
  Task<> UpdateLocalizedAsync();
  Task<> OpenMiniMapForNewNavigationAsync();

  OPTIONAL_ELEMENT(Image, _titleImage);
  Ref<MiniMapPanel> _miniMapPanel;
  Ref<CanvasGroup> _miniMapSight;
  Ref<CityChatPanel> _cityChatPanel;
  Params _param;
  bool _hasMap = false;
};

}  // namespace Zorvan
