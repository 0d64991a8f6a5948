/*
 * Builds one row for each tutorial topic that has tips in the master data, and hands a tapped
 * topic to SettingPlayingController, which shows the tips in place of the list. Both share the
 * title text and the containers of this page. The back button therefore has two meanings, decided
 * by whether tips are open.
 */
#include "app/ui/settings/playing/PlayingPanelController.h"

#include "app/core/Constants.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterTutorialTipController.h"
#include "app/ui/UiTexts.h"
#include "app/ui/settings/playing/SettingPlayingController.h"
#include "app/ui/widgets/MenuRow.h"

namespace Zorvan {

namespace {

struct Topic {
  Constants::TutorialType Type;
  const char* Icon;
};

using enum Constants::TutorialType;
// The rows appear in this order.
constexpr Topic Topics[] = {{HowToPlay, "compass"},       {Myroom, "home"},
                            {MyroomOpen, "person-add"},   {City, "map"},
                            {VoiceToSerifu, "chat"},      {Gallery, "image"},
                            {MeetGreet, "people"},        {LiverRanking, "star-outline"},
                            {KaraokeFront, "mic"},        {KaraokeRoom, "music"},
                            {KaraokeSingleRoom, "music"}, {Halloween2023Event, "gift"}};

}  // namespace

void PlayingPanelController::OnCreate() {
  SetUpPage(Texts::PlayingText);
  _tutorialTips = Owner()->Add<SettingPlayingController>(_titleText, _rootContents, _tipsParent);
  PlaySe(Se::Popup);

  for (const Topic& topic : Topics) {
    const int type = static_cast<int>(topic.Type);
    const MasterTutorialTip* first = MasterDataManager::Current()
                                         .TutorialTip->GetOpeningRecordsByTutorialType(type)
                                         .FirstOrNone();
    // A topic without an opening record has no title to show, so it gets no row.
    if (!first) continue;
    MenuRow* row =
        MenuRow::Create(_tutorialButtons, "tutorialButton" + std::to_string(type), topic.Icon);
    // The lambda keeps a pointer to the record, not a copy, so the record has to outlive the row.
    row->Label()->Owner()->Add<LocalizedText>(
        [first] { return MasterTutorialTipExtensions::LocalizedTutorialTitle(*first).Str(); });
    // The title is read from the label at the tap, so the heading over the tips matches what the
    // row says at that moment.
    row->AddClickWithAnimation(
        [this, type, label = Ref(row->Label())] { _tutorialTips->Create(type, label->GetText()); });
  }
}

// The back key comes this way too, since EnterBackKey clicks the same button.
void PlayingPanelController::OnBackButtonClick() {
  _tutorialTips->IsOpen() ? _tutorialTips->CloseEvent() : SettingPage::OnBackButtonClick();
}

}  // namespace Zorvan
