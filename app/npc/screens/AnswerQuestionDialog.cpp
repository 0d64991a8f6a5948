/*
 * Asks a riddle through one text field and hands the typed answer, evened out, to
 * ConfirmAnswerDialog. Submitting the field clicks the answer button, so both ways run the same
 * handler. The field takes the focus once the talk key rests, and again when the child dialog
 * closes.
 */
#include "app/npc/screens/AnswerQuestionDialog.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "app/npc/people/TalkKey.h"
#include "app/npc/screens/ConfirmAnswerDialog.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Wait.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

// The wide characters from 0xff01 to 0xff5e lie 0xfee0 above their ASCII twins: 0xff21 becomes
// 0x41, an A. Spaces go between words too, so "a b" gives "ab". Utf8::Next moves the position on,
// which is why the loop has no step.
std::string AnswerQuestionDialog::ConvertToHalfWidth(std::string_view text) {
  constexpr char32_t ToAscii = 0xfee0, WideSpace = 0x3000, FirstWide = 0xff01, LastWide = 0xff5e;
  std::string plain;
  for (std::size_t at = 0; at < text.size();) {
    char32_t letter = Utf8::Next(text, at);
    if (letter >= FirstWide && letter <= LastWide) letter -= ToAscii;
    if (letter != U' ' && letter != WideSpace) Utf8::Append(plain, letter);
  }
  return plain;
}

void AnswerQuestionDialog::Initialize(const Argument& argument) {
  _questionText->SetText(MasterDataManager::Current().BasicText->GetText("NPC_QUIZ_QUESTION", ""));
  _cancelButton->SetLabel(Texts::CancelText());
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  _answerButton->SetLabel(Texts::DecisionText());
  // The pointer is copied out, as the argument may be gone by the click. The field is read at the
  // click, so later changes count.
  _answerButton->AddClickWithAnimation(
      [this, setting = argument.ShareSetting] {
        ConfirmAnswerDialog::Open(
            {.AnswerText = ConvertToHalfWidth(_answerField->GetText()), .ShareSetting = setting});
      },
      Se::Ok);
  _answerField->OnSubmit.AddListener([this](const std::string&) { _answerButton->Click(); });
  LetTypeAsync().Forget();
  PlaySe(Se::Popup);
}

// It is the only field: one can type at once, but a press too many in the talk is no letter.
Task<> AnswerQuestionDialog::LetTypeAsync() {
  if (TalkKey::IsResting()) co_await WaitUntil([] { return !TalkKey::IsResting(); }, LifeToken());
  _answerField->Activate();
}

}  // namespace Zorvan
