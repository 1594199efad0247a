#include "roster/build_up/buildup_menu_screen.h"

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "frame/input/input_locks.h"
#include "frame/scenes/damaged_data.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/content_release_popups.h"
#include "frame/tutorial/tutorial_manager.h"
#include "roster/accessories/accessory_entrance.h"
#include "roster/build_up/select/buildup_entrance.h"
#include "roster/party_skills/learn_screen.h"
#include "roster/portraits.h"
#include "roster/proficiency/proficiency_screen.h"
#include "roster/transfer/transfer_rider_screen.h"
#include "sound/se.h"
#include "state/content_release.h"
#include "state/modes/observation_manager.h"
#include "state/roster/party_skill_mark.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(BuildupMenuScreen, "BuildupTopController")

namespace {

constexpr auto ObservationContent = "観測隊", TransferContent = "タヴリン譲渡";

struct EntryScreen : SubScreenBase {
  EntryScreen(const String& path, GameObject& menu) : SubScreenBase(path, {.opener = &menu}) {}
  using SubScreenBase::_object;
};

void SetEntryNewMark(const Button& entry, bool isNew) {
  if (GameObject* mark = entry.gameObject().Find("BlockInfo/NewBadge")) mark->SetActive(isNew);
}

}  // namespace

void BuildupMenuScreen::Setup() {
  BindButtons();
  _longPressScroll->SetVerticalNormalizedPosition(1);
  ShowLocks();
  UpdateObservationNewMark();
  _onNotices = {VeldenManager::state->onNotices, [this] { UpdateObservationNewMark(); }};  // a team may return
  UpdatePartySkillNewMark();
  ShowFavoriteTag();
  StartTutorial();
  StartTask(OpenRequestedEntry());
}

void BuildupMenuScreen::BindButtons() {
  const std::pair<Button*, BuildupType> buildupButtons[] = {
      {_levelBuildupButton.get(), BuildupType::LEVELUP},
      {_trueLimitBreakButton.get(), BuildupType::TRUE_LIMIT_BREAK},
      {_riderPotentialButton.get(), BuildupType::POTENTIAL},
      {_trustBuildupButton.get(), BuildupType::TRUST}};
  for (auto& buildupButton : buildupButtons)
    OnClick(buildupButton.first, [this, type = buildupButton.second] { return OpenBuildup(type, {}); });
  OnClick(_observationButton, [this] { return OpenObservation({}); });
  OnClick(_tavrinTransferButton, [this] { return OpenTransfer({}); });
  OnClick(_observationLockButton, [this] { return ExplainLock(_observationButton.get(), ObservationContent); });
  OnClick(_tavrinTransferLockButton, [this] { return ExplainLock(_tavrinTransferButton.get(), TransferContent); });
  OnClick(_tavrinProficiencyButton, [this] { return OpenProficiency(); });
  OnClick(_accessoryButton, [this] { return OpenAccessories({}); });
  OnClick(_partySkillButton, [this] { return OpenPartySkills({}); });
}

void BuildupMenuScreen::ShowLocks() const {
  auto show = [](Button& entry, Button& lock, const char* contentReleaseId) {
    ShowEntrance(entry, lock, contentReleaseId, ContentRelease::IsOpen(contentReleaseId));
  };
  show(*_observationButton, *_observationLockButton, ObservationContent);
  show(*_tavrinTransferButton, *_tavrinTransferLockButton, TransferContent);
}

Task BuildupMenuScreen::ExplainLock(Ptr<Button> entry, String contentReleaseId) {
  bool goesIn = co_await TouchLockedEntrance(contentReleaseId);
  ShowLocks();
  if (goesIn) entry->onClick.Invoke();
}

void BuildupMenuScreen::ShowFavoriteTag() {
  const VeldenManager::FavoriteTag& favorite = *VeldenManager::state->favoriteTag;
  if (IsId(favorite.RiderCategoryId))
    _riderSprite.Load(_riderImage, Portraits::OfRiderCategory(favorite.RiderCategoryId));
  if (IsId(favorite.TavrinId)) _tavrinSprite.Load(_tavrinImage, Portraits::OfTavrin(favorite.TavrinId));
}

void BuildupMenuScreen::UpdateObservationNewMark() const {
  SetEntryNewMark(*_observationButton, ObservationManager::Instance()->AwaitsPlayer());
}

void BuildupMenuScreen::UpdatePartySkillNewMark() const {
  auto partySkills = PartySkillMark::Instance();
  partySkills->NoteStartedTrees();
  SetEntryNewMark(*_partySkillButton, partySkills->IsNew());
}

