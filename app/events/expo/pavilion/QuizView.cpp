/*
 * Puts a question with two answers on a panel and turns the choice into State, 0 for right and 1
 * for wrong or left. OpenView fills the panel and wires the buttons, Judge hides it and opens the
 * verdict, and closing the verdict closes the quiz.
 */
#include "app/events/expo/pavilion/QuizView.h"

#include "app/events/expo/pavilion/TextTable.h"
#include "app/masterdata/Localized.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

void QuizView::OpenView() {
  PanelView::OpenView();
  _quizText->SetText(*Localized(&_question, &_questionEn));
  _choice1Button->SetLabel(*Localized(&_choice1, &_choice1En));
  _choice2Button->SetLabel(*Localized(&_choice2, &_choice2En));
  const bool isFirst = _correctButton == 1;
  for (Button* button : {&*_choice1Button, &*_choice2Button}) {
    // With _correctButton at 2, isFirst is false: the first button gets Incorrect, the second
    // Correct.
    const bool isRight = (button == &*_choice1Button) == isFirst;
    button->OnClick.RemoveAllListeners();
    button->OnClick.AddListener({this, isRight ? &QuizView::Correct : &QuizView::Incorrect});
  }
  Show(*_quizPanel);
}

void QuizView::Correct() {
  PlaySe("Yes");
  Judge(0, TextTable::Correct());
}

void QuizView::Incorrect() {
  PlaySe("No");
  Judge(1, TextTable::Incorrect());
}

void QuizView::Judge(int state, const std::string& verdict) {
  State = state;
  Hide(*_quizPanel);
  _feedbackView->OnCloseView.AddListener(this, [this] { CloseView(); });
  _feedbackView->OpenView(verdict);
}

void QuizView::GoBack() {
  State = 1;
  CloseView();
}

void QuizView::CloseView() {
  // The panel is shared, so a quiz that is not open must leave it and its listeners alone.
  if (IsOpen()) {
    Hide(*_quizPanel);
    _choice1Button->OnClick.RemoveAllListeners();
    _choice2Button->OnClick.RemoveAllListeners();
  }
  PanelView::CloseView();
}

}  // namespace Zorvan
