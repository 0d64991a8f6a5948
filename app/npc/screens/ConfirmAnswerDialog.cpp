/*
 * Shows the typed answer once more and trades it for a keyword that can be shared with a picture.
 * The click records the share, picks the keyword, closes the dialogs and goes on in static tasks,
 * which get what they need as arguments because this dialog is gone. A second dialog tells the
 * keyword, and its OK starts the share.
 */
#include "app/npc/screens/ConfirmAnswerDialog.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/util/CollectionExtensions.h"
#include "app/core/util/StringExtensions.h"
#include "app/masterdata/controllers/MasterShareSettingController.h"
#include "app/media/photos/SocialShareRecorder.h"
#include "app/npc/NpcTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

namespace {

// The other app has read the picture by then.
constexpr double SecondsOfPicture = 1;

}  // namespace

void ConfirmAnswerDialog::Initialize(const Argument& argument) {
  // The click handler reads it long after this call has returned.
  _argument = argument;
  _titleText->SetText(Texts::NpcQuizConfirmText());
  _answerText->SetPlainText(argument.AnswerText);
  _cancelButton->SetLabel(Texts::CancelText());
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  _answerButton->SetLabel(Texts::DecisionText());
  _answerButton->AddClickWithAnimation(
      [this] {
        PlayerDataManager::Current().SocialShareRecorder->Record(_argument.ShareSetting->Id);
        // Keyword and setting are taken out before CloseDialogAll, which ends this dialog and
        // _argument with it. The reference leads to the record itself, not into the dialog.
        const std::string keyword = GetPostKeyWord();
        const MasterShareSetting& setting = *_argument.ShareSetting;
        dialogManager().CloseDialogAll();
        OpenConfirmKeyWordDialog(keyword, setting).Forget();
      },
      Se::Ok);
  PlaySe(Se::Popup);
}

// The comparison is exact, capitals included. Another answer draws one of the wrong keywords at
// random, so the same wrong answer can give different words.
std::string ConfirmAnswerDialog::GetPostKeyWord() const {
  if (_argument.AnswerText == *_rightString) return *_rightKeyWord;
  return GetRandom(StringExtensions::Split(*_wrongKeyWordList, ','));
}

// The keyword comes by value, since the task runs on after the click handler's own string is gone.
Task<> ConfirmAnswerDialog::OpenConfirmKeyWordDialog(std::string keyword,
                                                     const MasterShareSetting& setting) {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = "<size=40>" + Texts::KeywordCreatedText() + "</size>",
       .Message = Texts::KeywordIsText({keyword}) + "\n" + Texts::PostToXText(),
       .OKButtonText = Texts::PostText(),
       .CancelButtonText = Texts::CloseText()});
  // Closing ends it here; the share was already recorded at the click.
  if (answer.SelectOK) ShareAsync(setting, keyword).Forget();
}

Task<> ConfirmAnswerDialog::ShareAsync(const MasterShareSetting& setting, std::string keyword) {
  // "It is KeyWord!" with the keyword Hotaru7 becomes "It is Hotaru7!".
  const std::string text = StringExtensions::ReplaceAll(
      MasterShareSettingExtensions::LocalizedShareWord(setting), "KeyWord", keyword);
  const std::string key = MasterShareSettingExtensions::LocalizedShareAsset(setting);
  const auto picture = co_await assets().LoadAssetAsync<Texture>(key);
  // Stands before the check, so the key is released on every way out, and not before the picture
  // has been encoded.
  const AtEnd release([key] { assets().ReleaseAsset(key); });
  if (!picture) co_return;
  const FileStore& files = Platform::Current().Data();
  // Takes what follows the last slash: "a/b/moon" gives "Texture/moon". A key without a slash
  // stays whole, because npos + 1 is 0.
  const std::string path = "Texture/" + key.substr(key.rfind('/') + 1);
  files.Write(path, picture->EncodePng());
  Platform::Current().Device().Sharing->Share({.Text = text, .FilePath = files.FullPath(path)});
  // The empty token keeps a closing screen from cutting the wait short, which would leave the file
  // behind.
  co_await Delay(SecondsOfPicture, {}, TimeKind::Real);
  files.Delete(path);
}

}  // namespace Zorvan
