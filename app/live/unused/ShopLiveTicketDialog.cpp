/*
 * Prepares the ticket panel: wires the back button, then creates the detail and purchase parts
 * from templates under the content object and gives the detail its notice.
 */
#include "app/live/unused/ShopLiveTicketDialog.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/Template.h"

namespace Zorvan {

namespace {

constexpr const char* Notice = R"(<post>
  <div font-size="32"><span color="#FFFFFF">いつもKELMORをご利用いただきありがとうございます。</span></div>
  <div font-size="32"><span color="#FFFFFF">このたび新エリアとして大阪エリアが公開されました。</span></div>
  <div font-size="32"><span color="#FFFFFF">移動ボタンから新しいエリアを選んで、ぜひお楽しみください。</span></div>
</post>)";

}  // namespace

void ShopLiveTicketDialog::Init() {
  // Has to come before the listeners below are added, or it would take them away too. It also
  // keeps a repeated Init from doubling them.
  _backButton->OnClick.RemoveAllListeners();
  _backButton->AddClickSeEvent(Se::Close);
  LocalizedText::Show(_backButton->Label(), Texts::CloseText);
  _backButton->OnClick.AddListener(this, [this] { Destroy(Owner()); });
  _detail = Template::Instantiate<ShopLiveTicketDetailObject>(_content);
  _purchase = Template::Instantiate<ShopLiveTicketPurchaseObject>(_content);
  _detail->Init(Notice);
}

}  // namespace Zorvan