void BuildupMenuScreen::StartTutorial() const {
  using enum EnumTutorialStep;
  auto tutorial = TutorialManager::Instance();
  for (auto step : {LEVEL_UP_SCENE, LEVEL_UP_RIDER, TAVRIN_EGG_HATCH, LEVEL_UP_TAVRIN})
    if (step == tutorial->Step()) tutorial->StartGuide(1);
}

// ---- the entries

Task BuildupMenuScreen::Open(Entry entry, SceneOpening opening) {
  if (opening.page == ScenePage::NONE) PlaySe(Se::SND_SYSTEM_CURSOR);
  Ref<TemplateFile> file;
  {
    TouchBlock block;
    file = co_await ResourceLoading::Load<TemplateFile>(entry.path);
  }
  IsReady = true;
  if (!file) {
    co_await DamagedData::OfferRepair(
        "読み込みエラー", Format("「{0}」の画面を\n読み込めませんでした。\n\n{1}", entry.name, DamagedData::Advice))
        .IgnoringResult();
    co_return;
  }

  {
    EntryScreen screen(entry.path, gameObject());
    if (entry.start) entry.start(*screen._object);
    {
      TouchBlock block;  // the new screen's buttons work from its first frame on
      co_await NextFrame();
    }
    if (opening.party) OpenList::EntryOf(*screen._object).back = [this] { return GoToPreviousScene(this); };
    co_await screen.Closed();
  }
  UpdateObservationNewMark();
  UpdatePartySkillNewMark();
}

Task BuildupMenuScreen::OpenBuildup(BuildupType type, SceneOpening opening) {
  auto start = [type, opening](GameObject& screen) {
    screen.Get<BuildupEntrance>()->Init(type, opening.party, opening.selected);
  };
  return Open({BuildupEntrance::PREFAB, "強化", start}, opening);
}

Task BuildupMenuScreen::OpenObservation(SceneOpening opening) {
  return Open({"UI/ObservationTeam/Prefab/ObservationTop", "観測隊"}, opening);
}

Task BuildupMenuScreen::OpenTransfer(SceneOpening opening) {
  auto start = [](GameObject& screen) { screen.Get<TransferRiderScreen>()->Init(); };
  return Open({TransferRiderScreen::PREFAB, "タヴリン譲渡", start}, opening);
}

Task BuildupMenuScreen::OpenProficiency() {
  auto start = [](GameObject& screen) { screen.Get<ProficiencyScreen>()->Init(); };
  return Open({ProficiencyScreen::PREFAB, "タヴリン熟練度", start}, {});
}

Task BuildupMenuScreen::OpenAccessories(SceneOpening opening) {
  auto start = [opening](GameObject& screen) { screen.Get<AccessoryEntrance>()->Init(opening.party); };
  return Open({AccessoryEntrance::PREFAB, "装飾品", start}, opening);
}

Task BuildupMenuScreen::OpenPartySkills(SceneOpening opening) {
  auto start = [](GameObject& screen) { screen.Get<PartySkillLearnScreen>()->Open(); };
  return Open({PartySkillLearnScreen::PREFAB, "パーティ特性", start}, opening);
}

// ---- entries that another scene has asked for

Task BuildupMenuScreen::OpenRequestedEntry() {
  co_await OpenPage(TakeOpening());
  IsReady = true;
}

Task BuildupMenuScreen::OpenPage(SceneOpening opening) {
  using enum ScenePage;
  switch (opening.page) {
    case BUILDUP_LEVELS:
      co_return co_await OpenBuildup(BuildupType::LEVELUP, opening);
    case BUILDUP_TRUST:
      co_return co_await OpenBuildup(BuildupType::TRUST, opening);
    case BUILDUP_POTENTIAL:
      co_return co_await OpenBuildup(BuildupType::POTENTIAL, opening);
    case BUILDUP_OBSERVATION:
      if (ContentRelease::IsOpen(ObservationContent)) co_await OpenObservation(opening);
      co_return;
    case BUILDUP_TAVRIN_TRANSFER:
      if (ContentRelease::IsOpen(TransferContent)) co_await OpenTransfer(opening);
      co_return;
    case BUILDUP_ACCESSORY:
      co_return co_await OpenAccessories(opening);
    case BUILDUP_PARTY_SKILLS:
      co_return co_await OpenPartySkills(opening);
    default:
      co_return;
  }
}

}  // namespace velden
