#pragma once

#include "app/karaoke/KaraokeSceneParams.h"
#include "app/world/areas/PublicAreaSceneBase.h"

namespace Zorvan {

// The lobby of the Song House, where people meet before they sing.
class KaraokeFrontScene : public PublicAreaSceneBase {
 public:
  using SceneParams = KaraokeFrontSceneParams;

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  void OnFormatted() override;
  // Karaoke is sung in landscape: nothing turns the screen.
  std::optional<GlobalUISetting> GetGlobalUISetting() override;
};

}  // namespace Zorvan
