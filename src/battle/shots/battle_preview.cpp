#include "battle/shots/battle_preview.h"

#include "engine/motion/camera.h"
#include "engine/ui/input/button.h"
#include "models/assembly/monster_model_factory.h"

namespace velden {

VELDEN_COMPONENT(BattlePreview, "BattlePreviewController")

namespace {

template <class E>
std::vector<String> NamesUpTo(E last) {
  std::vector<String> names;
  for (E member{}; member <= last; member = NthFrom(member, 1)) names.push_back(NameOf(member));
  return names;
}

std::vector<String> AfterNone(std::vector<String> entries) {
  entries.insert(entries.begin(), "無し");
  return entries;
}

std::vector<String> PatternsOf(SHOT_TYPE shot) {
  switch (shot) {
    case SHOT_TYPE::BATTLE_START:
    case SHOT_TYPE::TARGET_SELECT:
    case SHOT_TYPE::DAMAGE:
      return {"Player", "Enemy"};
    case SHOT_TYPE::COMMAND_SELECT:
      return {"Player1", "Player2", "Player3"};
    case SHOT_TYPE::SKILL_ACTIVATE:
      return NamesUpTo(UNIT_POSITION_TYPE::FRIEND_3);
    default:
      return {"-"};
  }
}

void SetLayerBelow(GameObject& object, Layer layer) {
  object.layer = static_cast<std::int32_t>(layer);
  for (const auto& child : object.children()) SetLayerBelow(*child, layer);
}

Task LoadMotions(Ptr<GameObject> model, bool isOnPlayersSide) {
  if (auto* rider = model->Get<RiderMotionPlayer>())
    co_await rider->LoadMotions(isOnPlayersSide);
  else if (auto* monster = model->Get<MonsterMotionPlayer>())
    co_await monster->LoadMotions(isOnPlayersSide);
}

template <class Player, class Motion>
void PlayOn(const Ptr<GameObject>& model, Motion motion) {
  if (auto* player = model ? model->Get<Player>() : nullptr) player->PlayMotion(motion);
}

}  // namespace

void BattlePreview::Figure::Clear() {
  ++choiceCount;
  for (Ptr<GameObject>* object : {&model, &tagViewModel})
    if (*object) std::exchange(*object, nullptr)->Destroy();
}

void BattlePreview::FirstFrame() { StartTask(SetUp()); }

void BattlePreview::Update() {
  if (_isSetUp && _director->State() == ShotDirector::STATE::READY) _director->Play();
}

Task BattlePreview::SetUp() {
  Begin();
  _riderNames = AfterNone(ListRiders());
  _monsterNames = AfterNone(ListMonsters());
  FillDropdown("RiderSelect", _riderNames);
  FillDropdown("MonsterSelect", _monsterNames);
  FillDropdown("UnitNoSelect", NamesUpTo(UNIT_POSITION_TYPE::FRIEND_3));
  FillDropdown("SceneSelect", NamesUpTo(_isRaid ? SHOT_TYPE::RAID_WIN : SHOT_TYPE::LOSE));
  SetPanelOpen(false);

  _director = gameObject().GetOrAdd<ShotDirector>();
  _director->Init(_isRaid, nullptr);
  while (!_director->IsReady()) co_await NextFrame();
  _director->SetFadesEnabled(_isRaid);
  for (int slot = 0; slot < UnitSlotCount; ++slot) {
    auto first = [slot](const Array<std::int32_t>& entries) { return slot < entries.Length() ? entries[slot] : 1; };
    SetUnit(slot, first(_riders), first(_monsters));
  }
  while (_loadCount != 0) co_await NextFrame();

  DropdownNamed("RiderSelect").SetValue(_units[0].rider.index);
  DropdownNamed("MonsterSelect").SetValue(_units[0].monster.index);
  AttachHandlers();
  DropdownNamed("SceneSelect").SetValue(static_cast<int>(SHOT_TYPE::TURN_START));
  PlayChosenShot();
  _isSetUp = true;
}

void BattlePreview::AttachHandlers() {
  OnChosen("RiderSelect", [this](int index) { LoadRider(DropdownNamed("UnitNoSelect").Value(), index); });
  OnChosen("MonsterSelect", [this](int index) {
    if (index > 0) LoadMonster(DropdownNamed("UnitNoSelect").Value(), index);
  });
  OnChosen("UnitNoSelect", [this](int slot) {
    DropdownNamed("RiderSelect").SetValue(_units.at(slot).rider.index);
    DropdownNamed("MonsterSelect").SetValue(_units.at(slot).monster.index);
  });
  OnChosen("SceneSelect", [this](int index) { ListPatterns(index); });
  OnClick(PanelPart("Back/StageButton").Get<Button>(), &BattlePreview::PlayChosenShot);
}

void BattlePreview::SetUnit(int slot, int riderIndex, int monsterIndex) {
  LoadRider(slot, riderIndex < std::ssize(_riderNames) ? riderIndex : 0);
  LoadMonster(slot, monsterIndex < std::ssize(_monsterNames) ? monsterIndex : 0);
}

void BattlePreview::LoadRider(int slot, int index) {
  using enum RiderModelKind;
  Figure& rider = _units.at(slot).rider;
  rider.Clear();
  rider.index = index;
  Place(slot);
  if (index <= 0) return;
  const String& name = _riderNames.at(index);
  StartTask(PlaceWhenLoaded(slot, &PreviewUnit::rider, CreateRider(name, BATTLE),
                            IsEnemySlot(slot) ? nullptr : CreateRider(name, BATTLE_COMMAND)));
}

void BattlePreview::LoadMonster(int slot, int index) {
  using enum MonsterModelKind;
  PreviewUnit& unit = _units.at(slot);
  unit.monster.Clear();
  unit.monster.index = index;
  Place(slot);
  if (index <= 0) return;
  MONSTER_TYPE wild = _isRaid && IsEnemySlot(slot) ? MONSTER_TYPE::RAID : MONSTER_TYPE::ENEMY;
  auto create = [&](MonsterModelKind use) {
    return MonsterModelFactory::CreateModel(
        {_monsterNames.at(index).Replace("mo_", ""), unit.rider.index > 0 ? MONSTER_TYPE::TAVRIN : wild, use});
  };
  StartTask(PlaceWhenLoaded(slot, &PreviewUnit::monster, create(BATTLE),
                            IsEnemySlot(slot) ? nullptr : create(BATTLE_COMMAND)));
}

Task BattlePreview::PlaceWhenLoaded(int slot, Figure PreviewUnit::* kind, Ref<ModelHandle> model,
                                    Ref<ModelHandle> tagViewModel) {
  Figure& figure = _units[slot].*kind;
  int choice = figure.choiceCount;
  ++_loadCount;
  while (!model->IsCompleted() || (tagViewModel && !tagViewModel->IsCompleted())) co_await NextFrame();
  Figure arrived{figure.index, choice, model->Model(), tagViewModel ? tagViewModel->Model() : nullptr};
  if (arrived.model) {
    SetLayerBelow(*arrived.model, IsEnemySlot(slot) ? Layer::Enemy : Layer::Default);
    co_await LoadMotions(arrived.model, slot < SlotsPerParty);
  }
  if (arrived.tagViewModel) {
    SetLayerBelow(*arrived.tagViewModel, Layer::Command);
    co_await LoadMotions(arrived.tagViewModel, slot < SlotsPerParty);
    PlayOn<RiderMotionPlayer>(arrived.tagViewModel, RiderMotion::COMMAND_WAIT);
  }
  --_loadCount;
  if (figure.choiceCount != choice) {
    arrived.Clear();
    co_return;
  }
  figure = arrived;
  Place(slot);
}

void BattlePreview::Place(int slot) {
  const PreviewUnit& unit = _units[slot];
  ShotDirector& director = *_director;
  director.SetUnitModels(unit.rider.model, unit.monster.model, unit.rider.tagViewModel, unit.monster.tagViewModel,
                         slot);
  director.ArrangePlayers();
  director.ArrangeEnemies();
  director.ArrangeFriends();
  if (_isRaid) director.ArrangeForRaid();
}

void BattlePreview::ListPatterns(int index) {
  FillDropdown("PatternSelect", PatternsOf(static_cast<SHOT_TYPE>(index)));
}

// If a shot of one unit has no list of patterns, it shows the chosen position.
int BattlePreview::ChosenSubject(SHOT_TYPE shot) const {
  using enum SHOT_TYPE;
  constexpr std::array OfOneUnit{BOSS_APPEAR, STATE_CHANGE, ATTACK, COVER, ENEMY_ALL_DEAD, PLAYER_ALL_DEAD};
  return DropdownNamed(std::ranges::count(OfOneUnit, shot) ? "UnitNoSelect" : "PatternSelect").Value();
}

void BattlePreview::PlayChosenShot() {
  constexpr int LastPlayer = SlotsPerParty - 1, LastSlot = UnitSlotCount - 1;
  auto shot = static_cast<SHOT_TYPE>(DropdownNamed("SceneSelect").Value());
  int subject = ChosenSubject(shot);
  _director->StartShot(shot, subject);
  switch (shot) {
    case SHOT_TYPE::BATTLE_START:
    case SHOT_TYPE::TURN_START:
    case SHOT_TYPE::COMMAND_SELECT:
    case SHOT_TYPE::TARGET_SELECT:
    case SHOT_TYPE::SKILL_ACTIVATE:
      SetMotions(0, LastSlot, MonsterMotion::WAIT, RiderMotion::WAIT);
      break;
    case SHOT_TYPE::DAMAGE:
      SetMotions(0, LastSlot, MonsterMotion::WAIT, RiderMotion::WAIT);
      SetMotions(subject == 0 ? 0 : LastPlayer + 1, subject == 0 ? LastPlayer : LastSlot, MonsterMotion::DAMAGE_S,
                 RiderMotion::DAMAGE);
      break;
    case SHOT_TYPE::PLAYER_ALL_DEAD:
      SetMotions(0, LastPlayer, MonsterMotion::DIE, RiderMotion::DIE);
      SetMotions(LastPlayer + 1, LastSlot, MonsterMotion::WAIT, RiderMotion::WAIT);
      break;
    case SHOT_TYPE::WIN:
    case SHOT_TYPE::RAID_WIN:
      SetMotions(0, LastSlot, MonsterMotion::WIN, RiderMotion::WIN);
      break;
    default:
      break;
  }
}

void BattlePreview::SetMotions(int firstSlot, int lastSlot, MonsterMotion monster, RiderMotion rider) const {
  for (int slot = firstSlot; slot <= lastSlot; ++slot) {
    PlayOn<MonsterMotionPlayer>(_units[slot].monster.model, monster);
    PlayOn<RiderMotionPlayer>(_units[slot].rider.model, rider);
  }
}

}  // namespace velden
