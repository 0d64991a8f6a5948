/*
 * Declares the texts as static functions rather than constants, so that a text is looked up when
 * it is needed.
 */
#pragma once

#include <string>

namespace Zorvan {

// What the pavilion's guide says, in the user's language of this moment.
struct TextTable {
  static std::string Stage1Introduction1();
  static std::string Stage1Introduction2();
  static std::string Stage1Introduction3();
  static std::string Stage1ToToolbox();
  static std::string Stage1GameStart();
  static std::string Exhausted();
  static std::string GameFailed();
  static std::string KnowledgeIntroduction();
  static std::string GameFinished();
  static std::string Stage2Introduction1();
  static std::string Stage2ToToolbox();
  static std::string Stage2Introduction2();
  static std::string Stage2Introduction3();
  static std::string Correct();
  static std::string Incorrect();
  // Takes seconds with fractions; the rounding happens inside.
  static std::string TimerText(float seconds);
  // The score is the number of key items found.
  static std::string Stage1GameCleared(int score);
};

}  // namespace Zorvan
