#pragma once

#include <string>

#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/dialogs/TextInputDialog.h"
#include "engine/core/Task.h"
#include "engine/input/Input.h"

namespace Zorvan {

struct Text2EmoteDetail;

// The questions and notices around the saved phrases.
namespace TextEmoteDialogUtil {

using Answer = Task<OkCancelDialog::Result>;
using Input = Task<TextInputDialog::Result>;

Answer OpenTextEmoteDeleteConfirmAsync(const Text2EmoteDetail& data);
Answer OpenTextEmoteDeleteCompletedAsync(const Text2EmoteDetail& data);
// OK is to start over.
Answer OpenTextEmoteRecordErrorAsync();
Answer OpenTextEmoteNotHeardAsync();
Answer OpenTextEmoteDestructionConfirmAsync(const std::string& text);
Answer OpenTextEmoteOverwriteConfirmAsync(const Text2EmoteDetail& data, const std::string& text);
// Anything but OK is to start over.
Answer OpenTextEmoteSaveConfirmAsync(const std::string& text);
Answer OpenTextEmoteEditOverwriteConfirmDialogAsync(const Text2EmoteDetail& data,
                                                    const std::string& text);
Input OpenTextEmoteEditDialogAsync(const Text2EmoteDetail& data);
Input OpenTextEmoteTextInputDialogAsync(const std::string& defaultText = {});

}  // namespace TextEmoteDialogUtil

}  // namespace Zorvan
