#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "app/user/ProfileImage.h"
#include "app/user/SystemAuthority.h"
#include "app/user/holdings/CharacterHoldings.h"
#include "engine/core/Stream.h"
#include "engine/record/Box.h"

namespace Zorvan {

struct Avatar;
struct Character;
struct MasterLiverRank;
struct UserIsLiverResponse;

// The selected character: who it is, how it looks, what it may do and, from the base, what it owns.
class CharacterData : public CharacterHoldings {
 public:
  using Image = std::shared_ptr<ProfileImage>;

  CharacterData();
  ~CharacterData();

  std::string ID;
  std::int64_t Code = 0;
  ObservableValue<std::string> Name;
  ObservableValue<std::string> Profile;
  // None until they are loaded.
  ObservableValue<Image> Header;
  ObservableValue<Image> Icon;
  Box<Zorvan::Avatar> Avatar;
  // None for those who are no performer.
  const MasterLiverRank* LiverRank() const;

  SystemAuthority Authorities() const { return _authorities.Value(); }
  Stream<SystemAuthority>& AuthoritiesObservable() { return _authorities; }
  void AssignAuthority(SystemAuthority authority);
  void RemoveAuthority(SystemAuthority authority);
  bool IsOfficial() const { return Has(SystemAuthority::Official); }
  bool IsLiver() const { return Has(SystemAuthority::Liver); }
  bool IsGM() const { return Has(SystemAuthority::GM); }
  bool IsAreaModerator() const { return Has(SystemAuthority::AreaModerator); }

  // Takes over what the server says of the character. The avatar editor's file on this device
  // follows.
  void UpdateCharacterData(const Box<Character>& data);
  void UpdateLiverStatus(const UserIsLiverResponse& response);
  // None changes nothing.
  void UpdateAvatarData(const Box<Zorvan::Avatar>& avatar);

  // Frees the pictures; the icon becomes the usual one.
  void Reset();

 private:
  bool Has(SystemAuthority authority) const {
    return SystemAuthorityExtensions::Contains(Authorities(), authority);
  }
  void SetAuthority(SystemAuthority authority, bool isAssigned);

  ObservableValue<SystemAuthority> _authorities;
  std::int32_t _liverRankId = 0;
};

}  // namespace Zorvan
