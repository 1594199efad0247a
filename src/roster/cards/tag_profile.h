// Who is in a tag: a row of name and levels for the rider, and one for the tavrin. The templates are
// UI/Parts/Prefab/TagProfile (a line each: 600 or wider, 104 high) and NarrowTagProfile (two each: 290 by 156).
#pragma once
#include "engine/ui/text_element.h"
#include "roster/cards/tag_image.h"

namespace velden {

struct CommonPartyTag;
struct CommonRaidPartyTag;
struct RiderInfo;
struct TavrinInfo;

// What the two rows have in common.
class ProfileRow : public Component {
 public:
  void SetLevel(std::uint32_t level, std::uint32_t maxLevel) const;  // "Lv.35/60"; a maximum of 0 is left out
  void ShowLevelRise(std::uint32_t current, std::uint32_t next, std::uint32_t max) const;
  void ShowCapRise(std::uint32_t current, std::uint32_t max, std::uint32_t next) const;

 protected:
  String MaximumText(std::uint32_t maxLevel) const;

  Part<GameObject> _rarityBlock{this, "_blockRarity"};
  Part<TextElement> _rarityText{this, "_rarityText"}, _levelText{this, "_levelText"}, _nameText{this, "_nameText"};
  bool _showsMaxLevel = true;
};

// The rider's row.
class RiderProfileRow : public ProfileRow {
 public:
  struct Parts {  // a caption says that the level is the trust's or the potential's
    bool rarity = false, trustCaption = false, potentialCaption = false, trust = false, potential = false;
    bool level = false, maxLevel = false;
  };
  void ShowParts(const Parts& parts);

  // Both leave the row as it is without a rider.
  void Set(const String& riderId, std::uint32_t rarityId, std::uint32_t level, std::uint32_t maxLevel,
           std::uint32_t trustLevel, std::uint32_t potentialLevel) const;
  void Set(const Ref<RiderInfo>& riderInfo) const;
  void SetRarity(std::uint32_t rarityId) const;
  void SetTrustLevel(std::uint32_t level) const { _trustLevelText->text = ToText(level); }
  void SetPotentialLevel(std::uint32_t level) const { _potentialLevelText->text = ToText(level); }
  void SetName(const String& riderId) const;

 private:
  Part<GameObject> _trustCaption{this, "_blockTrustLong"}, _potentialCaption{this, "_blockPotentialLong"};
  Part<GameObject> _trustBlock{this, "_blockTrust"}, _potentialBlock{this, "_blockPotential"};
  Part<TextElement> _trustLevelText{this, "_trustLevelText"}, _potentialLevelText{this, "_potentialLevelText"};
};

// The tavrin's row.
class TavrinProfileRow : public ProfileRow {
 public:
  struct Parts {
    bool rarity = false, proficiency = false, level = false, maxLevel = false;
  };
  void ShowParts(const Parts& parts);

  // Both leave the row as it is without a tavrin.
  void Set(const String& speciesId, std::uint32_t rarityId, std::uint32_t level, std::uint32_t maxLevel,
           std::uint32_t proficiencyLevel, const String& nickName) const;
  void Set(const Ref<TavrinInfo>& tavrinInfo) const;
  void SetRarity(std::uint32_t rarityId) const;
  void SetProficiencyLevel(std::uint32_t level) const { _proficiencyLevelText->text = ToText(level); }
  void SetName(const String& speciesId, const String& nickName) const;

 private:
  Part<GameObject> _proficiencyBlock{this, "_blockProficiency"};
  Part<TextElement> _proficiencyLevelText{this, "_proficiencyLevelText"};
};

// Both rows. A row whose side is missing is hidden.
class TagProfile : public Component {
 public:
  // These two show the maximum levels.
  void Set(const Ref<CommonPartyTag>& tagInfo) const;
  void Set(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>& tavrinInfo) const;
  // These two show trust and proficiency instead.
  void Set(const Ref<CommonRaidPartyTag>& tagInfo) const;
  void SetWithTrustAndProficiency(const Ref<CommonPartyTag>& tagInfo) const;
  // These two show the rider alone, with the level of trust or potential.
  void SetRiderTrust(const Ref<RiderInfo>& riderInfo) const;
  void SetRiderPotential(const Ref<RiderInfo>& riderInfo) const;

  // To be called after one of the above: "Lv.10→20/60" for a level, and "Lv.60/60→70" for a cap.
  void ShowRiderLevelRise(std::uint32_t current, std::uint32_t next, std::uint32_t max) const;
  void ShowRiderCapRise(std::uint32_t current, std::uint32_t max, std::uint32_t next) const;
  void ShowTavrinLevelRise(std::uint32_t current, std::uint32_t next, std::uint32_t max) const;
  void ShowTavrinCapRise(std::uint32_t current, std::uint32_t max, std::uint32_t next) const;
  void SetRiderNameOnly(bool isNameOnly) const;
  void Hide() const { ShowRows(/*hasRider=*/false, /*hasTavrin=*/false); }

 private:
  void ShowRows(bool hasRider, bool hasTavrin) const;
  void ShowTrustAndProficiency() const;

  Part<RiderProfileRow> _riderProfile{this, "_riderController"};
  Part<TavrinProfileRow> _tavrinProfile{this, "_tavrinController"};
};

}  // namespace velden
