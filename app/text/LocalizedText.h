#pragma once

#include <functional>
#include <string>

#include "app/text/LocalizedTextList.h"
#include "engine/core/Component.h"

namespace Zorvan {

class Text;

// Keeps the text on its object in the user's language, also when that changes while it shows.
//   LocalizedText::Show(_closeLabel, Texts::CloseText);
class LocalizedText : public Component {
 public:
  using CatalogueText = std::string (*)(std::initializer_list<TextValue>);

  // The default is what shows where the master data lacks the key; empty, the text that is there.
  explicit LocalizedText(std::string key, std::string defaultText = {});
  explicit LocalizedText(std::function<std::string()> text) : _text(std::move(text)) {}

  static void Show(Text* label, CatalogueText text);

  void UpdateLanguage();

 protected:
  void OnCreate() override;

 private:
  std::function<std::string()> _text;
};

}  // namespace Zorvan
