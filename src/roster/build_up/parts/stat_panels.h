// The panels above a build-up's steps: who grows, with the values now and after the chosen step. Their templates lie in
// UI/Parts/Prefab. Set with nobody clears one.
#pragma once
#include "basics/id.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "roster/cards/tag_profile.h"

namespace velden {

struct CommonAllParameter;
struct RiderInfo;
struct TavrinInfo;

// StatChangeRow: "120 → 135". A tag's rows have the tavrin's share below each value.
class StatChangeRow : public Component {
 public:
  void SetCurrent(const String& value) const;  // hides the value after
  void SetAfter(const String& value, Color color) const;
  void SetAfter(std::uint32_t before, std::uint32_t after) const;  // colored by the change
  void SetCurrentShare(std::uint32_t percent) const;
  void SetAfterShare(std::uint32_t before, std::uint32_t after) const;
  Color CurrentColor() const { return _currentText->color; }

 private:
  Layout<TextElement> _currentText{this, "_currentText"}, _afterText{this, "_afterText"};
  Layout<GameObject> _arrowText{this, "_arrowText"};
  Optional<TextElement> _currentSubText{this, "_currentSubText"}, _afterSubText{this, "_afterSubText"};
};

class BuildupStatPanel : public Component {
 public:
  bool IsDone() const;  // its picture has come, or it shows nobody
  virtual void Clear();

 protected:
  bool ShowRider(const Ref<RiderInfo>& riderInfo,
                 const String& tavrinCategoryId = NoId);  // false: it has cleared itself
  void ShowStats(const CommonAllParameter& stats, const char* format) const;

  Layout<TagImage> _tagImage{this, "_tagImage"};
  Layout<TagProfile> _tagProfileController{this, "_tagProfileController"};
  Layout<GameObject> _parameterCanvas{this, "_parameterCanvas"};
  Layouts<StatChangeRow> _statRows{this, "_statRows", 5};
  Ref<RiderInfo> _riderInfo;
};

// For levels and limit breaks of both kinds. Formerly Package010Controller.
class RiderGrowthPanel : public BuildupStatPanel {
 public:
  void Set(const Ref<RiderInfo>& riderInfo);
  void PreviewLevel(std::uint32_t level) const;
  void PreviewCap(std::uint32_t maxLevel) const;

 private:
  Layout<StatChangeRow> _combatPowerRow{this, "_combatPowerRow"};
};

// The tag's stats, without blessing and accessories. Formerly Package051Controller.
class TavrinGrowthPanel : public BuildupStatPanel {
 public:
  void Set(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>& tavrinInfo);
  void PreviewLevel(std::uint32_t level) const;
  void PreviewCap(std::uint32_t maxLevel) const;

 private:
  Ref<CommonAllParameter> TagStatsAt(std::uint32_t tavrinLevel) const;

  Layout<StatChangeRow> _combatPowerRow{this, "_combatPowerRow"};
  Ref<TavrinInfo> _tavrinInfo;
  std::uint32_t _currentCombatPower = 0;
};

// What trust adds. Formerly Package053Controller.
class TrustPanel : public BuildupStatPanel {
 public:
  Action<> OnSharersClicked;  // of the button that lists who shares the trust

  void Set(const Ref<RiderInfo>& riderInfo);
  void PreviewLevel(std::uint32_t afterLevel) const;
  void ShowSharersButton(bool isShown) const;
  void Created() override;

 private:
  Optional<Button> _sharersButton{this, "_sharersButton"};
};

// What potential adds; without a rider, a message. Formerly Package156Controller.
class PotentialPanel : public BuildupStatPanel {
 public:
  void Set(const Ref<RiderInfo>& riderInfo);
  void PreviewLevel(std::uint32_t afterLevel) const;
  void Clear() override;

 private:
  void ShowRows(std::uint32_t afterLevel) const;

  Layout<GameObject> _blockMessage{this, "_blockMessage"};
  Layouts<StatChangeRow> _effectRows{this, "_effectRows", 3};  // free skill slots, initial SP, maximum SP
};

}  // namespace velden
