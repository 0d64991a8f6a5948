#pragma once

namespace Zorvan {

// What reaches the guests of a karaoke room over the moderators' channel.
void AddKaraokeCommands();

}  // namespace Zorvan
