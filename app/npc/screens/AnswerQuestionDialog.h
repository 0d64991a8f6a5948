#pragma once

#include <string>
#include <string_view>

#include "app/masterdata/tables/CampaignTables.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Asks a riddle. It stays below the question whether the answer is final.
class AnswerQuestionDialog : public BaseDialog<AnswerQuestionDialog> {
 public:
  struct Argument {
    const MasterShareSetting* ShareSetting = nullptr;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }
  // Full-width characters become plain ones; all spaces go.
  static std::string ConvertToHalfWidth(std::string_view text);

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }
  // Whoever takes the answer back writes on.
  void OnCloseChildDialog() override { _answerField->Activate(); }

 private:
  Task<> LetTypeAsync();

  ELEMENT(Text, _questionText);
  ELEMENT(InputField, _answerField);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _answerButton);
};

}  // namespace Zorvan
