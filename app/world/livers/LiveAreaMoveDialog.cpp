/*
 * Fills the dialog that asks whether to go to a recommended performer's room. It only reports the
 * answer: yes closes it with IsDecide set, no just closes it.
 */
#include "app/world/livers/LiveAreaMoveDialog.h"

#include "app/core/util/StringExtensions.h"
#include "app/text/LocalizedTextList.h"
#include "app/world/WorldTexts.h"
#include "engine/text/Plain.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

constexpr const char* ButtonSe = "se/0002_UI_OK.wav";
// The operator's text leaves room for the name of the room after so many characters.
constexpr int PortalTextIndex = 11;

}  // namespace

void LiveAreaMoveDialog::Initialize(const Argument& argument) {
  const BuildingRecommendListResponseRecommends& performer = argument.recommendLiverData;
  _titleText->SetText(Texts::RecommendDisplayMoveTitleText());
  std::string text = Texts::RecommendDisplayMoveText();
  if (!performer.PortalText.IsEmpty()) {
    // The position counts characters but insert needs bytes: after 11 characters of three bytes
    // each it is byte 33. Done before Format, so that placeholders in the inserted piece are
    // filled as well.
    text.insert(Utf8::BytePosition(text, PortalTextIndex), Texts::RecommendDisplayRoomText());
  }
  // Both values come from the performer's data and go through Plain before they join the text.
  _descriptionText->SetText(StringExtensions::Format(
      text, {Plain(performer.CharacterName), Plain(performer.PortalText)}));
  _signageLiverIcon->SetData(performer);
  _liverProfileText->SetPlainText(std::string(performer.CharacterProfile));

  _deciceButton->SetLabel(Texts::YesText());
  _cancelButton->SetLabel(Texts::NoText());
  _deciceButton->AddClickWithAnimation([this] { CloseWith({.IsDecide = true}); }, ButtonSe);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, ButtonSe);
}

}  // namespace Zorvan
