#include "app/ui/dialogs/OkCancelDialog.h"
#include "tests/app/ui/UiTest.h"

namespace Zorvan {
namespace {

class DialogTest : public UiTest {};

TEST_F(DialogTest, TheAnswerComesFromTheButtonThatWasPressed) {
  const auto answer = OkCancelDialog::OpenAsync({.Title = "お部屋を公開しますか？",
      .Message = "公開すると、誰でもあなたのマイルームに遊びに来ることができます。"});
  Step(1);
  SavePicture("/tmp/ui-a/ok.png");
  Press("okButton");
  EXPECT_TRUE(answer.IsPending());
  Step(0.25);
  ASSERT_FALSE(answer.IsPending());
  EXPECT_TRUE(answer.Result().SelectOK);
  Step(1);
  EXPECT_EQ(Find("okButton"), nullptr);
}

}  // namespace
}  // namespace Zorvan
