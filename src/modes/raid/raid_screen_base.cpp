#include "modes/raid/raid_screen_base.h"

#include "api/party/party.h"
#include "api/shared/item.h"
#include "api/tower/raid.h"
#include "api/tower/raid_groups.h"
#include "basics/id.h"
#include "basics/kept_objects.h"
#include "engine/ui/theme.h"
#include "master/enums/items.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "modes/raid/dragon_rows.h"
#include "modes/tower/menu/tower_menu.h"
#include "sound/se.h"
#include "state/modes/raid_bonus.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/modes/tower_stats.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

// False: the rider or the tavrin is missing, and there is no picture.
bool ShowTag(TagThumbnail& thumbnail, const String& riderId, const String& tavrinId) {
  auto rider = IsId(riderId) ? MasterRider::Instance().Find(riderId) : nullptr;
  auto tavrin = IsId(tavrinId) ? MasterTavrin::Instance().Find(tavrinId) : nullptr;
  thumbnail.gameObject().SetActive(rider && tavrin);
  if (rider && tavrin)
    thumbnail.Set(LookOfRider(riderId), MasterTavrinCategory::Instance().Find(tavrin->MasterTavrinCategoryId));
  return rider && tavrin;
}

template <class Tag>
bool ShowTags(const PartList<TagThumbnail>& thumbnails, const Array<Ref<Tag>>& tags) {
  bool hasTag = false;
  for (int i = 0; i < thumbnails.Count(); ++i) {
    const Tag* tag = i < tags.Length() ? tags[i].get() : nullptr;
    hasTag |= ShowTag(*thumbnails[i], tag && tag->Rider ? tag->Rider->RiderId : "",
                      tag && tag->Tavrin ? tag->Tavrin->TavrinId : "");
  }
  return hasTag;
}

}  // namespace

RaidScreenBase::RaidScreenBase(EnumRaidBattleType type) : _battleType(type), _blessings(IsSolo()) {}
RaidScreenBase::~RaidScreenBase() = default;

bool RaidScreenBase::IsSolo() const { return _battleType == EnumRaidBattleType::SOLO_RAID_BATTLE; }

void RaidScreenBase::FirstFrame() {
  _staminaClock = KeptObjects::Instance()->Get<TowerStaminaClock>();
  if (auto support = RaidParties::GetRaidSupportParty()) _supportPartyUserId = support->UserId;
  ShowBoss();
  ShowMyParty();
  ShowSupportParty();
  ShowPartsOfThisRaid();
  SetUpBlessings();
  BindButtons();
  SetUpMenu();

  if (_opensParty) StartTask(OpenParties(/*playsSound=*/false));
}

// Remembers the number of chosen blessings. If there is no dragon, that is 0 for the group's raid, while the one for
// the floor's boss stays as it was.
void RaidScreenBase::Destroyed() {
  if (_hasStarted) _blessings.Choose(0);
  if (_hasBoss || !IsSolo()) _blessings.Save();
}

void RaidScreenBase::Update() { ShowStamina(); }

void RaidScreenBase::ShowBoss() {
  _boss = TowerFloors::GetRaidBossInfo(IsSolo());
  auto species = _boss ? SpeciesOfDragon(*_boss) : nullptr;
  _hasBoss = bool(species);
  _noDragonNote->SetActive(!_hasBoss);
  _bossBlock->SetActive(_hasBoss);
  _monsterDetailButton->gameObject().SetActive(_hasBoss);
  bool canPrepare = _hasBoss || !IsSolo();  // a group will meet its next dragon
  _preparations->SetActive(canPrepare);
  _battleButton->gameObject().SetActive(canPrepare);
  if (!_hasBoss) return;
  _dragonDisplayNameText->text = species->DisplayName;
  _dragonLevelText->text = Format("Lv.{0}", _boss->RaidBossLevel);
  ShowHp();
}

bool RaidScreenBase::IsBossUnchanged() const {
  auto now = TowerFloors::GetRaidBossInfo(IsSolo());
  return now && _boss && now->MasterRaidBossId == _boss->MasterRaidBossId && now->RaidBossLevel == _boss->RaidBossLevel;
}

void RaidScreenBase::ShowHp() const {
  if (!_hasBoss || !IsBossUnchanged()) return;
  auto now = TowerFloors::GetRaidBossInfo(IsSolo());
  FillHpGauge(*_dragonHpGaugeFront, *_dragonHpText, now->CurrentHp, now->MaxHp);
}

void RaidScreenBase::ShowLatest() {
  ShowHp();
  ShowSupportParty();
  RefreshBlessings();
}

