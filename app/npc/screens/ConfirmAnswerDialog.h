#pragma once

#include <string>

#include "app/masterdata/tables/CampaignTables.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Turns an answer into a word that can be told to the world. Only the right answer gives the right
// one, and nobody says which it is.
class ConfirmAnswerDialog : public BaseDialog<ConfirmAnswerDialog> {
 public:
  struct Argument {
    std::string AnswerText;
    const MasterShareSetting* ShareSetting = nullptr;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  std::string GetPostKeyWord() const;
  // This dialog is gone by then.
  static Task<> OpenConfirmKeyWordDialog(std::string keyword, const MasterShareSetting& setting);
  static Task<> ShareAsync(const MasterShareSetting& setting, std::string keyword);

  Argument _argument;

  TUNED(std::string, _rightString, "moon.sea");
  TUNED(std::string, _rightKeyWord, "Tsukimi");
  // Joined by commas.
  TUNED(std::string, _wrongKeyWordList,
        "Hamabe,Kazaguruma,Yonaka,Asagiri,Hotaru7,Minato3,Sazanami");
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _answerText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _answerButton);
};

}  // namespace Zorvan
