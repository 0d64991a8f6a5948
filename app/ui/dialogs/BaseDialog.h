#pragma once

#include <type_traits>
#include <utility>

#include "app/ui/SetUpHooks.h"
#include "app/ui/dialogs/DialogBase.h"
#include "app/ui/layout/TurningForm.h"
#include "engine/assets/TemplateNode.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Base of every dialog. A dialog declares what it is asked with and what it answers, where it has
// such, and sets itself up in Initialize:
//   class NameDialog : public BaseDialog<NameDialog> {
//    public:
//     struct Argument { std::string Name; };
//     struct Result { bool IsChanged = false; };
//    protected:
//     void Initialize(const Argument& argument);
//   };
//   const auto answer = co_await NameDialog::OpenAsync({.Name = name}, LifeToken());
// The default result is the answer of a dialog that is closed without one, by the back key for
// example or because the caller's token was cancelled. A dialog that builds on another one is a
// DerivedDialog.
template <class T>
class BaseDialog : public DialogBase {
 public:
  struct Argument {};
  struct Result {};

  // How the dialog shows unless the caller wants it otherwise; a dialog may have its own.
  static DialogOptions DefaultOptions() { return {}; }

  // Opens the dialog and waits for its answer. Cancelling closes it.
  template <class U = T>
  static Task<typename U::Result> OpenAsync(typename U::Argument argument = {},
                                            CancelToken token = {}) {
    return Open<U>(std::move(argument), U::DefaultOptions())->WaitForResult(token);
  }
  template <class U = T>
  static Task<typename U::Result> OpenAsync(typename U::Argument argument, DialogOptions options,
                                            CancelToken token = {}) {
    return Open<U>(std::move(argument), std::move(options))->WaitForResult(token);
  }

  // For callers that work with the open dialog.
  template <class U = T>
  static U* Open(typename U::Argument argument = {}, DialogOptions options = U::DefaultOptions()) {
    const std::string name = Template::ShortNameOf<U>();
    if (options.Template.empty()) options.Template = name;
    try {
      U* dialog = Template::Instantiate<U>(TemplateKey(options.Template), RootOf(options));
      dialog->_className = name;
      TurningForm::Add(dialog, [name = options.Template] { return TemplateKey(name); });
      dialog->_initialize = [dialog,
                             kept = std::make_shared<typename U::Argument>(std::move(argument))] {
        Access<U>::Run(*dialog, *kept);
      };
      dialog->Show(std::move(options));
      return dialog;
    } catch (const TemplateError&) {
      TellUnreadable(name);
      throw;
    }
  }

  template <class U = T>
  Task<typename U::Result> WaitForResult(CancelToken token = {}) {
    const CompletionSource<typename U::Result> source;
    _onClosed.push_back([this, source] { source.TrySetResult(ResultOf<U>()); });
    const auto close = [dialog = Ref<DialogBase>(this), source] {
      if (dialog) dialog->Close();
      source.TrySetResult(typename U::Result());
    };
    const std::uint64_t id = token.OnCancel(close);
    if (id) source.GetTask().OnEnd([token, id] { token.Forget(id); });
    return source.GetTask();
  }

 protected:
  // What the dialog answers when it closes.
  template <class U = T>
  void SetResult(typename U::Result result) {
    _result = std::make_shared<typename U::Result>(std::move(result));
  }
  template <class U = T>
  void CloseWith(typename U::Result result) {
    SetResult<U>(std::move(result));
    Close();
  }

 private:
  // Dialogs keep their Initialize to themselves; this is how the base gets at it.
  template <class U>
  struct Access : U {
    static void Run(U& dialog, const typename U::Argument& argument) {
      if constexpr (requires { (dialog.*&Access::Initialize)(argument); }) {
        (dialog.*&Access::Initialize)(argument);
      } else if constexpr (requires { (dialog.*&Access::Initialize)(); }) {
        (dialog.*&Access::Initialize)();
      } else {
        static_assert(std::is_empty_v<typename U::Argument> && !SetUpHooks::HasInitialize<U>,
                      "the dialog needs a protected Initialize(const Argument&)");
      }
    }
  };

  void RunInitialize() override { _initialize(); }

  template <class U>
  typename U::Result ResultOf() const {
    return _result ? *static_cast<const typename U::Result*>(_result.get()) : typename U::Result();
  }

  std::function<void()> _initialize;
  // Its type is not known yet where this class is made.
  std::shared_ptr<void> _result;
};

}  // namespace Zorvan