void RaidScreenBase::ShowMyParty() {
  auto party = RaidParties::GetRaidParty();
  auto tags = party ? party->TagListArray : Array<Ref<CommonPartyTag>>::OfLength(0);
  bool hasTag = ShowTags(_myPartyThumbnails, tags);
  _myPartyCombatPower->text = ToText(TowerStats::PartyPower(TowerCommon::CurrentTowerId(), tags));
  _noTagsNote->SetActive(!hasTag);
  _battleButton->interactable = _hasBoss && hasTag;
}

void RaidScreenBase::ShowSupportParty() {
  auto party = RaidParties::GetRaidSupportParty();
  auto tags = party && IsId(party->UserId) ? party->TagListArray : Array<Ref<CommonRaidPartyTag>>::OfLength(0);
  ShowTags(_supportPartyThumbnails, tags);
  _supportPartyCombatPower->text = ToText(TowerStats::SupportPartyPower(TowerCommon::CurrentTowerId(), tags));
}

// ---- blessings

std::uint32_t RaidScreenBase::MostBlessings() const { return RaidBonus().MostBlessings(); }

void RaidScreenBase::SetUpBlessings() {
  _blessings.Load();
  if (!_hasBoss) _blessings.Choose(0);
  ItemCounter& counter = *_blessingCounter;
  counter.OnResetButtonClicked = Guard(this, [this] { ChooseBlessings(0, Se::SND_SYSTEM_RESET); });
  counter.OnMinusButtonClicked =
      Guard(this, [this] { ChooseBlessings(std::max(_blessings.Chosen(), 1u) - 1, Se::SND_SYSTEM_CURSOR); });
  counter.OnPlusButtonClicked =
      Guard(this, [this] { ChooseBlessings(_blessings.Chosen() + 1, Se::SND_SYSTEM_CURSOR); });
  counter.OnMaxButtonClicked =
      Guard(this, [this] { ChooseBlessings(_blessings.MostChoosable(), Se::SND_SYSTEM_UNDERCURSOR); });
  RefreshBlessings();
}

void RaidScreenBase::RefreshBlessings() {
  _blessings.Recount();
  CommonAllItem held = _blessings.HeldItem();
  _blessingCounter->Set(held);
  _blessingCounter->SetItemNameText(ResourceCommon::GetItemName(EnumItemType::TOWER_BLESS, held.ItemId));
  _changeBlessButton->gameObject().SetActive(_hasBoss && RaidBlessings::HeldKinds().Count() > (held.Amount ? 1 : 0));
  ShowBlessings();
}

void RaidScreenBase::ChooseBlessings(std::uint32_t amount, std::int32_t se) {
  _blessings.Choose(amount);
  ShowBlessings();
  PlaySe(se);
}

void RaidScreenBase::ShowBlessings() {
  _blessings.SetLimit(MostBlessings());
  std::uint32_t chosen = _blessings.Chosen();
  const ItemCounter& counter = *_blessingCounter;
  counter.SetAmount(chosen);
  counter.SetResetButtonInteractable(_hasBoss && chosen);
  counter.SetMinusButtonInteractable(_hasBoss && chosen);
  counter.SetPlusButtonInteractable(_hasBoss && chosen < _blessings.MostChoosable());
  counter.SetMaxButtonInteractable(_hasBoss && chosen < _blessings.MostChoosable());
  std::uint32_t percent = BonusPercent() + _blessings.DamagePercent();
  _damageDealt->SetActive(percent || _blessings.StrengthensEveryAttack());
  _damageDealtPercentText->text = Format("+{0}%", percent);
  _blessingEffectText->text = _blessings.EffectText();
}

// ---- stamina

void RaidScreenBase::ShowStamina() const {
  const TowerState& tower = *TowerCommon::state;
  std::int64_t held = TowerStaminaClock::RaidStaminaNow(), most = tower.RaidStaminaMax, after = held - StaminaCost();
  _raidStaminaText->text = Format("{0}/{1}", TowerStaminaClock::ShownRaidStamina(held, most, /*isColored=*/true), most);
  _raidStaminaCost->text = Format("消費{0}", StaminaCost());
  _raidStaminaAfterText->text = TowerStaminaClock::ShownRaidStamina(after, most, /*isColored=*/false);
  _raidStaminaAfterText->color = after < 0 ? theme::LightCrimson : theme::Amber;
  _raidStaminaCountdown->text = _staminaClock ? _staminaClock->RaidStaminaCountdown() : "";
}

// ---- the tower's menu

void RaidScreenBase::SetUpMenu() {
  Ptr<TowerMenuPanel> menu = KeptObjects::Instance()->Get<TowerMenuPanel>();
  StartTask(TowerMenuPanel::ShowBadge(this, _menuBadge.get()));
  if (!menu) return;
  OnClick(_menuButton, [this, menu] {
    PlaySe(IsSolo() ? Se::SND_SYSTEM_CURSOR : Se::SND_SYSTEM_UNDERCURSOR);
    menu->Open();
  });
}

}  // namespace velden
