/*
 * Opens dialogs and views of the app, turns the screen under them, and compares what is then drawn
 * with what the same form shows when it opens in that orientation. Shown makes the comparison
 * possible by writing the drawn parts of the open form as sorted lines of text. Turn waits until
 * the screen rests, while Resize returns at once, which lets a test put the change in the middle
 * of an opening, a closing or another change.
 */
#include <cmath>
#include <numeric>
#include <set>

#include "app/api/ops/item/StampCard.h"
#include "app/api/ops/shop/ShopRecords.h"
#include "app/core/MainSystem.h"
#include "app/economy/rewards/GenerateItemDialog.h"
#include "app/economy/rewards/StampCardView.h"
#include "app/economy/shop/ShopView.h"
#include "app/economy/shop/buying/ShopItemAcquisition.h"
#include "app/economy/shop/buying/ShopMultipleBuyDialog.h"
#include "app/economy/shop/currency/ElShopView.h"
#include "app/economy/shop/preview/ShopItemPreview.h"
#include "app/events/expo/report/StampCardReportEditView.h"
#include "app/live/flowerstand/FlowerStandMessageLayoutDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExchangeLineupController.h"
#include "app/masterdata/controllers/MasterRangeTipsPageController.h"
#include "app/masterdata/controllers/MasterShareCardController.h"
#include "app/masterdata/controllers/MasterStampCardController.h"
#include "app/social/ownprofile/SNSLinkEditDialog.h"
#include "app/social/profile/UserDialog.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/layout/TurningForm.h"
#include "app/ui/lists/RecyclingScroll.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/maps/FullMapView.h"
#include "app/world/maps/spots/MapIconSelectDialog.h"
#include "app/world/portals/tips/RangeTipsDialog.h"
#include "engine/assets/Template.h"
#include "engine/store/Database.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"
#include "tests/support/PlaceTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

class TurningFormTest : public PlaceTest {
 protected:
  static const MasterDataManager& Master() { return MasterDataManager::Current(); }
  static ViewManager& Views() { return *MainSystem::Instance()->ViewManager; }

  static void Resize(bool isLying) {
    Screen::Current().Resize(isLying ? 1920 : 1080, isLying ? 1080 : 1920);
  }
  void Turn(bool isLying) {
    Resize(isLying);
    AwaitRest(Me);
  }
  // What is drawn of the open form, and where. Lists use their rows in any order.
  static std::string Shown() {
    // Sorting makes the order of the drawn items irrelevant, and a multiset still keeps equal
    // lines, so a part drawn twice is noticed.
    std::multiset<std::string> shown;
    for (const CanvasItem& item : CanvasList::Current().DrawnItems()) {
      const SceneObject* part = item.Graphic->Owner();
      // The visible piece of the item: its placed area cut by the clip. A row scrolled out of its
      // list leaves nothing and is skipped below, as are invisible parts and those outside a
      // turning form.
      const Rect place = item.Place.Around(item.Area).Intersection(item.Clip);
      if (!part->GetInParents<TurningForm>() || place.IsEmpty() || item.Alpha == 0) continue;
      if (part->Name() == "Caret") continue;  // It blinks.
      std::string line = part->Name();
      // Whole numbers, so that tiny differences in the arithmetic of two layouts do not count.
      for (const float value : {place.X, place.Y, place.Width, place.Height})
        line += " " + std::to_string(std::lround(value));
      if (const auto* text = dynamic_cast<const Text*>(item.Graphic)) line += " " + text->GetText();
      const auto* control = part->GetInParents<Selectable>();
      if (control && !control->Reacts()) line += " (off)";
      // The cast gives null for a part without a control too, so one check is enough. The caret is
      // recorded by its position in the text, since its drawing was left out above.
      const auto* field = dynamic_cast<const InputField*>(control);
      if (field && field->IsEditing())
        line += " caret at " + std::to_string(field->CaretPosition());
      shown.insert(line + "\n");
    }
    return std::accumulate(shown.begin(), shown.end(), std::string());
  }

