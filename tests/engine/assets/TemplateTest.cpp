/*
 * Builds screens from templates, given as text or derived from the parts that a class declares,
 * and checks their parts, layout and errors. Tests instantiate a component under the fixture's
 * canvas, then find, tap and measure the parts by name; a declared part has the name of its member
 * without the underscore. Faulty templates have to end in a TemplateError instead of a half-made
 * screen.
 */
#include "engine/assets/Template.h"

#include <fstream>
#include <set>
#include <sstream>

#include "engine/assets/Element.h"
#include "engine/assets/TemplateAttributes.h"
#include "engine/assets/TemplateNode.h"
#include "engine/platform/InProject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class QuestionDialog : public Component, public ITemplateForm {
 public:
  TemplateForm GetTemplateForm() const override { return TemplateForm::Dialog; }
  int Answers = 0;

 protected:
  // The declared parts are already there when this runs. _cancelButton gets no label here, so it
  // shows its default, Cancel.
  void OnCreate() override {
    _titleText->SetText("お部屋を公開しますか？");
    _messageText->SetText("公開すると、誰でもあなたのマイルームに遊びに来ることができます。");
    _okButton->OnClick.AddListener([this] { ++Answers; });
    _closeButton->SetLabel("閉じる");
  }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Image, _giftImage);
  ELEMENT(Text, _messageText);
  ELEMENT(Button, _okButton);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _closeButton);
};

struct FailingScreen : Component {
  void OnCreate() override { throw std::runtime_error("refused"); }
};

class TemplateTest : public AppTest {
 protected:
  Canvas* _canvas = Canvas::Create("Screen");
};

TEST_F(TemplateTest, DeclaredPartsAreEnoughForADialogThatCanBeUsed) {
  auto* dialog = Template::Instantiate<QuestionDialog>(_canvas->Owner());
  Tap("okButton");
  EXPECT_EQ(dialog->Answers, 1);
  EXPECT_EQ(TextOf("cancelButton"), "Cancel");
  EXPECT_FALSE(IsTextShown("閉じる"));  // its icon says so
}

TEST_F(TemplateTest, WhatCannotBeMadeLeavesNothingOnTheScreen) {
  // The runtime_error thrown in OnCreate arrives as a TemplateError, and what was built before it
  // is taken away again.
  EXPECT_THROW(Template::Instantiate<FailingScreen>(_canvas->Owner()), TemplateError);
  ExpectFailures(1);
  EXPECT_TRUE(_canvas->Owner()->Children().empty());
}

TEST_F(TemplateTest, ADialogNeverOutgrowsTheScreen) {
  auto* dialog = Template::Instantiate<QuestionDialog>(_canvas->Owner());
  auto* card = RectTransform::Of(Find("Card"));
  const auto show = [&](int lines) {
    std::string text = "line";
    for (int i = 1; i < lines; ++i) text += "\nline";
    Find<Text>("messageText")->SetText(text);
    Step();
  };
  // Up to eight lines the card grows with its text; at a hundred it stops below 1920 and the text
  // scrolls, with the button still in reach.
  show(4);
  const float small = card->Height();
  show(8);
  EXPECT_GT(card->Height(), small + 100);
  EXPECT_FALSE(Find<ScrollView>("Scroll")->Vertical);

  show(100);
  EXPECT_LT(card->Height(), 1920);
  EXPECT_TRUE(Find<ScrollView>("Scroll")->Vertical);
  Press("okButton");
  EXPECT_EQ(dialog->Answers, 1);
}

TEST_F(TemplateTest, WhatIsHiddenLeavesNoGap) {
  Template::Instantiate<QuestionDialog>(_canvas->Owner());
  Step();
  auto* card = RectTransform::Of(Find("Card"));
  const float whole = card->Height();
  const float title = Find<Text>("titleText")->PreferredHeight();
  Find("titleText")->SetActive(false);
  Step();
  // The spacing beside the title has to go as well, not just its height.
  EXPECT_LT(card->Height(), whole - title - 20);
}

// A slip of the pen must not go unnoticed.
TEST_F(TemplateTest, ATemplateSaysOnlyWhatHasAMeaning) {
  std::string authored;
  // The source ignores the asked name and gives whatever errorOf has put into authored.
  Template::AddSource([&](std::string_view) { return authored; });
  const auto errorOf = [&](std::string text) -> std::string {
    authored = std::move(text);
    try {
      Template::Instantiate<Component>("Authored", _canvas->Owner());
    } catch (const TemplateError& error) {
      return error.what();
    }
    return "";
  };
  EXPECT_EQ(errorOf("column padding=8\n  text name role=title width=300"), "");
  EXPECT_EQ(errorOf("column\n  text name colour=ink"),
            "template \"Authored\", line 2: \"colour\" says nothing about a text");
  EXPECT_NE(errorOf("panel padding=8"), "");
  EXPECT_NE(errorOf("button ok icon=rocket"), "");
  EXPECT_NE(errorOf("text name color=#12345g"), "");
  EXPECT_NE(errorOf("panel active=flase"), "");
}

TEST_F(TemplateTest, TheDocumentNamesEveryKey) {
  std::ifstream document(InProject("/docs/template.md"));
  std::set<std::string> named;
  std::string line;
  while (std::getline(document, line) && line != "| Where | Keys |") continue;
  while (std::getline(document, line) && line.starts_with('|')) {
    // The first column is cut off, then the text is split at backticks: what lies between two of
    // them is a key. The dashes under the heading have none and add nothing.
    std::istringstream keys(line.substr(line.find('|', 1)));
    std::string words, key;
    while (std::getline(keys, words, '`') && std::getline(keys, key, '`')) named.insert(key);
  }
  const auto keys = TemplateAttributes::Keys();
  // Equal sets, so both a key left out and one that no longer exists are found.
  EXPECT_EQ(named, std::set<std::string>(keys.begin(), keys.end()));
}

}  // namespace
}  // namespace Zorvan
