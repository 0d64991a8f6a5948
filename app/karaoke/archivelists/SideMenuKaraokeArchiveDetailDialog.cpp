/*
 * Fills the dialog for one uploaded recording from the list row and the detail it is opened with,
 * and sends changes of its two switches to the city. Initialize copies both records into _archive,
 * and each Show method then fills its own part from there. One request carries the privacy status
 * and the rating flag together, so _privacyStatus and _showRating keep the last known values and a
 * switch sends the other's value along with its own. EditAsync moves them on only after the
 * request has succeeded.
 */
#include "app/karaoke/archivelists/SideMenuKaraokeArchiveDetailDialog.h"

#include <algorithm>

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archivelists/KaraokeArchiveSongTexts.h"
#include "app/karaoke/catalogue/KaraokePlace.h"
#include "app/masterdata/controllers/MasterKaraokeRankingController.h"
#include "app/text/LocalizedText.h"
#include "app/ui/lists/ListNotice.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

using ArchivePlace = Box<KaraokeArchiveAdminDetailResponseArchiveRankingRanking>;

// The city sends score, views and votes in this order.
ArchivePlace PlaceAt(const KaraokeArchiveAdminDetailResponseArchiveRanking& ranking,
                     std::size_t index) {
  // Fewer than three places may come, so an index past the end gives an empty place instead of
  // reading outside the list. With two entries, index 2 for the votes shows a dash and the number
  // 0.
  return index < ranking.Rankings.size() ? ranking.Rankings[index].Ranking : ArchivePlace();
}
std::string RankText(const ArchivePlace& place) {
  return place ? std::to_string(place->Rank) : "-";
}
std::string ValueText(const ArchivePlace& place) {
  return KaraokeArchiveInfoDialog::FormatNumText(place ? place->Value : 0);
}

}  // namespace

void SideMenuKaraokeArchiveDetailDialog::Initialize(const Argument& argument) {
  // The Show methods and EditAsync read these members and not the argument, so they have to be set
  // before the calls below.
  _archive = argument;
  _privacyStatus = argument.DetailData.PrivacyStatus;
  _showRating = argument.DetailData.ShowRating;
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  ShowArchive();
  ShowSwitches();
  SetUpHelp();
  ShowRanking();
  ShowFanHistory();
}

void SideMenuKaraokeArchiveDetailDialog::ShowArchive() {
  const KaraokeArchiveAdminListResponseResult& data = _archive.Data;
  const auto numText = KaraokeArchiveInfoDialog::FormatNumText;
  KaraokeArchiveSongTexts::Show(data.MasterKaraokeSongId, _titleText, _composerText, _coverImage);
  _dayText->SetText(Texts::KaraokeUploadedText({data.UploadedAt}));
  _archiveIdText->SetText(
      Texts::KaraokeArchiveIdText({_archive.DetailData.KaraokeArchiveRecordId}));
  _viewText->SetText(Texts::KaraokeAllViewsText({numText(data.ViewCount)}));
  _voteText->SetText(Texts::KaraokeAllVotesText({numText(data.VoteCount)}));
  _favoriteText->SetText(Texts::KaraokeLikeCountText({numText(data.LikeCount)}));
}

// --- Who may hear it, and whether they see the score.

void SideMenuKaraokeArchiveDetailDialog::ShowSwitches() {
  using enum EnumKaraokeArchivePrivacyStatus;
  const EnumKaraokeArchivePrivacyStatus status = _archive.Data.PrivacyStatus;
  LocalizedText::Show(_publicCaption, Texts::KaraokePublishText);
  LocalizedText::Show(_scoringCaption, Texts::KaraokeShowScoreText);
  LocalizedText::Show(_stopObjectParent, Texts::KaraokeStoppedInfoText);
  // The notice and the switch exclude each other: the second condition is the exact opposite of
  // the first. Without a privacy status in the detail the notice stays hidden, and the switch
  // shows as off whatever the list row says.
  _stopObjectParent->SetActive(_privacyStatus && status == STOPPED);
  _publicStateParent->SetActive(!_privacyStatus || status != STOPPED);
  // Both switches are set without notifying, so that showing the present state doesn't count as a
  // change and send an edit.
  _publicToggle->SetIsOnWithoutNotify(_privacyStatus && status == PUBLIC);
  _scoringToggle->SetIsOnWithoutNotify(_showRating);
  // A missing score and a score of 0 are treated alike: there is nothing to show, so the switch
  // can't be moved.
  _scoringToggle->SetInteractable(_archive.DetailData.Score.value_or(0) != 0);

  _publicToggle->OnValueChanged.AddListener([this](bool isOn) {
    EditAsync(_publicToggle.Get(), isOn ? PUBLIC : PRIVATE, _showRating).Forget();
  });
  _scoringToggle->OnValueChanged.AddListener([this](bool isOn) {
    if (_privacyStatus) EditAsync(_scoringToggle.Get(), *_privacyStatus, isOn).Forget();
  });
}

