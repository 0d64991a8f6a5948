/*
 * Shows one visitor in two stages: what the tapped row already holds appears at once, while the
 * log and the profile are fetched by two requests that run side by side. Either may finish first,
 * and each fills only its own elements.
 */
#include "app/live/visitors/LiverInfoDetailDialog.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void LiverInfoDetailDialog::Initialize(const Argument& argument) {
  const LiverInfoUserScrollData& visitor = argument.ScrollData;
  _buttonClose->OnClick.AddListener([this] { Close(); });
  // Both marks stay hidden until the profile tells which one applies.
  _gameObjectOffline->SetActive(false);
  _gameObjectOnline->SetActive(false);
  _textDescription->SetText("");
  LoadLogAsync(visitor.CharacterId).Forget();

  _textName->SetPlainText(visitor.Name);
  _textID->SetPlainText("ID: " + visitor.UserId);
  _textInfo->SetText(visitor.LastVisitLine() + Texts::NumberOfVisitsText() + "   " +
                     std::to_string(visitor.VisitCount) + Texts::CounterText() + "\n" +
                     Texts::GiftAmountsText() + ":   " + std::to_string(visitor.El) +
                     Texts::ElText());
  LoadProfileAsync(visitor.CharacterId).Forget();
}

Task<> LiverInfoDetailDialog::LoadLogAsync(std::string characterId) {
  const List<LiverHistory> histories =
      co_await NetworkClientLiver::Current().RequestListenersDetailAsync(characterId);
  // The dialog may have been closed during the request, and then its list must not be touched.
  if (IsDestroyed()) co_return;
  std::vector<LiverInfoDetailLogScrollData> rows;
  for (const LiverHistory& history : histories) rows.emplace_back(history);
  _scroll->Refill(std::move(rows));
}

Task<> LiverInfoDetailDialog::LoadProfileAsync(std::string characterId) {
  const auto detail =
      co_await NetworkClientCharacter::Current().RequestCharacterGetProfileDetailAsync(
          characterId, RequestLevel::Block, LifeToken());
  // Without a profile both marks stay hidden and the description stays empty.
  if (!detail) co_return;
  // Any status other than 0 or 1 hides both marks.
  _gameObjectOffline->SetActive(detail->CharacterStatus == 0);
  _gameObjectOnline->SetActive(detail->CharacterStatus == 1);
  _textDescription->SetPlainText(detail->Profile);
  PictureSlot::Show(_imageIcon, PictureSource::UserIcon(detail->IconPath));
  // With an empty path the header picture is left as it was.
  if (!detail->HeaderImagePath.empty()) {
    PictureSlot::Show(_imageHeader, PictureSource::Url(detail->HeaderImagePath));
  }
}

}  // namespace Zorvan
