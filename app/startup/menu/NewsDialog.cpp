/*
 * Fills the dialog from notices that its opener has already loaded, and fetches the text of one
 * only when its row is tapped. The row's Id is what links the two.
 */
#include "app/startup/menu/NewsDialog.h"

#include "app/api/facade/NetworkClient.h"
#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/rich/XMLContentDialog.h"
#include "app/ui/sound/Se.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

namespace {

NewsRow ToRow(const SystemInformations& notice) {
  const auto date = DateTime::Parse(notice.PublicationDate);
  // A date that can't be parsed leaves the field empty, and the notice is still listed. The day is
  // the user's own: 20:00 UTC falls on the next day at UTC+9.
  return {.Id = notice.Id,
          .Title = notice.Title,
          .Date = date ? DateTimeExtensions::ToLocalizedDateOnly(date->ToLocal()) : ""};
}

}  // namespace

void NewsDialog::Initialize(const Argument& argument) {
  _title->SetText(Texts::NewsText());
  _closeButton->SetLabel(Texts::CloseText());
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  std::vector<NewsRow> rows;
  for (const SystemInformations& notice : argument.News) rows.push_back(ToRow(notice));
  // Attached before the rows are filled in.
  _newsList->Items.OnClickRow.AddListener([](const NewsRow& row) { ReadAsync(row.Id).Forget(); });
  _newsList->Refill(std::move(rows));
}

Task<> NewsDialog::ReadAsync(std::int64_t id) {
  const auto notice = co_await networkClient().RequestSystemInformationGet(id);
  co_await XMLContentDialog::OpenAsync({.XmlContent = notice->Body});
}

}  // namespace Zorvan
