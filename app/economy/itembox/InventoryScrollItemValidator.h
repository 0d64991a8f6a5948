/*
 * Lets the item box ask one question of each copy without knowing for whom it is open. For returns
 * the fitting validator, and each keeps what it was told about the receiver for life, so a new
 * ItemBoxParam needs a new validator.
 */
#pragma once

#include <memory>

#include "app/ui/screens/SharedScreens.h"

namespace Zorvan {

struct ItemDetails;

// Says which items can be given to the one for whom the item box is open.
class InventoryScrollItemValidator {
 public:
  // Callers own validators through a pointer to this base, so deleting one needs the virtual
  // destructor.
  virtual ~InventoryScrollItemValidator() = default;
  virtual bool Validate(const ItemDetails& copy) const = 0;

  static std::unique_ptr<InventoryScrollItemValidator> For(const ItemBoxParam& param);
};

class DefaultScrollItemValidator : public InventoryScrollItemValidator {
 public:
  bool Validate(const ItemDetails&) const override { return true; }
};

class PresentScrollItemValidator : public InventoryScrollItemValidator {
 public:
  explicit PresentScrollItemValidator(bool isFriend) : _isFriend(isFriend) {}
  bool Validate(const ItemDetails& copy) const override;

 private:
  bool _isFriend;
};

class LiverGiftScrollItemValidator : public InventoryScrollItemValidator {
 public:
  explicit LiverGiftScrollItemValidator(bool isLiver) : _isLiver(isLiver) {}
  bool Validate(const ItemDetails& copy) const override;

 private:
  bool _isLiver;
};

}  // namespace Zorvan
