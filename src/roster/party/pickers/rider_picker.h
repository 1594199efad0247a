// The screen on which the player picks a rider, and from which he goes on to a tavrin or to the rider's build-up. It is
// over when its object has gone.
#pragma once
#include <optional>

#include "api/party/party.h"
#include "roster/build_up/parts/stat_panels.h"
#include "roster/cards/rider_detail_panel.h"
#include "roster/party/party_screen.h"
#include "roster/party/pickers/tag_selected.h"
#include "roster/thumbnails/rider_thumbnail_list.h"
#include "roster/views/sorting/rider_sorts.h"
#include "roster/views/sorting/tavrin_filter_bar.h"

namespace velden {

class PartyRiderListController : public PartyScreen {
 public:
  enum class SelectMode {
    PARTY_EDIT,
    BUILDUP_BREED,
    BUILDUP_TRUST,
    BUILDUP_TRUE_LIMIT_BREAK,
    BUILDUP_POTENTIAL,
    TAG_SELECT_GENERAL,
    TAG_SELECT_HOME
  };
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyRiderList";

  // Before its first frame.
  SelectMode Mode = SelectMode::PARTY_EDIT;
  EnumPartyType PartyType = EnumPartyType::QUEST;
  std::uint32_t PartySetNo = 0, TagOrder = 0;  // or a team's number and its member's
  String CurrentRiderId = "なし";              // in that tag now; choosing him empties it
  List<String> SettingRiderList;               // these stand elsewhere, and can't be chosen
  String RiderSettingText = "編成中";          // their label
  List<String> GrayScaleRiderList;             // these can't be chosen either
  String RiderIdDirect = "なし";               // chosen at once
  String TowerId = "";                         // of a raid party
  TagSelectedCallback SelectCallback, HomeTagSelectCallback;
  bool IsShortCut = false;  // the back key is the opener's

  const List<Ref<RiderInfo>>& ShownRiders() const { return _riderList; }
  void Initialize() override { _okButton->interactable = false; }
  void Setup() override;

 private:
  void SetupGuides();
  void SetupFilterAndSort();
  void SetupGrid();
  List<Ref<RiderInfo>> BaseList() const;
  Task Load();
  void Init();
  void StartTutorialOfStep();
  void StartTrustLevelUpTutorial();

  bool IsBuildup() const;
  Ref<RiderInfo> SelectedRider() const;  // null: none
  int IndexOfRider(const String& riderId) const;
  void Select(int index, const Ref<RiderInfo>& baseInfo);
  void ApplyToSortAndFilter();
  void OnSortOrFilterChanged();
  void UpdateRiderInfoDisp(const Ref<RiderInfo>& info, const Ref<RiderInfo>& baseInfo) const;
  void UpdateRiderListDisp();
  void AdjustRiderListScroll(int index) const;
  void OnThumbnailClicked(int index);
  void OnPotentialDispChangeButtonClicked() const;

  void OnOkButtonClicked();
  Task EmptyTag();
  Task GenerateTavrinSelect(Ref<RiderInfo> rider);
  Task OpenBuildup(Ref<RiderInfo> rider);
  void OnNextScreenFinishAction(bool updated);

  std::optional<SortedRiders> _riders;
  List<Ref<RiderInfo>> _riderList = List<Ref<RiderInfo>>::Empty();  // as shown
  int _selectIndex = -1;
  Ref<RiderInfo> _startupRider;  // the tag's own, with whom the panel compares
  bool _isTrustTutorial = false;
  Started _decision;

  Layout<TextElement> _titleText{this, "_titleText"}, _guidText{this, "_guidText"};
  Layout<GameObject> _potentialGuide1{this, "_potentialGuide1"}, _potentialGuide2{this, "_potentialGuide2"};
  Layout<Button> _okButton{this, "_okButton"}, _helpButton{this, "_helpButton"};
  Layout<Button> _potentialDispChangeButton{this, "_potentialDispChangeButton"};
  Layout<RiderDetailPanel> _riderInfoController{this, "_riderInfoController"};
  Layout<PotentialPanel> _potentialInfoController{this, "_potentialInfoController"};
  Layout<RiderThumbnailListController> _riderThumbnailListController{this, "_riderThumbnailListController"};
  Layout<SortBar> _sortBar{this, "_sortBar"};
  Layout<TavrinFilterBar> _tavrinFilterBar{this, "_tavrinFilterBar"};
};

}  // namespace velden
