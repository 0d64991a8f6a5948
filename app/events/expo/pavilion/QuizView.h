#pragma once

#include <string>

#include "app/events/expo/pavilion/MessageView.h"

namespace Zorvan {

// A question with two answers; it ends as well as the answer was. All quizzes of a scene share one
// panel.
class QuizView : public PanelView {
 public:
  void OpenView() override;
  void CloseView() override;
  void Correct();
  void Incorrect();

  // One must choose, or leave it.
  void GoOn() override {}
  void GoBack() override;

 private:
  void Judge(int state, const std::string& verdict);

  TUNED(std::string, _question, "");
  TUNED(std::string, _questionEn, "");
  TUNED(std::string, _choice1, "");
  TUNED(std::string, _choice1En, "");
  TUNED(std::string, _choice2, "");
  TUNED(std::string, _choice2En, "");
  // 1: the first answer is right.
  TUNED(int, _correctButton, 1);
  ELEMENT(SceneObject, _quizPanel);
  ELEMENT(Text, _quizText);
  ELEMENT(Button, _choice1Button);
  ELEMENT(Button, _choice2Button);
  ELEMENT(MessageView, _feedbackView);
};

}  // namespace Zorvan
