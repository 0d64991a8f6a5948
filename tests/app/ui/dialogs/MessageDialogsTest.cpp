/*
 * Opens message dialogs and checks what they show and what answers them: a button, a key or the
 * back key. Much of it concerns the Enter key, which must not answer something nobody has read,
 * text that is being written, or a question that needs care. For these tests the lengths of the
 * steps are part of the case, as a key counts or not by how long the dialog has been up and when
 * the last key came. One test reads the dialog templates themselves instead of opening them.
 */
#include <filesystem>
#include <fstream>
#include <set>

#include "app/media/MediaTexts.h"
#include "app/text/UserLanguage.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/CarefulQuestion.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/dialogs/MultiButtonDialog.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/dialogs/TextDialog.h"
#include "app/ui/dialogs/TextInputDialog.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/AssetFolder.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "tests/support/ScreenTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

class MessageDialogsTest : public ScreenTest {};

TEST_F(MessageDialogsTest, TheAnswerIsTheButtonThatWasPressed) {
  // The text holds a backslash and an n, not a line break; the dialog makes a break of them.
  const auto answer = OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel, .Message = "One\\nTwo"});
  AwaitRest(*this);
  EXPECT_EQ(TextOf("messageText"), "One\nTwo");
  // Without a title the title's object is missing, not merely empty.
  EXPECT_EQ(Find("titleText"), nullptr);
  EXPECT_EQ(TextOf("okButton"), "はい");
  EXPECT_EQ(TextOf("cancelButton"), "いいえ");
  Press("okButton");
  EXPECT_TRUE(answer.IsPending());  // it bounces first
  Step(0.25);
  ASSERT_FALSE(answer.IsPending());
  EXPECT_TRUE(answer.Result().SelectOK);
  // Compares the whole list, so a sound played twice or in the wrong order fails as well.
  EXPECT_EQ(Sounds, (std::vector<std::string>{Se::Popup, Se::Ok}));
  EXPECT_SOON(*this, Find("okButton") == nullptr);
}

TEST_F(MessageDialogsTest, TheKeysAnswerWhatNeitherSpendsNorDeletes) {
  const OkCancelDialog::Argument notice{.Message = "Closed today"};
  const OkCancelDialog::Argument question{.DialogType = OkCancelDialog::OK_Cancel, .Message = "Sit?"};
  OkCancelDialog::Argument dear = question;
  // The copy differs from the plain question in its colour alone, so the red button is what keeps
  // Enter from answering.
  dear.OKButtonBgType = OkCancelDialog::OkButtonBgColor::Red;
  const struct {
    const OkCancelDialog::Argument& Shown;
    Key Pressed;
    bool IsAnswered;
  } cases[] = {{notice, Key::Enter, true},
               {question, Key::Enter, true},
               {question, Key::F, true},
               {question, Key::W, false},
               {dear, Key::Enter, false}};
  for (const auto& [shown, key, isAnswered] : cases) {
    // Holds the key for one step and then waits, so that an answer has time to come through the
    // bounce of the button.
    const auto press = [&] {
      Input::Current().FeedKey(key, true);
      Step();
      Input::Current().FeedKey(key, false);
      Step(0.4);
    };
    const auto answer = OkCancelDialog::OpenAsync(shown);
    // The first press comes right after opening and is too early. The second comes a little over
    // 0.6 seconds after opening, and by then the key counts.
    press();
    EXPECT_TRUE(answer.IsPending()) << "nobody has read it yet";
    Step(0.2);
    press();
    // The result is looked at only when the task has finished. For W and for the red question it
    // stays pending, and the dialogs are closed by hand below.
    EXPECT_EQ(!answer.IsPending() && answer.Result().SelectOK, isAnswered) << shown.Message;
    Dialogs().CloseDialogAll();
    AwaitRest(*this);
  }
}

TEST_F(MessageDialogsTest, WhoWritesOnAnswersNothing) {
  const auto answer = OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel});
  const auto press = [&](Key key) {
    Input::Current().FeedKey(key, true);
    Step();
    Input::Current().FeedKey(key, false);
    Step(0.3);
  };
  // The keys follow each other by about 0.3 seconds. Enter comes some two seconds after opening,
  // long enough for a dialog to be read, but too soon after the last letter.
  for (const Key key : {Key::F, Key::R, Key::I, Key::E, Key::N, Key::D, Key::Enter}) press(key);
  EXPECT_TRUE(answer.IsPending()) << "the line was meant for the chat";
  // With the 0.3 seconds at the end of the last press this makes 0.6 seconds of silence, after
  // which Enter is meant for the dialog.
  Step(0.3);
  press(Key::Enter);
  EXPECT_FALSE(answer.IsPending());
}

