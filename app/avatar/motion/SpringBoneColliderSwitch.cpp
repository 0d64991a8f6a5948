#include "app/avatar/motion/SpringBoneColliderSwitch.h"

#include <algorithm>

namespace Zorvan {

void SpringBoneColliderSwitch::OnCreate() {
  _group = Get<SpringBoneColliderGroup>();
  if (_group) _onSet = _group->Colliders;
  InitOffState();
}

void SpringBoneColliderSwitch::SetIsOn(bool isOn) {
  if (_group) _group->Colliders = isOn ? _onSet : _offSet;
}

void SpringBoneColliderSwitch::Copy(const SpringBoneColliderSwitch& src) {
  _takeRange.Set(src._takeRange);
  InitOffState();
}

void SpringBoneColliderSwitch::InitOffState() {
  _takeRange.Set(std::max(_takeRange.Value(), 0));
  if (_group) _offSet = _group->Colliders;
  _offSet.resize(std::min<std::size_t>(_offSet.size(), _takeRange));
}

}  // namespace Zorvan
