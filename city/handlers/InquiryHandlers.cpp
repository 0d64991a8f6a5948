/*
 * Takes a player's report about another character and files it for a person to read. A report
 * passes the checks of target and text first, then pays its deposits, and only then is written to
 * the reports table with the place and chat around it.
 */
#include "app/api/ops/inquiry/InquiryApi.h"
#include "city/City.h"
#include "city/content/UserText.h"
#include "city/handlers/Deposits.h"
#include "city/relay/Relay.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/server/HttpError.h"
#include "city/store/Characters.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

constexpr std::size_t LongestReport = 1000;

// The numbers mean nothing but this.
constexpr auto NobodyToReport = InquiryReportResponseCode::_9201;
constexpr auto TooManyReports = InquiryReportResponseCode::_9202;

// The first admission of the character decides. Who is nowhere gets an empty place, and the report
// is stored all the same.
std::string PlaceOf(const Call& call, std::string_view characterId) {
  for (const Admission& admission : call.Town.Relay().Admissions()) {
    if (admission.Who.CharacterId == characterId) return admission.Place;
  }
  return {};
}

// Nothing happens to anybody by it: a person reads it, and decides.
InquiryReportResponse Report(Call& call, const InquiryReportRequest& request) {
  const std::string& id = request.TargetId.Str();
  const auto target = FindCharacter(call, id);
  if (!target || id == OwnCharacter(call)) return {NobodyToReport};
  if (!IsParagraph(request.ReportText, LongestReport)) throw HttpError(400, "not a report");
  const auto self = FindCharacter(call, call.CharacterId);
  const std::string userId = target->Text("user_id"), reporter = self->Text("user_id");
  const std::string crowd = self->Text("crowd");
  // Thirty at once, and one more every ten minutes: nobody buries those of others.
  constexpr int Price = 10;
  // The deposit of the reporter comes first, and the wider one is asked only if it was granted. It
  // is skipped for a reporter whose crowd is their own user id.
  if (!call.Town.Deposits().Take("report " + call.CharacterId, call.Now, Price) ||
      (crowd != reporter && !TakeDeposit(call, "report"))) {
    return {TooManyReports};
  }
  std::string chat;
  for (const std::string& line : call.Town.Relay().LinesOf(userId, reporter)) chat += line + "\n";
  // Name, place and chat are copied as they are now, so the report keeps them when they change
  // later. The place is the reporter's, not the target's.
  call.Db.Run(
      "INSERT INTO reports (reported_at, user_id, name, by_user_id, text, place, chat) "
      "VALUES (?, ?, ?, ?, ?, ?, ?)",
      call.Now, userId, target->Text("name"), reporter, request.ReportText.View(),
      PlaceOf(call, call.CharacterId), chat);
  // The log names the crowd only; whom it was about and the text stay in the table.
  call.Town.ReportLog().Note("Somebody was reported by " + crowd + "; --reports shows it");
  return {};
}

}  // namespace

void AddInquiryHandlers(Handlers& handlers) {
  handlers.On(InquiryApi::InquiryReportPost, Report);
}

}  // namespace Zorvan