TEST_F(MessageDialogsTest, ANewLineInWhatOneWritesAnswersNothing) {
  const auto letter = TextInputDialog::OpenAsync({.MaxLength = 0});
  AwaitRest(*this);
  auto* field = App::Current().Scenes().FindFirst<InputField>();
  field->SetLines(LineType::MultiNewline);
  // The field stays active below the notice that opens next, so Enter has two possible takers.
  field->Activate();
  Input::Current().FeedText("Dear Mio,");
  const auto notice = OkCancelDialog::OpenAsync({.Message = "Closed today"});
  const auto press = [this] {
    // After a whole second the notice would take Enter by its age, so only the active field can be
    // what holds it back.
    Step(1);
    Input::Current().FeedKey(Key::Enter, true);
    Step();
    Input::Current().FeedKey(Key::Enter, false);
  };
  press();
  EXPECT_EQ(field->GetText(), "Dear Mio,\n");
  // While a word is still being composed, Enter belongs to the composition. The notice must not
  // take that one either.
  Input::Current().FeedComposition("まち");
  press();
  EXPECT_TRUE(notice.IsPending());
}

TEST_F(MessageDialogsTest, WhoPressesEnterAgainAndAgainGetsOn) {
  const auto question = OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel},
                                                  {.DialogType = EDialogType::Leave});
  // The question has its time to be read before the notice covers it. That time must not count
  // once the question is uncovered again.
  Step(1);
  const auto notice = OkCancelDialog::OpenAsync({.Message = "Closed today"});
  Step();
  const auto press = [&] {
    Input::Current().FeedKey(Key::Enter, true);
    Step();
    Input::Current().FeedKey(Key::Enter, false);
    Step(0.3);
  };
  // The presses are about 0.3 seconds apart, as with the letters of a chat line, yet repeated
  // Enter alone doesn't put off the answer: one of the three closes the notice.
  for (int i = 0; i < 3; ++i) press();
  EXPECT_FALSE(notice.IsPending());
  // The fourth press meets the question just after it came to light, so it is too early there.
  press();
  EXPECT_TRUE(question.IsPending()) << "what lay below has to be read first";
}

TEST_F(MessageDialogsTest, TheEnterKeyIsForWhatIsFramed) {
  const auto answer = CarefulQuestion::AskAsync({.Message = "Delete it?"});
  const auto press = [&](Key key) {
    // Waits 0.6 seconds before each key, so none is refused for coming too soon and only the
    // selection decides.
    Step(0.6);
    Input::Current().FeedKey(key, true);
    Step();
    Input::Current().FeedKey(key, false);
    Step(0.4);
  };
  for (const Key key : {Key::Enter, Key::E}) press(key);
  EXPECT_TRUE(answer.IsPending()) << "no button has been chosen";
  // Tab moves the selection on. The loop runs until the frame reaches the ok button, however many
  // controls come before it.
  auto* ok = Find<Button>("okButton");
  while (EventSystem::Current().Selected() != ok->Owner()) press(Key::Tab);
  press(Key::Enter);
  EXPECT_TRUE(!answer.IsPending() && answer.Result().SelectOK);

  AwaitRest(*this);
  const auto other = OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel});
  auto* cancel = Find<Button>("cancelButton");
  while (EventSystem::Current().Selected() != cancel->Owner()) press(Key::Tab);
  // The cancel button keeps the selection but can't be pressed. Enter must do nothing then and not
  // fall back to the ok button.
  cancel->SetInteractable(false);
  press(Key::Enter);
  EXPECT_TRUE(other.IsPending()) << "a no that can't be said is no yes";
}

