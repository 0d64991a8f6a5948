#include "app/ui/lists/ListNotice.h"

#include "app/ui/loading/LateFadeIn.h"
#include "engine/assets/Template.h"

namespace Zorvan {

namespace {

constexpr const char* NoticeName = "ListNotice";

}  // namespace

void ListNotice::OnCreate() {
  _spinner->Owner()->Add<LateFadeIn>();
}

void ListNotice::Show(SceneObject* list, ListState state, const EmptyNotice& nothingHere) {
  const bool isEmpty = state == ListState::Empty && nothingHere.Text;
  const bool isLoading = state == ListState::Loading;
  SceneObject* made = list->FindChild(NoticeName);
  if (!made && !isEmpty && !isLoading) return;
  auto* notice =
      made ? made->Get<ListNotice>() : Template::Instantiate<ListNotice>(NoticeName, list);
  notice->Owner()->SetName(NoticeName);
  if (isEmpty) LocalizedText::Show(notice->_noticeText, nothingHere.Text);
  notice->_noticeIcon->SetIcon(nothingHere.Icon);
  notice->_noticeIcon->SetActive(!nothingHere.Icon.empty());
  notice->_empty->SetActive(isEmpty);
  notice->_spinner->SetActive(isLoading);
}

}  // namespace Zorvan
