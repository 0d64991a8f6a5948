/*
 * Declares a dialog that takes its markup as an argument when it is initialized and closes by its
 * button or the back key.
 */
#pragma once

#include <string>

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/rich/XMLPanel.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// A rich text to read.
class XMLContentDialog : public BaseDialog<XMLContentDialog> {
 public:
  struct Argument {
    std::string XmlContent;
  };

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(XMLPanel, _xmlPanel);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
