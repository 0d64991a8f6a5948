#pragma once

#include "app/ui/global/RoundControl.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// Lets the user choose whose names show. The nameplates follow its mode by themselves, also those
// of people who come later.
class PlayerNameSwitcher : public RoundControl {
 public:
  enum class ShowMode : std::int32_t { ON, OFFICIAL_ME, ONLY_ME, OFF };

  ObservableValue<ShowMode> Mode{ShowMode::ON};

  bool ShowsNameOf(bool isRemote, bool isOfficial) const;

  void Activate(SceneMainBase* sceneBase) override;
  Task<> OnClickInternal() override;

 protected:
  void OnCreate() override;

 private:
  Ref<SceneMainBase> _scene;
  // The choice lasts from street to street, until the player goes anywhere else.
  ShowMode _cityMode = ShowMode::ON;
};

}  // namespace Zorvan
