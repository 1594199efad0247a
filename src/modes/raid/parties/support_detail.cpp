#include "modes/raid/parties/support_detail.h"

#include "api/party/party.h"
#include "api/tower/raid.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "engine/ui/player_text.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/skills.h"
#include "roster/accessories/total_effect_modal.h"
#include "roster/party_skills/passive_skill_list_modal.h"
#include "roster/skills/active_skill_panel.h"
#include "sound/se.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_stats.h"

namespace velden {

VELDEN_COMPONENT(SupportPartyDetailScreen, "UICanvasRaidFriendPartyDetailController")
VELDEN_COMPONENT(SupportTagSkillsScreen, "UICanvasRaidFriendPartyRiderSkillController")

void SupportPartyScreen::Initialize() {
  OnClick(_nextPageButton, [this] {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    ShowNextPage();
  });
}

void SupportPartyScreen::ShowParty(const Ref<CommonRaidSupportParty>& party) {
  _partyNameText->text = party ? PlainText(party->PartyName) : String("");
  _nameAndPower->SetActive(bool(party));
  _combatPower->Set(party ? TowerStats::SupportPartyPower(TowerCommon::CurrentTowerId(), party->TagListArray) : 0);
}

void SupportPartyScreen::Fill(SupportPartyPanel& panel, const Ref<CommonRaidSupportParty>& party) {
  auto opens = [this](Task (SupportPartyScreen::*open)(Ref<CommonRaidPartyTag>)) -> SupportPartyPanel::TagAction {
    return Guard(this, [this, open](const Ref<CommonRaidPartyTag>& tag) { StartTask((this->*open)(tag)); });
  };
  panel.Set(TowerCommon::CurrentTowerId(), party);
  panel.SetSkillClickedAction(opens(&SupportPartyScreen::OpenSkills));
  panel.SetPassiveSkillButtonClickedAction(opens(&SupportPartyScreen::OpenPassiveSkills));
  panel.SetAccessoryTotalEffectButtonClickedAction(opens(&SupportPartyScreen::OpenAccessories));
}

Task SupportPartyScreen::OpenSkills(Ref<CommonRaidPartyTag> tag) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<SupportTagSkillsScreen> skills(SupportTagSkillsScreen::PREFAB, {.opener = &gameObject()});
  skills->Set(tag);
  co_await skills.Closed();
}

Task SupportPartyScreen::OpenPassiveSkills(Ref<CommonRaidPartyTag> tag) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<PassiveSkillListModal> modal(PassiveSkillListModal::PREFAB);
  modal->Open(RaidParties::AsPartyTag(*tag), /*partySkillTreeId=*/"");
  co_await modal.Closed();
}

Task SupportPartyScreen::OpenAccessories(Ref<CommonRaidPartyTag> tag) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<AccessoryTotalEffectModal> modal(AccessoryTotalEffectModal::PREFAB);
  modal->Open(tag, /*showsStats=*/false);
  co_await modal.Closed();
}

// ---- one party

void SupportPartyDetailScreen::Set(const Ref<CommonRaidSupportParty>& party) {
  Fill(*_tagCardsPanel, party);
  ShowParty(party);
}

// ---- a tag's skills

void SupportTagSkillsScreen::Set(const Ref<CommonRaidPartyTag>& tag) {
  using enum EnumBattleActiveSkillType;
  _skillPanel->Set(tag);
  _skillPanel->SetSlotButtonsEnabled(false);
  AddSkill(TAG, tag->TagActiveSkill);
  AddSkill(RIDER, tag->Rider->SelectedActiveSkill);
  AddSkill(TAVRIN, tag->Tavrin->SelectedActiveSkill1);
  AddSkill(TAVRIN, tag->Tavrin->SelectedActiveSkill2);
  if (!tag->FreeSkillListArray.IsNull())
    for (auto& free : tag->FreeSkillListArray)
      AddSkill(static_cast<EnumBattleActiveSkillType>(free->SkillType), free->SkillId);
  _noSkillsNote->SetActive(_skillRows->ChildCount() == 0);
}

void SupportTagSkillsScreen::AddSkill(EnumBattleActiveSkillType type, const String& skillId) {
  bool isListed = type <= EnumBattleActiveSkillType::TAVRIN && IsId(skillId);
  if (!isListed) return;
  Templates::Create<ActiveSkillPanel>(ActiveSkillPanel::PREFAB, _skillRows.get())
      ->SetSkill(type, skillId, /*showsWholeText=*/false);
}

}  // namespace velden
