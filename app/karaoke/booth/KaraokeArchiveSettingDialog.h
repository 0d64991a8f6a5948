#pragma once

#include "app/api/ops/karaoke/KaraokeArchiveAdminRecords.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Switch.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Who may hear a recording, and whether they see its score.
struct KaraokeArchiveSetting {
  bool IsArchivePublish = false, IsShowScore = false;

  EnumKaraokeArchivePrivacyStatus PrivacyStatus() const {
    return IsArchivePublish ? EnumKaraokeArchivePrivacyStatus::PUBLIC
                            : EnumKaraokeArchivePrivacyStatus::PRIVATE;
  }
};

// Asks for both before a recording is uploaded. It begins with what was chosen last.
class KaraokeArchiveSettingDialog : public BaseDialog<KaraokeArchiveSettingDialog> {
 public:
  struct Argument {
    bool HasScore = true;
  };
  struct Result {
    KaraokeArchiveSetting Setting;
    bool ConfirmUpload = false;
  };

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void Save();

  ELEMENT(Text, _messageText);
  ELEMENT(Text, _archivePublishCaption);
  ELEMENT(Switch, _archivePublishToggle);
  ELEMENT(Text, _showScoreCaption);
  ELEMENT(Switch, _showScoreToggle);
  ELEMENT(Button, _saveButton);
  ELEMENT(Button, _cancelButton);
};

}  // namespace Zorvan
