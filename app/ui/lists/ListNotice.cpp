/*
 * Says in the place of a list's rows that it loads, is empty or has failed. Show finds or makes
 * one notice per list object and sets its parts anew from the state, so a later call with a filled
 * list hides what an earlier one showed.
 */
#include "app/ui/lists/ListNotice.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/loading/LateFadeIn.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/Template.h"

namespace Zorvan {

namespace {

constexpr const char* NoticeName = "ListNotice";
const EmptyNotice Failure{Texts::AnErrorHasOccurredPleaseTryAgainText, "warning"};

}  // namespace

void ListNotice::OnCreate() {
  _spinner->Owner()->Add<LateFadeIn>();
  LocalizedText::Show(_retryButton->Label(), Texts::RetryText);
  _retryButton->AddClickWithAnimation(
      [this] {
        // The new try gives the notice another one.
        const std::function<void()> tryAgain = _tryAgain;
        tryAgain();
      },
      Se::Ok);
}

void ListNotice::Show(SceneObject* list, ListState state, const EmptyNotice& nothingHere,
                      std::function<void()> tryAgain) {
  // A failure without a way to try again counts as nothing to say: the text, button and spinner
  // stay hidden.
  const bool hasFailed = state == ListState::Failed && tryAgain;
  const EmptyNotice& said = hasFailed ? Failure : nothingHere;
  const bool isEmpty = hasFailed || (state == ListState::Empty && said.Text);
  const bool isLoading = state == ListState::Loading;
  SceneObject* made = list->FindChild(NoticeName);
  // A notice that exists must still go on from here, as the lines below are what hides it.
  if (!made && !isEmpty && !isLoading) return;
  auto* notice =
      made ? made->Get<ListNotice>() : Template::Instantiate<ListNotice>(NoticeName, list);
  // The next call looks for the notice by this name; without it a second one would be made.
  notice->Owner()->SetName(NoticeName);
  if (isEmpty) LocalizedText::Show(notice->_noticeText, said.Text);
  notice->_noticeIcon->SetIcon(said.Icon);
  notice->_noticeIcon->SetActive(!said.Icon.empty());
  notice->_retryButton->SetActive(hasFailed);
  notice->_tryAgain = std::move(tryAgain);
  notice->_empty->SetActive(isEmpty);
  notice->_spinner->SetActive(isLoading);
}

}  // namespace Zorvan
