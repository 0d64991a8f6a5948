#pragma once

#include <utility>

#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/gestures/YesKey.h"

namespace Zorvan {

// For a yes that spends, deletes or loses something, behind a button that looks like any other:
// only a press on the button itself says it.
class CarefulQuestion {
 public:
  static Task<OkCancelDialog::Result> AskAsync(OkCancelDialog::Argument argument,
                                               CancelToken token = {}, DialogOptions options = {}) {
    argument.DialogType = OkCancelDialog::OK_Cancel;
    auto* dialog = OkCancelDialog::Open(std::move(argument), std::move(options));
    dialog->Get<YesKey>()->SetEnabled(false);
    return dialog->WaitForResult(token);
  }
};

}  // namespace Zorvan
