/*
 * Puts a result view made from a template under its root, with sharing switched off, and adds a
 * button that leads on to the next screen.
 */
#include "app/karaoke/booth/KaraokeSingleResultView.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void KaraokeSingleResultView::Init() {
  _resultView = Template::Instantiate<KaraokeResultView>(_resultRoot);
  _resultView->Init();
  _resultView->SetActivateShareButton(false);
  LocalizedText::Show(_nextButton->Label(), Texts::KaraokeToMixText);
  _nextButton->AddClickWithAnimation(
      [this] {
        // Looked up at the click, so the owner may set it after Init or leave it empty.
        if (OnClickNext) OnClickNext();
      },
      Se::Ok);
}

Task<> KaraokeSingleResultView::ShowAsync(const MasterKaraokeSong* karaokeSong, float score,
                                          KaraokeResultData result) {
  SetActive(true);
  _resultView->SetResultInfo(karaokeSong, true);
  return _resultView->ShowAsync(score, std::move(result), true);
}

}  // namespace Zorvan
