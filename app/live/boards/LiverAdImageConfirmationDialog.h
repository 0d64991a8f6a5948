/*
 * Declares the question asked before a picture is uploaded, and a second dialog type that takes
 * everything from the first.
 */
#pragma once

#include <memory>

#include "app/ui/dialogs/DerivedDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

// The picture, before it goes up.
class LiverAdImageConfirmationDialog : public BaseDialog<LiverAdImageConfirmationDialog> {
 public:
  struct Argument {
    // Shared with the caller, which encodes the same texture after the answer.
    std::shared_ptr<Texture> uploadTexture;
  };
  struct Result {
    // Starts as false, so acceptance has to be stated.
    bool selectOK = false;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(RawImage, _uploadImage);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _okButton);
};

class LiverPosterImageConfirmationDialog
    : public DerivedDialog<LiverPosterImageConfirmationDialog, LiverAdImageConfirmationDialog> {};

}  // namespace Zorvan
