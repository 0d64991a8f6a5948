#include "engine/assets/Template.h"

#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class QuestionDialog : public Component, public ITemplateForm {
 public:
  TemplateForm GetTemplateForm() const override { return TemplateForm::Dialog; }
  int Answers = 0;

 protected:
  void OnCreate() override {
    _titleText->SetText("お部屋を公開しますか？");
    _messageText->SetText("公開すると、誰でもあなたのマイルームに遊びに来ることができます。");
    _okButton->OnClick.AddListener([this] { ++Answers; });
  }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Image, _giftImage);
  ELEMENT(Text, _messageText);
  ELEMENT(Button, _okButton);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _closeButton);
};

class TemplateTest : public AppTest {
 protected:
  Canvas* _canvas = Canvas::Create("Screen");
};

TEST_F(TemplateTest, DeclaredPartsAreEnoughForADialogThatCanBeUsed) {
  auto* dialog = Template::Instantiate<QuestionDialog>(_canvas->Owner());
  Step(0.5);
  Press("okButton");
  EXPECT_EQ(dialog->Answers, 1);
  EXPECT_EQ(TextOf("cancelButton"), "Cancel");
}

}  // namespace
}  // namespace Zorvan