// A new one says so by `enter=true`, or stands here: because it spends or gives something away,
// acts on somebody else, or offers two ways on.
TEST_F(MessageDialogsTest, EachQuestionTellsTheEnterKeyItsWayOn) {
  const std::set<std::string> without = {"AvatarShopConfirmDialog",
                                         "ElShopConfirmDialog",
                                         "FlowerStandMessageConfirmDialog",
                                         "KaraokeConfirmVoteDialog",
                                         "KaraokeVoteDialog",
                                         "NewsDetailDialog",
                                         "PresentConfirmationDialog",
                                         "ShopDetailsController",
                                         "TransferSelectConfirmDialog"};
  int questions = 0;
  // Takes a template for a question if it has exactly two controls and both are styled as ways on.
  // The words are looked for in the raw lines, so a change in how templates are written changes
  // what is found.
  for (const auto& file : std::filesystem::directory_iterator(AssetFolder() + "/templates/Dialog")) {
    std::ifstream lines(file.path());
    int controls = 0, ways = 0;
    bool isMarked = false;
    for (std::string line; std::getline(lines, line);) {
      const auto says = [&](const char* word) { return line.find(word) != std::string::npos; };
      // What lies around a form closes it.
      if (says("touchArea")) continue;
      // Adds at most one for each line, since the three tests are joined before they are added. A
      // template therefore has to keep each control on a line of its own.
      controls += says("button ") || says("input ") || says("toggle ");
      ways += says("style=primary") || says("style=secondary");
      isMarked |= says("enter=true");
    }
    if (controls != 2 || ways != 2) continue;
    ++questions;
    // Exactly one of the two must hold. A question that is neither marked nor listed fails, and so
    // does one that is both.
    EXPECT_NE(isMarked, without.contains(file.path().stem())) << file.path();
  }
  // If the words looked for no longer fit the templates, no question would be found and the loop
  // would pass without checking anything.
  EXPECT_GT(questions, 20);
}

TEST_F(MessageDialogsTest, NobodySaysYesToANotice) {
  UserLanguage().Set(SystemLanguage::English);
  OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK, .Message = "Closed today"}).Forget();
  AwaitRest(*this);
  // The ok button of a question says yes, as the first test shows. A notice asks nothing, so its
  // button only confirms.
  EXPECT_EQ(TextOf("okButton"), "OK");
}

// Texts with breaks of their own were written for sheets of another width.
TEST_F(MessageDialogsTest, ALineThatIsAlmostTooLongDoesNotBreakTwice) {
  OkCancelDialog::Open({.Message = "<align=\"left\">" + Texts::AlbumHelpBodyText()});
  AwaitRest(*this);
  Text* help = Find<Text>("messageText");
  // The preferred width is that of the longest line without wrapping. If it were wider than the
  // rect, that line would break once by itself and again at its own break.
  EXPECT_LE(help->PreferredWidth(), help->Rect()->Width());
}

TEST_F(MessageDialogsTest, AClosedAreaIsLeftHoweverTheNoticeIsClosed) {
  int left = 0, notices = 0;
  for (const bool isOk : {false, true}) {
    // The callback has to run whether the notice is confirmed or left by the back key, since there
    // is no cancel button to tell the two apart.
    OkCancelDialog::ShowAreaClosedDialog(true, [&] { ++left; });
    AwaitRest(*this);
    EXPECT_EQ(Find("cancelButton"), nullptr);
    isOk ? Press("okButton") : PressBack();
    Step(1);
    // Counts up with each round, 1 and then 2, so a callback that runs twice for one notice fails
    // too.
    EXPECT_EQ(left, ++notices);
  }
}

TEST_F(MessageDialogsTest, AMultiButtonDialogAnswersWithTheButtonsValue) {
  MultiButtonDialog::Argument argument{.Message = "?"};
  // Seven choices, 0 to 6, are more than the dialog can show; those left over are dropped without
  // an error.
  for (int i = 0; i < 7; ++i)
    argument.ButtonParams.push_back({.Text = std::to_string(i), .Value = i});
  for (const bool isPressed : {true, false}) {
    const auto answer = MultiButtonDialog::OpenAsync(argument);
    Step(1);
    EXPECT_FALSE(IsTextShown("5"));  // more than it has buttons for
    isPressed ? Press(Find("Actions")->Children()[3]) : PressBack();
    AwaitRest(*this);
    ASSERT_FALSE(answer.IsPending());
    // The back key closes the dialog with an empty value, so a caller has to check has_value()
    // before casting.
    ASSERT_EQ(answer.Result().Selected.has_value(), isPressed);
    // any_cast needs the exact type that was stored. The values went in as int and have to come
    // out as int.
    if (isPressed) EXPECT_EQ(std::any_cast<int>(answer.Result().Selected), 3);
  }
}

