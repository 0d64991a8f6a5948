#pragma once

#include <utility>
#include <vector>

#include "engine/core/PlaceStock.h"

namespace Zorvan {

// Of all swarms of a place together.
inline const PlaceStock SwarmMembers{100'000};

// The members of an effect that has many, such as particles, fish or the bodies of a crowd. A few
// lines of a scene can ask for any number of them; who finds no room among those of all effects
// stays away.
//   Swarm<Fish> _school;
//   _school.Resize(*_count);
template <class T>
class Swarm {
 public:
  // False when there is no room.
  bool Add(T member) {
    const std::size_t size = _members.size() + 1;
    if (_share.Take(size) < size) return false;
    _members.push_back(std::move(member));
    return true;
  }
  void Resize(std::size_t size) { _members.resize(_share.Take(size)); }
  template <class F>
  void RemoveIf(F isGone) {
    std::erase_if(_members, isGone);
    _share.Take(_members.size());
  }
  void Clear() { Resize(0); }

  std::size_t size() const { return _members.size(); }
  bool empty() const { return _members.empty(); }
  auto begin() { return _members.begin(); }
  auto begin() const { return _members.begin(); }
  auto end() { return _members.end(); }
  auto end() const { return _members.end(); }

 private:
  std::vector<T> _members;
  Share _share{*SwarmMembers};
};

}  // namespace Zorvan
