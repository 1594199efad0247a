// The full-screen profile of a rider, a tavrin or an egg, in four tabs. A thumbnail creates it from
// UI/Party/Prefab/CharacterProfile and says whom it shows with one of the Set functions before its first frame.
#pragma once
#include "roster/profiles/profile_frame.h"
#include "roster/profiles/profile_pages.h"
#include "sound/engine/audio_mixer_manager.h"

namespace velden {

struct MasterRiderRecord;
struct MasterTavrinCategoryRecord;

struct PickupRiderOptions {
  bool isFullyGrown = false, unloadsAfterwards = false;
};

class CharacterProfileScreen : public ProfileFrame {
 public:
  enum class PROFILE_TYPE {
    PROFILE_RIDER,
    PROFILE_TAVRIN,
    PROFILE_EGG_TAVRIN,
    PROFILE_UNOWNED_RIDER,
    PROFILE_GACHA_PICKUP_RIDER,
    PROFILE_UNOWNED_TAVRIN,
    PROFILE_UNOWNED_TAVRIN_LVMAX,
    PROFILE_BOOK_RIDER,
    PROFILE_BOOK_TAVRIN,
    PROFILE_TYPE_MAX
  };
  // A rider's: skills, passive skills, model, voices. A tavrin's: tag skills, skills, passive skills, model.
  enum TAB_TYPE { TAB_1, TAB_2, TAB_3, TAB_4 };
  static constexpr TAB_TYPE RiderModelTab = TAB_3, TavrinModelTab = TAB_4;

  CharacterProfileScreen();
  ~CharacterProfileScreen() override;

  void SetRider(const String& riderId, const ProfilePages<RiderInfo>& pages);
  void SetPickupRider(const String& riderId, PickupRiderOptions options);
  void SetUnownedRider(const String& riderId);
  void SetBookRider(const String& riderId, const ProfilePages<RiderInfo>& pages);
  // These show the entry at the pages' index, and close if there is none.
  void SetTavrin(const ProfilePages<TavrinInfo>& pages, const TagPartner& partner);
  void SetBookTavrin(const ProfilePages<TavrinInfo>& pages);
  void SetEgg(const ProfilePages<EggStack>& pages, const TagPartner& partner);
  void SetUnownedTavrin(const String& tavrinId, bool isFullyGrown);

  void Setup() override;

 private:
  // ---- who is shown (character_profile_screen.cpp)
  template <class Entry>
  void InitAs(PROFILE_TYPE type, const ProfilePages<Entry>& pages);
  bool IsRider() const;
  bool IsPreview() const;                                                  // the player need not own it
  bool SetUpRider();                                                       // false if there is none to show
  bool SetUpTavrin();                                                      // the same
  Ref<TavrinInfo> CreateTavrinInfoFromEggInfo(const EggStack& egg) const;  // null for an empty place
  void SetupPaging(std::int32_t count) const;
  void SwitchToRider(const Ref<RiderInfo>& info);
  void SwitchToTavrin(const Ref<TavrinInfo>& info);
  Task OnClickLeftButton() { return TurnPage(-1); }
  Task OnClickRightButton() { return TurnPage(1); }
  Task TurnPage(std::int32_t step);
  void OnBackButtonClicked() override;

  // ---- what is shown of it (profile_tabs.cpp)
  void SetUpTabs();
  void OnClickedTab(TAB_TYPE index);
  void ShowTab();
  void ShowTab1();
  void ShowTab2();
  void ShowTab3();
  void ShowTab4();
  void ShowSkillPage();
  void ShowModelPage(bool showsVoices);
  void ShowNamePlate(const String& name, std::uint32_t rarity, std::uint32_t attribute) const;
  void ShowProfileText(const String& text) const;
  void ShowTavrinCard() const;
  Ref<RiderInfo> SelectedRider() const;  // whose tavrins or eggs are shown; may be null
  std::uint32_t GetTavrinProficiencyLevel(const String& speciesId) const;
  void CoverWithIllustration(bool isCovered);

  PROFILE_TYPE _profileType = PROFILE_TYPE::PROFILE_TYPE_MAX;
  TAB_TYPE _tabType = TAB_1;
  String _riderId;  // as given by the opener
  bool _isFullyGrown = false, _unloadsAfterwards = false;
  std::optional<MixHold> _modelMix;
  String _illustPath;
  TagPartner _partner;
  List<Ref<RiderInfo>> _riderList;
  List<Ref<TavrinInfo>> _tavrinList;  // eggs as the tavrins that they hatch into
  Ref<RiderInfo> _riderInfo;
  Ref<TavrinInfo> _tavrinInfo;
  Ref<MasterRiderRecord> _riderRow;
  Ref<MasterTavrinCategoryRecord> _tavrinCategory;

  struct Parts;  // profile_parts.h
  std::unique_ptr<Parts> _parts;
};

}  // namespace velden
