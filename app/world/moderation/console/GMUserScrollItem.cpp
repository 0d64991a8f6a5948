/*
 * One row of the console, with kick, mute and move for the user it shows. Kick and mute differ
 * only in the callback they name, so Offer sets them up alike, while a move first has to turn the
 * typed spawn point into an area and a session name. All of them end in ConfirmAsync, which asks
 * the moderator and then calls the row's callback. The typed text also drives a list of suggested
 * spawn points.
 */
#include "app/world/moderation/console/GMUserScrollItem.h"

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/ui/dialogs/CarefulQuestion.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "app/world/areas/PublicAreaService.h"
#include "app/world/areas/scenes/CityScene.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "engine/text/Plain.h"

namespace Zorvan {

namespace {

// Empty text counts as blank too, since the search then finds nothing.
bool IsBlank(std::string_view text) {
  return text.find_first_not_of(" \t") == text.npos;
}

// Compares ids as decimal text: "12" gives 12, 120 and 1234, but not 312.
std::vector<std::string> SpawnPointsBeginningWith(const std::string& text) {
  return MasterDataManager::Current()
      .SpawnPoint->Data()
      .Select([](const MasterSpawnPoint* point) { return std::to_string(point->Id); })
      .Where([text](const std::string& id) { return id.starts_with(text); })
      .ToList();
}

// None for a kind of place that nobody can be moved to from here.
std::optional<std::string> SessionNameOf(const MasterArea& area, const SceneParam& param) {
  if (dynamic_cast<const CityScene::SceneParams*>(&param)) {
    // A city's session name is derived from the area's id; other places bring theirs in the
    // arrival parameters.
    return PublicAreaService::GetMasterAreaAuthSessionName(std::to_string(area.Id));
  }
  if (const auto* arrival = dynamic_cast<const AreaArrivalParams*>(&param)) {
    // An empty name falls through to none, and the moderator is told that the area is not
    // supported.
    if (!arrival->SessionName().empty()) return arrival->SessionName();
  }
  return std::nullopt;
}

void Tell(std::string message) {
  OkCancelDialog::Open({.Message = std::move(message)});
}

}  // namespace

void GMUserScrollItem::OnCreate() {
  using Data = GMUserScrollData;
  Offer(*_kickButton, Texts::GmKickText(), Texts::GmKickQuestionText(), &Data::OnKick);
  Offer(*_muteOnButton, Texts::GmMuteText(), Texts::GmMuteQuestionText(), &Data::OnMuteOn);
  Offer(*_muteOffButton, Texts::GmUnmuteText(), Texts::GmUnmuteQuestionText(), &Data::OnMuteOff);
  _moveButton->SetLabel(Texts::GmMoveText());
  _moveButton->AddClickWithAnimation([this] { OnMove(); }, Se::Ok);
  _spawnPointInput->SetPlaceholderText(Texts::GmSpawnPointText());
  _spawnPointInput->OnValueChanged.AddListener(
      [this](const std::string& text) { OnInputValueChanged(text); });
  // Starting to edit counts as a change, so that an empty field offers the last submitted spawn
  // point before anything is typed.
  _spawnPointInput->OnBeginEdit.AddListener(
      [this](BeginEditReason) { OnInputValueChanged(_spawnPointInput->GetText()); });
  _spawnPointSuggestion->OnValueChanged.AddListener([this](int at) { OnSuggestionChanged(at); });
}

void GMUserScrollItem::Offer(Button& button, std::string label, std::string question,
                             GMUserScrollData::Action GMUserScrollData::*action) {
  button.SetLabel(label);
  // The row is a parameter and not captured, because this item shows one user after another;
  // ConfirmAsync supplies the one that was asked about.
  const Deed deed = [action](const GMUserScrollData& row) { (row.*action)(row.UserId); };
  button.AddClickWithAnimation([=, this] { ConfirmAsync(question, label, deed).Forget(); }, Se::Ok);
}

void GMUserScrollItem::OnUpdateItemData(const GMUserScrollData& data) {
  _name->SetPlainText(data.UserName);
  _userIdLbl->SetPlainText(data.UserId);
  // Moderators cannot kick or mute themselves, but they can still move themselves.
  for (Button* button : {_kickButton.Get(), _muteOnButton.Get(), _muteOffButton.Get()}) {
    button->SetInteractable(data.UserId != SignedIn::User().ID());
  }
  // Text typed for the user shown before must not carry over. Without notification, since
  // OnInputValueChanged could otherwise fill the suggestions at once.
  _spawnPointInput->SetTextWithoutNotify("");
  _spawnPointSuggestion->ClearOptions();
  _spawnPointSuggestion->SetInteractable(false);
  _moveButton->SetInteractable(false);
}

// The list does not drop down by itself: it would take the keyboard from the field.
void GMUserScrollItem::OnInputValueChanged(const std::string& text) {
  // Any text that is not blank enables the button; whether it names a real spawn point is checked
  // in OnMove.
  _moveButton->SetInteractable(!IsBlank(text));
  std::vector<std::string> options;
  if (!IsBlank(text)) {
    options = SpawnPointsBeginningWith(text);
  } else if (Row() && !Row()->LastSubmitSpawnPointId.empty()) {
    options = {Row()->LastSubmitSpawnPointId};
  }
  _spawnPointSuggestion->ClearOptions();
  _spawnPointSuggestion->SetInteractable(!options.empty());
  if (options.empty()) return;
  // Chosen at first, so that every real choice is a change.
  options.emplace_back();
  _spawnPointSuggestion->AddOptions(options);
  // Points at the blank entry just added. With 12 and 120 as matches the options are 12, 120 and
  // blank, and the value is 2, so picking 12 changes it to 0.
  _spawnPointSuggestion->SetValueWithoutNotify(static_cast<int>(options.size()) - 1);
}

void GMUserScrollItem::OnSuggestionChanged(int index) {
  const std::string id = _spawnPointSuggestion->Options().at(index).Text;
  // The blank entry is no choice. Setting the text notifies, so the suggestions are narrowed to
  // ids that begin with the chosen one.
  if (!IsBlank(id)) _spawnPointInput->SetText(id);
}

void GMUserScrollItem::OnMove() {
  const auto id = StringExtensions::ParseNumber<std::int32_t>(_spawnPointInput->GetText());
  // Text that is no number gives no id, and so no warp; it gets the same message as an unknown
  // spawn point.
  const auto warp = id ? WarpParamsBuilder::TryBuildWarpParam(*id) : std::nullopt;
  if (!warp || !warp->Param) return Tell(Texts::GmWrongSpawnPointText());
  const MasterArea& area = *MasterDataManager::Current().TryGetAreaRecordBySpawnPointId(*id);
  // Worked out before the question, so the moderator is not asked to confirm a move that could not
  // be sent.
  const std::optional<std::string> session = SessionNameOf(area, *warp->Param);
  if (!session) return Tell(Texts::GmUnsupportedAreaText());
  ConfirmAsync(
      Texts::GmMoveQuestionText({MasterAreaExtensions::LocalizedName(area)}), Texts::GmMoveText(),
      [session, id](const GMUserScrollData& row) { row.OnMove(row.UserId, *session, *id); })
      .Forget();
}

// The question stays when the list fills itself anew, and its answer counts for whom it names.
Task<> GMUserScrollItem::ConfirmAsync(std::string question, std::string okLabel, Deed deed) {
  if (IsDestroyed() || !Row()) co_return;
  // Copied before the wait, because the item may show another user by the time the answer comes.
  const GMUserScrollData row = *Row();
  const auto answer = co_await CarefulQuestion::AskAsync(
      {.Message = Plain(row.UserName) + "(" + Plain(row.UserId) + ")\n" + question,
       .OKButtonText = okLabel});
  // From here on only the coroutine's own copies are used, so the item itself may be gone.
  if (answer.SelectOK) deed(row);
}

}  // namespace Zorvan
