/*
 * Forwards each line of the pavilion's guide to its entry in Texts, so the managers and views need
 * not know those names. Nothing is kept between calls: the text is fetched anew each time, and a
 * caller that holds on to the string keeps the old language after a switch. Functions without
 * parameters can also be handed over uncalled, as the stages do with Message.
 */
#include "app/events/expo/pavilion/TextTable.h"

#include <cmath>

#include "app/events/EventsTexts.h"

namespace Zorvan {

std::string TextTable::Stage1Introduction1() { return Texts::PavilionStage1Introduction1Text(); }
std::string TextTable::Stage1Introduction2() { return Texts::PavilionStage1Introduction2Text(); }
std::string TextTable::Stage1Introduction3() { return Texts::PavilionStage1Introduction3Text(); }
std::string TextTable::Stage1ToToolbox() { return Texts::PavilionStage1ToToolboxText(); }
std::string TextTable::Stage1GameStart() { return Texts::PavilionStage1GameStartText(); }
std::string TextTable::Exhausted() { return Texts::PavilionExhaustedText(); }
std::string TextTable::GameFailed() { return Texts::PavilionGameFailedText(); }
std::string TextTable::KnowledgeIntroduction() {
  return Texts::PavilionKnowledgeIntroductionText();
}
std::string TextTable::GameFinished() { return Texts::PavilionGameFinishedText(); }
std::string TextTable::Stage2Introduction1() { return Texts::PavilionStage2Introduction1Text(); }
std::string TextTable::Stage2ToToolbox() { return Texts::PavilionStage2ToToolboxText(); }
std::string TextTable::Stage2Introduction2() { return Texts::PavilionStage2Introduction2Text(); }
std::string TextTable::Stage2Introduction3() { return Texts::PavilionStage2Introduction3Text(); }
std::string TextTable::Correct() { return Texts::PavilionCorrectText(); }
std::string TextTable::Incorrect() { return Texts::PavilionIncorrectText(); }
// Rounds to the nearest whole second, halves away from zero: 89.5 reads 90 and 0.4 reads 0.
std::string TextTable::TimerText(float seconds) {
  return Texts::PavilionTimerText({std::lround(seconds)});
}
std::string TextTable::Stage1GameCleared(int score) {
  return Texts::PavilionStage1GameClearedText({score});
}

}  // namespace Zorvan
