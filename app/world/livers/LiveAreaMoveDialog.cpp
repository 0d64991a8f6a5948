#include "app/world/livers/LiveAreaMoveDialog.h"

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "app/text/LocalizedTextList.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

constexpr const char* ButtonSe = "se/0002_UI_OK.wav";
// The operator's text leaves room for the name of the room after so many characters.
constexpr int PortalTextIndex = 11;

}  // namespace

void LiveAreaMoveDialog::Initialize(const Argument& argument) {
  const BuildingRecommendListResponseRecommends& performer = argument.recommendLiverData;
  const MasterBasicTextController& texts = *masterData().BasicText;
  if (const auto title = texts.TryGetValue("RECOMEND_DISPLAY_MOVE_TITLE"))
    _titleText->SetText(*title);
  if (auto text = texts.TryGetValue("RECOMEND_DISPLAY_MOVE_TEXT")) {
    if (!performer.PortalText.IsEmpty()) {
      text->insert(Utf8::BytePosition(*text, PortalTextIndex),
                   Localized(String("<b>{1}</b>の"), String("<b>{1}</b> by ")));
    }
    _descriptionText->SetText(StringExtensions::Format(
        *text, {Plain(performer.CharacterName), Plain(performer.PortalText)}));
  }
  _signageLiverIcon->SetData(performer);
  _liverProfileText->SetPlainText(std::string(performer.CharacterProfile));

  _deciceButton->SetLabel(Texts::YesText());
  _cancelButton->SetLabel(Texts::NoText());
  _deciceButton->AddClickWithAnimation([this] { CloseWith({.IsDecide = true}); }, ButtonSe);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, ButtonSe);
}

}  // namespace Zorvan
