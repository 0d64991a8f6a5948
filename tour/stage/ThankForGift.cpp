/*
 * Answers a waiting gift by working the app's own buttons, as a user would. ThankForGift looks for
 * a gift that awaits a dance, then for one that awaits a photo, and hands the work to Thanks.
 * There each step waits for its button or condition, and the first that fails ends the chain. App
 * state is read through the performer's In, while the caller's pass lets time go by between tries.
 */
#include "tour/stage/ThankForGift.h"

#include <algorithm>

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/PlayerDataManager.h"
#include "app/live/gifts/LiverGiftView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/media/album/AlbumFolder.h"
#include "app/user/SignedIn.h"
#include "engine/core/SceneManager.h"
#include "engine/drive/AppDriver.h"

namespace Zorvan {

namespace {

// Whether somebody still waits for this answer to the gift.
bool IsAwaited(const GiftDetail& detail, EnumGiftType answer) {
  // A gift without a master record counts as not awaited.
  const auto* gift =
      MasterDataManager::Current().LiverGift->TryGetRecordByItemId(detail.Gift.MasterLiverGiftId);
  // A photo would reach nobody there.
  const bool isLost = answer == EnumGiftType::PHOTO_ITEM && detail.Gift.FromCharacterIsDeleted;
  return gift && gift->GiftType == answer && !detail.Gift.HasExhausted && !isLost;
}

// As a tap on its row does, however far down that is. False while the list loads.
bool ChooseGift(EnumGiftType answer) {
  const auto* view = App::Current().Scenes().FindFirst<LiverGiftView>();
  const auto* list = view ? view->GetInChildren<LoopList<LiverGiftScrollItem>>(true) : nullptr;
  // False makes Comes ask again, so a list that is not there yet is simply waited for.
  if (!list) return false;
  const auto& rows = list->Rows();
  const auto row = std::ranges::find_if(rows, [answer](const LiverGiftScrollData& each) {
    return IsAwaited(each.GiftDetail, answer);
  });
  if (row == rows.end()) return false;
  // A copy, so that the data outlives any change the callback makes to the rows.
  const LiverGiftScrollData chosen = *row;
  chosen.OnSelected(chosen.GiftDetail);
  return true;
}

class Thanks {
 public:
  // Both arguments are kept as references and must outlive this object.
  Thanks(AppDriver& performer, const std::function<void(double)>& pass)
      : _performer(performer), _pass(pass) {}

  bool Dance() const {
    return Choose(EnumGiftType::SEQUENTIAL_EMOTE) && Press("emotePlayButton") && Press("okButton");
  }
  bool SendPhoto() const {
    // Read before she turns, so that the second Face can restore it whether or not the photo
    // succeeds.
    const Quaternion ahead = _performer.In(
        [] { return PlayerDataManager::Current().PlayerCharacter->Owner()->Rotation(); });
    // Else the microphone would hide her face.
    Face(ahead * Quaternion::FromEuler({0, 30, 0}));
    const bool isTaken = TakeSelfie();
    Face(ahead);
    return isTaken && Choose(EnumGiftType::PHOTO_ITEM) && Press("AlbumScrollCell(Clone)") &&
           Press("okButton");
  }

 private:
  static constexpr double Beat = 0.05;
  // More than the dance takes, or a photo without a graphics card.
  static constexpr double Patience = 30;

  // Tries first and waits after, so what is ready costs no time. Otherwise it tries about 600
  // times, 30 / 0.05, before it gives up. Only the time handed to pass counts towards the limit.
  bool Comes(const std::function<bool()>& what) const {
    for (double waited = 0; waited < Patience; waited += Beat) {
      if (_performer.In(what)) return true;
      _pass(Beat);
    }
    return false;
  }
  bool Press(const char* button) const {
    const bool isThere = Comes([&] { return _performer.CanPress(button); });
    if (isThere) _performer.Press(button);
    return isThere;
  }
  // The press opens the list; the choice is then retried until a fitting row is there.
  bool Choose(EnumGiftType answer) const {
    return Press("LiverGiftButton/button") && Comes([answer] { return ChooseGift(answer); });
  }
  void Face(Quaternion way) const {
    _performer.In([way] {
      const Ref<CharacterBase> body = PlayerDataManager::Current().PlayerCharacter;
      if (body) body->AvatarController()->SetPosAndRot(body->Owner()->Position(), way);
    });
  }
  bool TakeSelfie() const {
    if (!Press("CameraButton/button") || !Press("selfieButton/button")) return false;
    // The camera comes round to her face.
    _pass(1);
    // Does not go through In by itself: the first call is wrapped below, and Comes wraps the later
    // ones. An empty album gives an empty string, so a first photo also counts as a change.
    const auto newest = [] {
      const auto photos = AlbumFolder::Current().Photos();
      return photos.empty() ? std::string() : photos.front();
    };
    // Must be read before the capture, or the new photo could be taken for the old one.
    const std::string last = _performer.In(newest);
    return Press("captureButton") && Comes([&] { return newest() != last; }) &&
           Press("CameraView(Clone)/backButton");
  }

  AppDriver& _performer;
  const std::function<void(double)>& _pass;
};

}  // namespace

bool ThankForGift(AppDriver& performer, const std::function<void(double)>& pass) {
  const auto isAwaited = [&](EnumGiftType answer) {
    return performer.In([answer] {
      return std::ranges::any_of(
          SignedIn::Character().GiftInventory.ReceivedGifts(),
          [answer](const GiftDetail& gift) { return IsAwaited(gift, answer); });
    });
  };
  const bool wantsDance = isAwaited(EnumGiftType::SEQUENTIAL_EMOTE);
  // A dance goes first when both kinds are awaited; the photo is then left for a later call.
  if (!wantsDance && !isAwaited(EnumGiftType::PHOTO_ITEM)) return false;
  // Nothing has been opened yet, so there is nothing to close on this way out.
  if (!performer.CanPress("LiverGiftButton/button")) return false;
  const Thanks thanks(performer, pass);
  if (wantsDance ? thanks.Dance() : thanks.SendPhoto()) return true;
  // What still lies open would keep her from all that follows.
  for (int open = 0; open < 3 && !performer.CanPress("LiverGiftButton/button"); ++open) {
    performer.PressBack();
    pass(2);
  }
  return false;
}

}  // namespace Zorvan
