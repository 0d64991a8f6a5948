#pragma once

namespace Zorvan {

class MainSystem;

// NPCs that answer spoken questions.
void AddTalkFeature(MainSystem& mainSystem);

}  // namespace Zorvan
