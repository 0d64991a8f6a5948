#pragma once

// The order of the app's canvases, the lowest first.
namespace Zorvan::UiLayers {
// The stick and the shared buttons, which every view covers.
inline constexpr int Controls = -10;
inline constexpr int Views = 0;
inline constexpr int AdditiveViews = 10;
inline constexpr int GlobalUi = 20;
inline constexpr int ViewShield = 30;
// Below all dialogs: while a request waits the user may be asked whether to try again.
inline constexpr int Requests = 35;
inline constexpr int Dialogs = 40;
inline constexpr int MessageWindows = 45;
// Scene changes cover all of these.
inline constexpr int SceneFade = 48;
// A scene that is loading may have to ask whether to try again.
inline constexpr int PriorityDialogs = 50;
inline constexpr int TouchEffects = 70;
}  // namespace Zorvan::UiLayers
