/*
 * Declares the one call that sets up sessions, chat and voice.
 */
#pragma once

namespace Zorvan {

class MainSystem;

void AddRealtimeFeature(MainSystem& mainSystem);

}  // namespace Zorvan