  Visitor& Me = Arrive();
};

TEST_F(TurningFormTest, AnOpenFormBecomesWhatItWouldBeIfItHadOpenedNow) {
  const Resident her = Out.AddResident("ハナ");
  Town().Edit([&](Database& db) {
    // Five links for the other resident's profile and twelve for the visitor, whose own list is
    // scrolled further down.
    for (const auto& [id, links] : {std::pair{her.CharacterId, 5}, {Me.CharacterId, 12}}) {
      for (int i = 0; i < links; ++i) {
        db.Run("INSERT INTO external_links (character_id, name, url, created_at) VALUES ('" + id +
               "', 'link " + std::to_string(i) + "', 'https://a.example', 1)");
      }
    }
  });
  const ShopPackage package{.MasterShopPackageId = 1, .PriceEl = 10, .BulkPurchaseCount = 9};
  // Being constexpr, these can be named in the lambdas below that capture nothing.
  constexpr std::int32_t hat = 4002, mirror = 6006;
  const struct {
    const char* Name;
    std::function<void()> Open;
    // What the user has done in it stays.
    std::function<void()> Use = [] {};
  } forms[] = {
      {"profile", [&] { UserDialog::Open({.CharacterId = her.CharacterId}); }},
      {"clothes", [] { ShopItemPreview::Open({.ItemId = hat}); }},
      {"furniture in the own room", [] { ShopItemPreview::Open({.ItemId = mirror}); },
       [&] {
         // The preview of the room needs time to appear; its camera button is the sign that it
         // has.
         Me.Tap("roomPreviewToggle");
         Me.WaitFor("cameraRotateBtn");
       }},
      {"package", [&] { ShopItemAcquisition::Open({.Package = package, .ItemId = hat}); }},
      {"many packages",
       [&] { ShopMultipleBuyDialog::Open({.Package = package, .ItemId = hat}); },
       [&] { Me.Press("itemValueSlider"); }},
      {"trade",
       [] {
         GenerateItemDialog::Open(
             {.Data = {.MasterData = Master().ExchangeLineup->Data().FirstOrNone()}});
       }},
      {"own links", [] { SNSLinkEditDialog::Open(); },
       [&] {
         // Scrolls the list and fills in a name, so that the turn has both a position and an
         // unsaved text to carry over.
         Me.Find<RecyclingScroll>("snsLinkList")->ScrollTo(3);
         Me.Type("snsLinkNameInputField", "mine");
       }},
      {"spot of a map",
       [] { MapIconSelectDialog::Open({.title = "gate", .text = "text", .spawnId = 1}); }},
      {"words on a flower stand",
       [] { UI::FlowerStandMessageLayoutDialog::Open({.message = "for you"}); },
       [&] { Me.Tap("alignBottomToggle"); }},
      {"tips",
       [] {
         RangeTipsDialog::Open({.GroupId = Master().RangeTipsPage->Data().FirstOrNone()->GroupId});
       },
       [&] { Me.Tap("rightArrow"); }},
      {"shop", [] { Views().AddViewAsync<ShopView>().Forget(); }, [&] { Me.Tap("myroomTab"); }},
      {"currency", [] { Views().AddViewAsync<ElShopView>().Forget(); }},
      {"stamp card",
       [] {
         const std::int32_t card = Master().StampCard->Data().FirstOrNone()->Id;
         Views().AddViewAsync<StampCardView>({.StampCard = {.MasterStampCardId = card}}).Forget();
       }},
      {"report",
       [] {
         const MasterShareCard* card = Master().ShareCard->Data().FirstOrNone();
         Views().AddViewAsync<StampCardReportEditView>({.MasterShareCard = card}).Forget();
       },
       [&] {
         Me.Tap("messageInputModeToggle");
         Me.Type("messageInput", "words");
       }},
      {"map", [] { FullMapView::OpenFullMapView(FullMapViewParam::OfCity(101)); },
       [&] { Me.Tap("zoomInButton"); }}};

  // The loop below counts on starting upright, since its first round opens the form without
  // turning first.
  Turn(false);
  for (const auto& form : forms) {
    SCOPED_TRACE(form.Name);
    std::string opened[2], turned[2];
    // The rounds depend on their order. The first opens upright and turns to lying, and the second
    // opens in the lying screen that the first left behind. It ends upright again, ready for the
    // next form.
    for (const bool isLying : {false, true}) {
      form.Open();
      AwaitRest(Me);
      form.Use();
      AwaitRest(Me);
      opened[isLying] = Shown();
      // Two empty texts would be equal as well, so a form that did not open has to fail here.
      EXPECT_NE(opened[isLying], "");
      Turn(!isLying);
      // Stored under the orientation it has now: the upright round fills opened[0] and turned[1],
      // the lying one opened[1] and turned[0].
      turned[!isLying] = Shown();
      // The forms open in different ways, as dialogs, as added views or as a view of their own, so
      // all three are cleared before the next round.
      MainSystem::Instance()->Dialog->CloseDialogAll();
      Views().ClearAdditiveStackAsync({}).Forget();
      if (Views().HasOtherView()) Views().BackViewAsync().Forget();
      AwaitRest(Me);
    }
    // Compared only after both rounds, because what was turned in one is measured against what was
    // opened in the other.
    for (const bool isLying : {false, true}) EXPECT_EQ(turned[isLying], opened[isLying]);
  }
}

