#pragma once

#include <string>

#include "engine/ui/ControlSound.h"

namespace Zorvan {

// The sounds of the controls, by their keys in the master data. Any other key will do as well.
namespace Se {
inline constexpr const char* Ok = "se/0002_UI_OK.wav";
inline constexpr const char* Back = "se/0003_UI_Back.wav";
inline constexpr const char* Cancel = "se/0004_UI_Cancel.wav";
inline constexpr const char* Close = "se/0005_UI_Close.wav";
inline constexpr const char* Popup = "se/0006_UI_Popup.wav";
inline constexpr const char* MenuOpen = "se/0007_UI_Menu_Open.wav";
inline constexpr const char* MenuClose = "se/0008_UI_Menu_Close.wav";
inline constexpr const char* Checkbox = "se/0013_UI_Checkbox_Select.wav";
inline constexpr const char* Select = "se/0014_UI_Select.wav";
inline constexpr const char* LiveStart = "se/0019_UI_Live_Start.wav";
inline constexpr const char* Delete = "se/0023_UI_Delete.wav";
}  // namespace Se

// Plays a sound effect once, at the user's volume or at a given one. Returns at once.
inline void PlaySe(const std::string& key, float volume = ControlSound::UserVolume) {
  ControlSound::Play(key, volume);
}

}  // namespace Zorvan
