#pragma once

#include "app/events/aquarium/FishBase.h"
#include "app/events/aquarium/FishCaptionPresenter.h"
#include "app/events/aquarium/FishNamePresenter.h"
#include "engine/assets/AssetLoader.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

// Fills an aquarium when its scene begins, one fish after another, and shows their names as the
// user's choice of nameplates says.
class AquariumManager : public Component {
 public:
  Task<> SpawnFishes();
  void SetActiveFishName(bool isShown);
  FishNamePresenter* CreateNameLabel();
  FishCaptionPresenter* CreateCaption();

  const std::vector<Ref<FishBase>>& CurrentFishes() const { return _currentFishes; }

 protected:
  void OnFirstFrame() override;

 private:
  template <class T>
  T* CreateLabel(const std::shared_ptr<Thing>& thing);
  template <class T>
  Task<> ExecuteAll(Ref<SceneObject> root);

  // Under these are the constructors, in the order in which they are carried out.
  ELEMENT_LIST(SceneObject, _fishConstructorRootList, 1);
  TUNED(std::shared_ptr<Thing>, _namePrefs, nullptr);
  TUNED(std::shared_ptr<Thing>, _captionPrefs, nullptr);

  std::vector<Ref<FishBase>> _currentFishes;
  std::vector<Ref<FishNamePresenter>> _nameLabelList;
  std::vector<Ref<FishCaptionPresenter>> _captionList;
  bool _showsNames = true;
};

}  // namespace Zorvan
