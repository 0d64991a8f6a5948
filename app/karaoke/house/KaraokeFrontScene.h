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
};

}  // namespace Zorvan
