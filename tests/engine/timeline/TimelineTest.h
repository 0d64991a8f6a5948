#pragma once

#include "engine/assets/AssetLoader.h"
#include "engine/scene/Thing.h"
#include "engine/timeline/TimelineKinds.h"
#include "engine/timeline/TimelinePlayer.h"
#include "tests/support/AppTest.h"

namespace Zorvan {

class TimelineTest : public AppTest {
 protected:
  // An object with a player for these lines, which stands still.
  TimelinePlayer* Player(const std::string& lines, SceneObject* object = nullptr) {
    auto* player = (object ? object : SceneObject::Create("stage"))->Add<TimelinePlayer>();
    player->PlaysOnStart = false;
    player->SetTimeline(TimelineAsset::FromFile(lines, "show"));
    return player;
  }
};

}  // namespace Zorvan