// The city knows that a recording which it has stopped comes back as it is.
Task<> SideMenuKaraokeArchiveDetailDialog::EditAsync(Ref<Toggle> toggle,
                                                     EnumKaraokeArchivePrivacyStatus status,
                                                     bool showRating) {
  // The toggle has already moved when this starts, so a failure has to turn it back. That happens
  // without notifying, because the listener would otherwise send a second edit for the reversal.
  try {
    co_await NetworkClientKaraoke::Current().KaraokeArchiveAdminEditAsync(
        _archive.Data.KaraokeArchiveRecordId,
        static_cast<EnumKaraokeArchiveAdminEditPrivacyStatus>(status), showRating);
  } catch (...) {
    // Nobody must take a recording for hidden that everybody can still hear.
    if (toggle) toggle->SetIsOnWithoutNotify(!toggle->IsOn());
    // Thrown on so that the two members below keep the values from before the failed request.
    throw;
  }
  _privacyStatus = status;
  _showRating = showRating;
}

void SideMenuKaraokeArchiveDetailDialog::SetUpHelp() {
  // The shield starts hidden, ExplainSwitch brings it up, and a click on it puts it away again.
  _shieldButton->SetActive(false);
  _shieldButton->OnClick.AddListener([this] { _shieldButton->SetActive(false); });
  _publicHelpButton->AddClickWithAnimation(
      [this] { ExplainSwitch(Texts::KaraokeArchivePublicExplanationText()); }, Se::Select);
  _scoringHelpButton->AddClickWithAnimation(
      [this] { ExplainSwitch(Texts::KaraokeScorePublicExplanationText()); }, Se::Select);
}

void SideMenuKaraokeArchiveDetailDialog::ExplainSwitch(const std::string& text) {
  // Both help buttons share this one text element, so each call replaces what the other has left
  // there.
  _helpText->SetText(text);
  _shieldButton->SetActive(true);
}

// --- How it does.

void SideMenuKaraokeArchiveDetailDialog::ShowRanking() {
  LocalizedText::Show(_rankingCaption, Texts::KaraokeRankingTitleText);
  LocalizedText::Show(_rankingNoneObject, Texts::KaraokeNoPlaceText);
  const auto& ranking = _archive.DetailData.ArchiveRanking;
  const MasterKaraokeRanking* period =
      ranking ? MasterDataManager::Current().KaraokeRanking->GetRecordById(
                    ranking->MasterKaraokeRankingId)
              : nullptr;
  // A missing ranking, an id without a master record and a term that isn't open all end in the
  // same notice. Past the return below, ranking and period are both known to be there, which is
  // why they are used without further checks.
  const bool isOpen = period && OpenTermExtension::IsOpen(*period);
  _rankingTextParent->SetActive(isOpen);
  _rankingNoneObject->SetActive(!isOpen);
  if (!isOpen) return;

  const ArchivePlace byScore = PlaceAt(*ranking, 0), byViews = PlaceAt(*ranking, 1),
                     byVotes = PlaceAt(*ranking, 2);
  std::optional<float> score = _archive.DetailData.Score;
  // The place carries the score as a whole number with a scale: a Value of 95125 with a Scale of
  // 1000 becomes 95.125. A scale below 1 counts as 1, so nothing is divided by zero. Without a
  // place, the score from the detail stays.
  if (byScore) {
    score = static_cast<float>(byScore->Value) / static_cast<float>(std::max(byScore->Scale, 1));
  }
  // From here on 0 means the same as no score. The comparison is false for an empty optional, so
  // it needs no check of its own.
  if (score == 0.f) score.reset();
  _aggregationText->SetText(Texts::KaraokeRankingUntilText({period->CloseAt}));
  _scoreRankingText->SetText(
      Texts::KaraokeScorePlaceText({RankText(byScore), KaraokePlace::ScoreText(score, "{0:F3}")}));
  _fanText->SetText(Texts::KaraokeSupportPlaceText({RankText(byVotes), ValueText(byVotes)}));
  _viewCountText->SetText(Texts::KaraokeViewPlaceText({RankText(byViews), ValueText(byViews)}));
}

void SideMenuKaraokeArchiveDetailDialog::ShowFanHistory() {
  LocalizedText::Show(_fanListCaption, Texts::KaraokeSupportersText);
  std::vector<SideMenuKaraokeArchiveFanHistoryData> votes;
  for (const auto& vote : _archive.DetailData.VoteHistory) votes.push_back({vote});
  // Rows are built with their line on, and only the last one loses it. The check is needed because
  // back() on an empty vector is undefined.
  if (!votes.empty()) votes.back().ShowLineObject = false;
  ListNotice::Show(_fanListScrollController->Owner(),
                   votes.empty() ? ListState::Empty : ListState::Filled,
                   {Texts::KaraokeNoSupportersText, "ticket"});
  // The move comes last, since the notice above still has to ask whether there are votes.
  _fanListScrollController->Refill(std::move(votes));
}

}  // namespace Zorvan
