// Tells the next scene which screen to open for which tag, and the party screens where the player left them.
//
//   auto shortcut = PartyShortcutManager::Keep({"Buildup"});
//   shortcut->Type = PartyShortcutManager::ShortcutType::BUILDUP_RIDR;
//   shortcut->PartyInfo = tag;
//   LoadScene(this, "Buildup", {.isInHistory = true});
#pragma once
#include "api/party/party.h"
#include "engine/objects/component.h"

namespace velden {

class PartyShortcutManager : public Component {
 public:
  enum class ShortcutType {
    NONE,
    BUILDUP_RIDR,
    BUILDUP_TAVRIN,
    BUILDUP_TRUST,
    BUILDUP_RIDER_POTENTIAL,
    ACCESSORY_EQUIPMENT,
    PARTY_SKILL
  };
  enum class BackScreenType { NONE, PARTY_ACTIVE_SKILL, PARTY_SKILL_CHANGE, TOWER_TAG, RAID_PARTY };

  // The one there is, with what it carries, or a new one. It lives in these scenes and the current one.
  static Ptr<PartyShortcutManager> Keep(const Array<String>& sceneNames);
  static Ptr<PartyShortcutManager> Find();  // null: none
  static void Discard();

  ShortcutType Type{};
  BackScreenType BackScreen{};
  Ref<CommonPartyTag> PartyInfo;  // or null
  EnumPartyType PartyType{};
  std::uint32_t PartySetNo = 0, TagOrder = 0;
  std::int32_t CopyFromPartyIndex = -1;  // the party that the editor has marked for copying
};

}  // namespace velden