TEST_F(MessageDialogsTest, ALongTextScrollsAndAShortOneTakesItsOwnHeight) {
  for (const bool isLong : {false, true}) {
    std::string body;
    // Three lines fit and twelve don't, so the same dialog is seen on both sides of the limit.
    for (int i = 0; i < (isLong ? 12 : 3); ++i) body += std::to_string(i) + "\n";
    TextDialog::OpenAsync({.body = body}).Forget();
    AwaitRest(*this);
    EXPECT_EQ(Find<ScrollableTextController>("body")->IsScrollable(), isLong);
    Press("closeButton");
    AwaitRest(*this);
  }
}

TEST_F(MessageDialogsTest, EnteredTextIsCountedAndCutAsPeopleCountIt) {
  const auto answer = TextInputDialog::OpenAsync({.MaxLength = 3});
  AwaitRest(*this);
  EXPECT_EQ(TextOf("lengthText"), "0/3");
  Type("inputField", "a🎤");
  EXPECT_EQ(TextOf("lengthText"), "2/3");
  // Typing adds to what is there. "a🎤" counts as 2, so of "bcd" only the b still fits and the rest
  // is cut, which gives "a🎤b".
  Type("inputField", "bcd");
  EXPECT_EQ(TextOf("lengthText"), "3/3");
  // Unlike the ok and cancel dialogs, this one ignores the back key, so written text isn't lost by
  // it.
  PressBack();
  Step(1);
  EXPECT_TRUE(answer.IsPending());
  Press("okButton");
  EXPECT_SOON(*this, !answer.IsPending());
  EXPECT_TRUE(answer.Result().selectOK);
  EXPECT_EQ(answer.Result().text, "a🎤b");

  // A limit of 0 means no limit, and then no count is shown.
  const auto canceled = TextInputDialog::OpenAsync({.DefaultText = "long enough", .MaxLength = 0});
  AwaitRest(*this);
  EXPECT_EQ(TextOf("lengthText"), "");
  Press("cancelButton");
  // Cancelling gives an empty text, not the default one, so a caller can't mistake it for
  // something entered.
  EXPECT_SOON(*this, canceled.Result().text == "");
}

TEST_F(MessageDialogsTest, ACallerWithoutAWaitIsCalledBackWithTheAnswer) {
  Dialoger& dialoger = *MainSystem::Instance()->UIManager->Dialoger;
  std::string answers;
  // One callback serves both dialogs and adds to the same string, which proves the order of the
  // answers and that each came once.
  const auto note = [&](const OkCancelDialog::Result& answer) {
    answers += answer.SelectOK ? "ok " : "cancel ";
  };
  dialoger.OpenCommonOkDialog({.Message = "Arrived"}, note);
  AwaitRest(*this);
  EXPECT_EQ(TextOf("okButton"), "OK");
  EXPECT_EQ(Find("cancelButton"), nullptr);
  Press("okButton");
  AwaitRest(*this);
  dialoger.OpenCommonOkCancelDialog({.Message = "Leave?"}, note);
  Tap("cancelButton");
  EXPECT_SOON(*this, answers == "ok cancel ");
}

TEST_F(MessageDialogsTest, MessageWindowsShareOneBackPanelAndGoWithTheObjectTheyBelongTo) {
  Dialoger& dialoger = *MainSystem::Instance()->UIManager->Dialoger;
  SceneObject* owner = SceneObject::Create("owner");
  int pressed = 0;
  // Opened without an owner, so it has to outlive the object that is destroyed below.
  dialoger.OpenOkDialog("A", "first", [&] { ++pressed; });
  dialoger.OpenOkCancelDialog("B", "second", nullptr, nullptr, owner);
  AwaitRest(*this);
  EXPECT_EQ(dialoger.DialogCount(), 2);
  Destroy(owner);
  // The window of the destroyed owner goes with the next step.
  Step();
  EXPECT_EQ(dialoger.DialogCount(), 1);
  // The panel is shared, so it has to stay while one window is left and go with the last.
  EXPECT_NE(Find("BackPanel"), nullptr);
  Press("replyButton");
  EXPECT_SOON(*this, Find("BackPanel") == nullptr);
  EXPECT_EQ(pressed, 1);
  EXPECT_EQ(dialoger.DialogCount(), 0);
}

}  // namespace
}  // namespace Zorvan
