/*
 * Cuts the leading underscores off a part's name and enters the part in its owner's _elements.
 */
#include "engine/assets/Element.h"

namespace Zorvan {

ElementBase::ElementBase(Component* owner, std::string_view name, bool isOptional)
    : _name(name.substr(name.find_first_not_of('_'))), _isOptional(isOptional) {
  owner->_elements.push_back(this);
}

}  // namespace Zorvan
