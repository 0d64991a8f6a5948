#pragma once

#include "app/api/ops/item/StampCard.h"
#include "app/events/expo/doctor/DoctorSpeech.h"
#include "app/events/expo/doctor/TelopController.h"
#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

struct MasterShareCard;
struct MasterStampCard;
struct MasterStampCardPage;

// How far the visitor has come with the stamps of the Expo and the report on them.
enum class StampCardProgress {
  StampCardUnfinished,
  StampCardFinished,
  ReportCreated,  // it lacks its picture
  ReportFinished,
};

// The professor talks with a visitor about their stamps, has them make a report when they have all,
// rewards the first one, and offers to share it.
class ZivazDoctorInteractView : public UIViewBase, public LandscapeSupportedView {
 public:
  struct Params {
    Ref<SceneObject> Doctor;
    // Ends with the view.
    Zorvan::CompletionSource<> CompletionSource;
  };

  bool IsCachedView() const override { return true; }
  bool TakesWorldTaps() const override { return true; }
  // He wants an answer first.
  bool CanCloseView() const override { return _backButton->Owner()->IsActiveSelf(); }
  void BeginView() override;
  Task<> EndViewAsync(CancelToken token) override;
  void Format() override;

 protected:
  void OnCreate() override;
  Task<> InitAsync(const Params& params, CancelToken token);
  void OnAppFocused(bool focused) override {
    if (focused) _focusRegained.Publish();
  }

 private:
  using Chat = Task<> (ZivazDoctorInteractView::*)();

  void AddChoice(Button* button, Chat chat, LocalizedText::CatalogueText caption,
                 const char* sound = Se::Select);
  // These and no others; without the way out he waits for an answer.
  void Offer(std::initializer_list<Button*> choices, bool mayLeave);
  // Whatever goes wrong in it, the visitor can leave.
  Task<> PlayAsync(Chat chat);

  Task<StampCardProgress> JudgeProgressAsync(CancelToken token);
  std::string TextOf(const std::string& key) const;
  bool HasStamp(const MasterStampCardPage& page) const;
  // Nothing when the city has no such line.
  Task<> SayAsync(const std::string& key, bool hasNextMessage);
  Task<> SayAllAsync(std::initializer_list<const char*> keys);

  std::string FirstLine() const;
  Task<> TalkAsync();
  Task<> RestartTutorialAsync();

  Task<> EditReportAsync();
  Task<> ContinueEditReportAsync();
  Task<> CancelEditReportAsync();
  Task<> ShowReportSavedMessagesAsync();
  // Whether there was something new in it.
  Task<bool> ShowSaveRewardAsync();
  bool OwnsSaveReward() const;
  Task<> ShowEpilogueAsync();
  Task<> ShowShareReportConfirmAsync();
  Task<> DoShareAsync();
  Task<> DoShareLaterAsync();
  // He is done. Whoever goes on tapping leaves, as in every other talk.
  Task<> SeeOffAsync();

  CompletionSource<> _completionSource;
  const MasterShareCard* _masterShareCard = nullptr;
  const MasterStampCard* _masterStampCard = nullptr;
  // None without the binder.
  Box<StampCard> _stampCard;
  StampCardProgress _stampCardProgress = StampCardProgress::StampCardUnfinished;
  Subject<> _focusRegained;

  ELEMENT(DoctorSpeech, _doctorSpeech);
  ELEMENT(Button, _editReportButton);
  ELEMENT(Button, _restartTutorialButton);
  ELEMENT(Button, _shareNowButton);
  ELEMENT(Button, _shareLaterButton);
  ELEMENT(Button, _continueEditReportButton);
  ELEMENT(Button, _cancelEditReportButton);
  ELEMENT(TelopController, _telopController);
};

}  // namespace Zorvan
