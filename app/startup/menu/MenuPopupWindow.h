#pragma once

#include "app/text/LocalizedText.h"
#include "app/ui/MainServices.h"
#include "app/ui/settings/LocalizationController.h"
#include "engine/assets/Element.h"

namespace Zorvan {

// What a user may need before signing in: notices, help, documents, the language.
class MenuPopupWindow : public Component, private MainServices {
 public:
  UiEvent<> OnClose;

  void Display(bool isVisible);
  void Close();

 protected:
  void OnCreate() override;

 private:
  void Add(Button* button, LocalizedText::CatalogueText label, std::function<void()> action);
  void AddPage(Button* button, LocalizedText::CatalogueText label,
               LocalizedText::CatalogueText url);
  // The menu, or the page for the language in its place.
  void ShowLanguagePage(bool isShown);
  void OnEnterCloseButton();

  Task<> OpenNewsAsync();
  Task<> CacheClearAsync();

  ELEMENT(SceneObject, _contentRect);
  ELEMENT(Text, _menuTitleText);
  ELEMENT(Text, _helpButtonText);
  ELEMENT(Button, _newsButton);
  ELEMENT(Button, _clearCacheButton);
  ELEMENT(Button, _languageSettingButton);
  ELEMENT(Button, _faqButton);
  ELEMENT(Button, _contactButton);
  ELEMENT(Button, _termsOfServiceButton);
  ELEMENT(Button, _privacyButton);
  ELEMENT(Button, _legalButton);
  ELEMENT(Button, _agreementLinkButton);
  ELEMENT(Button, _paymentServiceLinkButton);
  ELEMENT(Button, _licenseButton);
  ELEMENT(Button, _closeButton);
  // For a look of the menu that has levels; the back key presses it while it shows.
  OPTIONAL_ELEMENT(Button, _returnButton);
  ELEMENT(LocalizationController, _localizationController);
};

}  // namespace Zorvan
