#pragma once

#include "app/ui/dialogs/BaseDialog.h"

namespace Zorvan {

// Base of a dialog that builds on another one. It may have an Argument and an Initialize of its
// own, and answers as the other one does.
//   class GiftNameDialog : public DerivedDialog<GiftNameDialog, NameDialog> { … };
template <class T, class TParent>
class DerivedDialog : public TParent {
 public:
  template <class U = T>
  static U* Open(typename U::Argument argument = {}, DialogOptions options = U::DefaultOptions()) {
    static_assert(std::is_same_v<typename U::Result, typename TParent::Result>);
    return TParent::template Open<U>(std::move(argument), std::move(options));
  }
  template <class U = T>
  static Task<typename U::Result> OpenAsync(typename U::Argument argument = {},
                                            CancelToken token = {}) {
    return Open<U>(std::move(argument))->WaitForResult(token);
  }
  template <class U = T>
  static Task<typename U::Result> OpenAsync(typename U::Argument argument, DialogOptions options,
                                            CancelToken token = {}) {
    return Open<U>(std::move(argument), std::move(options))->WaitForResult(token);
  }
};

}  // namespace Zorvan