TEST_F(TurningFormTest, ATurnMayComeAtAnyMoment) {
  SNSLinkEditDialog::Open();
  AwaitRest(Me);
  // This and the lying text are taken at rest and serve as the measure for the hurried turns
  // below.
  const std::string upright = Shown();
  Turn(true);
  const std::string lying = Shown();

  // Several within a frame.
  for (const bool isLying : {false, true, false}) Resize(isLying);
  AwaitRest(Me);
  EXPECT_EQ(Shown(), upright);
  // While a question lies over it.
  Me.Press("helpButton");
  AwaitRest(Me);
  // The form is covered when the screen changes, and the answer follows without waiting for rest.
  Resize(true);
  Me.Tap("okButton");
  AwaitRest(Me);
  EXPECT_EQ(Shown(), lying);
  // While it goes.
  Me.Press("closeButton");
  // A form on its way out must not be brought back by the turn, so nothing may be drawn
  // afterwards.
  Resize(false);
  AwaitRest(Me);
  EXPECT_EQ(Shown(), "");
  // While it comes, and waits for its list.
  SNSLinkEditDialog::Open();
  // The screen is upright when the form starts to open and lies before it is ready.
  Resize(true);
  AwaitRest(Me);
  EXPECT_EQ(Shown(), lying);
}

TEST_F(TurningFormTest, AFormWhoseOtherTemplateCannotBeReadStaysAsItIs) {
  // Answers for the lying template alone and gives nullopt for other keys, so the dialog still
  // opens from its upright one.
  Template::AddSource([](std::string_view key) -> std::optional<std::string> {
    if (key != "Dialog/LandscapeOkCancelDialog") return std::nullopt;
    // A title and nothing else: the message and the button of the dialog have no counterpart here.
    return "text titleText";
  });
  OkCancelDialog::OpenAsync({.Message = "Go?"}).Forget();
  AwaitRest(Me);
  Turn(true);
  // The failed turn must be reported exactly once; the exchange takes that report out of the list
  // while counting it.
  EXPECT_EQ(std::exchange(Me.Failures, {}).size(), 1u);
  // The upright form has to remain usable, with its message and its button, and not be left half
  // changed.
  EXPECT_TRUE(Me.IsTextShown("Go?"));
  EXPECT_TRUE(Me.CanPress("okButton"));
}

}  // namespace

}  // namespace Zorvan
