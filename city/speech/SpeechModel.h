#pragma once

// Where Debian keeps what the recogniser knows of English.
namespace Zorvan::SpeechModel {

inline constexpr char Sounds[] = "/usr/share/pocketsphinx/model/en-us/en-us";
inline constexpr char Words[] = "/usr/share/pocketsphinx/model/en-us/cmudict-en-us.dict";

}  // namespace Zorvan::SpeechModel
