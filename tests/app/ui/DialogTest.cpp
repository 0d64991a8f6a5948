/*
 * Opens an OK/cancel dialog and checks that its answer is pending right after the press, then
 * arrives, and that the dialog disappears.
 */
#include "app/ui/dialogs/OkCancelDialog.h"
#include "tests/app/ui/ScreenTest.h"

namespace Zorvan {
namespace {

class DialogTest : public ScreenTest {};

TEST_F(DialogTest, TheAnswerComesFromTheButtonThatWasPressed) {
  const auto answer = OkCancelDialog::OpenAsync({.Title = "お部屋を公開しますか？",
      .Message = "公開すると、誰でもあなたのマイルームに遊びに来ることができます。"});
  Step(1);
  Press("okButton");
  EXPECT_TRUE(answer.IsPending());
  Step(0.25);
  // ASSERT ends the test here, so Result is not read from a pending answer.
  ASSERT_FALSE(answer.IsPending());
  EXPECT_TRUE(answer.Result().SelectOK);
  Step(1);
  EXPECT_EQ(Find("okButton"), nullptr);
}

}  // namespace
}  // namespace Zorvan
