// The panels above a build-up's steps: who grows, with the values now and after the chosen step. Their templates
// lie in UI/Parts/Prefab. `Set` with null clears a panel.
#pragma once
#include "basics/id.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "roster/cards/tag_profile.h"

namespace velden {

struct CommonAllParameter;
struct RiderInfo;
struct TavrinInfo;

// One value before and after: "120 → 135". In a tag's rows the tavrin's percentage stands below each value.
class StatChangeRow : public Component {
 public:
  void SetCurrent(const String& value) const;  // also hides the value after the step
  void SetAfter(const String& value, Color color) const;
  void SetAfter(std::uint32_t before, std::uint32_t after) const;  // colored by the change
  void SetCurrentPercentage(std::uint32_t percent) const;
  void SetAfterPercentage(std::uint32_t before, std::uint32_t after) const;
  Color CurrentColor() const { return _currentText->color; }

 private:
  Part<TextElement> _currentText{this, "_currentText"}, _afterText{this, "_afterText"};
  Part<GameObject> _arrowText{this, "_arrowText"};
  OptionalPart<TextElement> _currentPercentText{this, "_currentSubText"}, _afterPercentText{this, "_afterSubText"};
};

class BuildupStatPanel : public Component {
 public:
  bool IsDone() const;  // its picture is loaded, or it shows nobody
  virtual void Clear();

 protected:
  bool ShowRider(const Ref<RiderInfo>& riderInfo,
                 const String& speciesId = NoId);  // without a rider, clears the panel and returns false
  void ShowStats(const CommonAllParameter& stats, const char* format) const;

  Part<TagImage> _tagImage{this, "_characterController"};
  Part<TagProfile> _tagProfile{this, "_tagProfileController"};
  Part<GameObject> _parameterCanvas{this, "_parameterCanvas"};
  PartList<StatChangeRow> _statRows{this, "_paramInfos", 5};
  Ref<RiderInfo> _riderInfo;
};

// For a rider's levels, limit breaks and true limit breaks.
class RiderGrowthPanel : public BuildupStatPanel {
 public:
  void Set(const Ref<RiderInfo>& riderInfo);
  void PreviewLevel(std::uint32_t level) const;
  void PreviewCap(std::uint32_t maxLevel) const;

 private:
  Part<StatChangeRow> _combatPowerRow{this, "_cpRow"};
};

// For a tavrin: the stats of its tag, without blessing and accessories.
class TavrinGrowthPanel : public BuildupStatPanel {
 public:
  void Set(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>& tavrinInfo);
  void PreviewLevel(std::uint32_t level) const;
  void PreviewCap(std::uint32_t maxLevel) const;

 private:
  Ref<CommonAllParameter> TagStatsAt(std::uint32_t tavrinLevel) const;

  Part<StatChangeRow> _combatPowerRow{this, "_cpRow"};
  Ref<TavrinInfo> _tavrinInfo;
  std::uint32_t _currentCombatPower = 0;
};

// What trust adds.
class TrustPanel : public BuildupStatPanel {
 public:
  Action<> OnSharersClicked;  // of the button that lists who shares the trust

  void Set(const Ref<RiderInfo>& riderInfo);
  void PreviewLevel(std::uint32_t afterLevel) const;
  void ShowSharersButton(bool isShown) const;
  void Created() override;

 private:
  OptionalPart<Button> _sharersButton{this, "_sharersButton"};
};

// What potential adds; without a rider, a message.
class PotentialPanel : public BuildupStatPanel {
 public:
  void Set(const Ref<RiderInfo>& riderInfo);
  void PreviewLevel(std::uint32_t afterLevel) const;
  void Clear() override;

 private:
  void ShowRows(std::uint32_t afterLevel) const;

  Part<GameObject> _messageBlock{this, "_blockMessage"};
  PartList<StatChangeRow> _effectRows{this, "_effectInfos", 3};  // free skill slots, initial SP, maximum SP
};

}  // namespace velden
