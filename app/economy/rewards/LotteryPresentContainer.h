/*
 * A list row with a question and an answer field, which reports changes of the text through
 * OnInputFieldChanged. The event carries no text, so listeners read GetInputText.
 */
#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct LotteryPresentField {
  std::string Name;
  bool operator==(const LotteryPresentField&) const = default;
};

// A question of a campaign, and the user's answer.
class LotteryPresentContainer : public ScrollItemBase<LotteryPresentField> {
 public:
  UiEvent<> OnInputFieldChanged;

  const std::string& GetInputText() const { return _inputText->GetText(); }
  // Spaces alone count as an answer.
  bool IsInputTextEmpty() const { return GetInputText().empty(); }

 protected:
  void OnCreate() override {
    constexpr int LongestAnswer = 200;
    _inputText->CharacterLimit = LongestAnswer;
    _inputText->OnValueChanged.AddListener(
        [this](const std::string&) { OnInputFieldChanged.Invoke(); });
  }
  void OnUpdateItemData(const LotteryPresentField& field) override {
    // Only the title is written; an answer already typed isn't touched when the row gets other
    // data.
    _titleText->SetText(field.Name);
  }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(InputField, _inputText);
};

}  // namespace Zorvan
