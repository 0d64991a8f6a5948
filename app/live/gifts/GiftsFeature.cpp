/*
 * Plugs gifts and flower stands into the app. AddGiftsFeature fills the gift kinds and hands
 * controls, menu entries, a settings page and handlers to the registries that own them. Attach,
 * WriteOnBoards and OpenReceivedGifts are passed on as callbacks, so they run when those
 * registries call them and not during the setup.
 */
#include "app/live/gifts/GiftsFeature.h"

#include "app/core/MainSystem.h"
#include "app/live/LiveTexts.h"
#include "app/live/flowerstand/FlowerStandMessageBoardMessageSetter.h"
#include "app/live/flowerstand/FlowerStandMessageBoardRenderer.h"
#include "app/live/flowerstand/FlowerStandPresentFlow.h"
#include "app/live/gifts/GiftIconController.h"
#include "app/live/gifts/GiftKinds.h"
#include "app/live/gifts/LiverGiftButton.h"
#include "app/live/gifts/LiverGiftView.h"
#include "app/live/gifts/SentGiftObserver.h"
#include "app/live/gifts/SideMenuGiftManagementView.h"
#include "app/live/income/IncomeHistory.h"
#include "app/live/visitors/SideMenuOfficialUserVisitorInfoButton.h"
#include "app/realtime/avatars/MemberParts.h"
#include "app/realtime/avatars/NetworkAvatarNameplateSource.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "app/room/items/InteriorController.h"
#include "app/social/profile/VisitorSummaryHolder.h"
#include "app/ui/UiTexts.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/settings/SettingExtensions.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"
#include "app/ui/sidemenu/SideMenuManagementView.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

namespace {

// Each published id goes to SetFocusing, the empty one too, which LiverGiftView publishes when an
// answer has ended.
void ThankBy(NetworkAvatarModel& performer) {
  LiverGiftView::OnSequentialEmoteTargetChanged().Subscribe(
      &performer,
      [&performer](const std::string& characterId) { performer.SetFocusing(characterId); });
}

// What a performer sees over the heads of the others.
void TellOfVisits(NetworkAvatarModel& member) {
  // The nameplate is given a pointer to this holder's stream and not a copy, so the holder has to
  // stay for as long as the nameplate reads from it. Without a view or a nameplate, the holder is
  // there but nothing shows it.
  auto* holder = member.Owner()->GetOrAdd<VisitorSummaryHolder>();
  auto* view = member.Get<NetworkAvatarView>();
  if (view && view->NameplateSource()) {
    view->NameplateSource()->SetVisitorSummary(&holder->VisitorSummaryObservable());
  }
}

void Attach(NetworkAvatarModel& member, MemberKind kind) {
  // Asked once, when the member is attached. The player's own avatar gets a SentGiftObserver
  // whether or not the player performs; other members get something only if the player is a
  // performer.
  const bool isPerformer = SignedIn::Character().IsLiver();
  if (kind == MemberKind::Player) {
    member.Owner()->GetOrAdd<SentGiftObserver>();
    if (isPerformer) ThankBy(member);
  } else if (kind == MemberKind::Remote && isPerformer) {
    TellOfVisits(member);
  }
}

void WriteOnBoards(InteriorController& item, const GiftedItemInfo& gift) {
  // A gift with a photo is left out even if it also has a message.
  if (!gift.MessageInfo || !gift.PhotoUrl.IsEmpty()) return;
  item.Owner()->GetOrAdd<UI::FlowerStandMessageBoardMessageSetter>()->SetGiftMessageInfo(
      *gift.MessageInfo);
}

// A kind without an Answer does nothing on a tap, since LiverGiftView::OnGiftSelected looks for
// one before it calls.
void AddKinds() {
  using enum EnumGiftType;
  GiftKinds::Add({.Type = ITEM, .Explanation = Texts::GiftMessageText1});
  GiftKinds::Add({.Type = MESSAGE_ITEM, .Explanation = Texts::GiftMessageText1});
  GiftKinds::Add({.Type = ONCE_EMOTE, .Explanation = Texts::GiftMessageText3});
  GiftKinds::Add({.Type = SEQUENTIAL_EMOTE, .Answer = &LiverGiftView::AnswerByEmote});
  // IsAnsweredByPhoto is also what makes a row unusable once the giver's account is deleted, and
  // what ProcessPhotoUploadAsync checks before it opens the album.
  GiftKinds::Add({.Type = PHOTO_ITEM,
                  .Explanation = Texts::GiftMessageText2,
                  .Answer = &LiverGiftView::AnswerByPhoto,
                  .IsAnsweredByPhoto = true});
  // They are added although they bring nothing with them: a type that is missing would be taken
  // for ITEM by GiftKinds::Of, and would get its explanation.
  for (const EnumGiftType onlySeen : {INDIVIDUAL_NFT, COMMON_NFT, NOTHING})
    GiftKinds::Add({.Type = onlySeen});
}

Task<> OpenReceivedGifts() {
  co_await MainSystem::Instance()->ViewManager->ChangeViewAsync<SideMenuGiftManagementView>();
}

}  // namespace

void AddGiftsFeature(MainSystem& mainSystem) {
  AddKinds();
  ComponentKinds::Add<GiftIconController>("GiftIconController");
  MemberParts::Add(Attach);
  mainSystem.GlobalUIManager->AddControl<LiverGiftButton>(ControlType::LiverGift,
                                                          ControlPlace::Right);
  mainSystem.GlobalUIManager->SideMenu().AddEntry<SideMenuOfficialUserVisitorInfoButton>(
      {.Icon = "broadcast", .Caption = Texts::StreamMenuButtonText, .Place = 140});
  mainSystem.FlowerStandMessageBoardRenderer =
      mainSystem.Owner()->Add<UI::FlowerStandMessageBoardRenderer>();
  // Whoever opens the screen needs to know only FlowerStandParam; the flow behind it is chosen
  // here.
  SharedScreen<FlowerStandParam>::Provide([](FlowerStandParam param) {
    return FlowerStandPresentFlow::SendFlowerStandAsync(param.TargetCharacterId.Str(),
                                                        param.ItemDetails);
  });
  InteriorController::AddGiftHandler(WriteOnBoards);
  // The condition is a function, so it can be asked again for whoever is signed in by then,
  // instead of being settled during the setup.
  SettingExtensions::Current().AddPage<IncomeHistory>(
      {SettingSection::Account, 20, "incomeHistoryButton", "gift", Texts::IncomeHistoryTitleText,
       [] { return SignedIn::Character().IsLiver(); }});
  SideMenuManagementView::AddPage(SideMenuManagementView::Page::Gift, OpenReceivedGifts);
}

}  // namespace Zorvan
