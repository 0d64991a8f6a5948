#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace Zorvan {

class NavigationTarget;
struct MapSettings;
struct MasterMiniMapObject;

// A place of interest on a map.
class MiniMapSpotIcon : public Component {
 public:
  using Guide = std::function<void(std::shared_ptr<NavigationTarget> spot)>;

  // One for each spot of a world, at its place on a picture of this size around the parent's
  // middle. It shows while the spot is open.
  static std::vector<Ref<MiniMapSpotIcon>> PlaceAll(std::int32_t worldId, SceneObject* parent,
                                                    const MapSettings& settings, Vector2 imageSize,
                                                    bool isNavigation,
                                                    const Guide& onGuide = nullptr);

  // During a navigation taps go through it.
  void SetData(const MasterMiniMapObject* data, bool isNavigation);

  // The user wants to be shown the way; a map that can't do that leaves it empty.
  Guide OnGuide;

 protected:
  void OnCreate() override;

 private:
  void OpenDialog() const;
  Task<> FollowTermAsync();

  ELEMENT(Button, _iconButton);
  ELEMENT(Image, _iconImage);
  const MasterMiniMapObject* _data = nullptr;
};

}  // namespace Zorvan
