#include "battle/staging/unit_figure.h"

#include "battle/staging/unit_mixer_groups.h"
#include "combat/core/battle_common.h"
#include "combat/units/battle_units.h"
#include "engine/motion/camera.h"
#include "engine/objects/log.h"
#include "engine/objects/world.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/assembly/monster_model_factory.h"
#include "models/assembly/rider_model_factory.h"
#include "models/character/model_states.h"
#include "models/timeline/monster_motion_player.h"
#include "models/timeline/rider_motion_player.h"
#include "sound/audio_access.h"
#include "storage/assets/life_span.h"

namespace velden {
namespace {

constexpr std::uint64_t FigureLifeSpan = LifeSpan::IN_BATTLES;

String NameOfParent(const BaseBattleUnit& unit) {
  if (unit.IsEnemy()) return Format("EnemyUnit{0}ObjectParent", unit.UnitNo - BattleUnits::FirstEnemyNo);
  return Format(unit.IsPlayer() ? "PlayerUnit{0}ObjectParent" : "FriendUnit{0}ObjectParent", unit.UnitNo);
}

void SetLayerType(GameObject& model, Layer layer) {
  for (SpaceRenderer* renderer : model.GetInChildren<SpaceRenderer>(/*inactiveToo=*/true))
    renderer->gameObject().layer = static_cast<std::int32_t>(layer);
}

// The three builds of a rider or a monster. One that isn't needed is null.
struct FigureBuilds {
  Ref<ModelHandle> field, tagView, staged;
  bool IsCompleted() const {
    return field->IsCompleted() && staged->IsCompleted() && (!tagView || tagView->IsCompleted());
  }
  Ptr<GameObject> TagViewModel() const { return tagView ? tagView->Model() : nullptr; }
};

void ChangeStateOf(const Ptr<GameObject>& model, int stateIndex) {
  auto* states = model ? model->Get<MonsterModelStates>() : nullptr;
  int state = std::max(stateIndex, ModelStates::DefaultStateIndex);
  if (states && states->StateIndex != state) states->ChangeState(state);
}

}  // namespace

UnitFigure& UnitFigure::Create(const BaseBattleUnit& unit) {
  auto* figure = World::Current().Create<UnitFigure>(NameOfParent(unit));
  figure->Owner = &unit;
  return *figure;
}

Task UnitFigure::LoadModels() {
  constexpr auto CommonSounds = "Sound/se/btl/snd_btl_com_srqr";
  String questSounds = Audio::QuestSoundPath(CommonSounds);
  String commonSounds = questSounds == CommonSounds ? "" : questSounds;
  StartedTask monster = StartTask(LoadMonster(commonSounds)), rider = StartTask(LoadRider(commonSounds));
  co_await monster.AnyEnd();
  co_await rider.AnyEnd();

  if (RiderInTagView) RiderInTagView->Get<RiderMotionPlayer>()->PlayMotion(RiderMotionId::COMMAND_WAIT);
  for (const Ptr<GameObject>& model : {MonsterInScene, RiderInScene})
    if (model) ParkSceneModel(*model);
  LoadTimelines();
  while (_timelineLoads != 0) co_await NextFrame();
}

Task UnitFigure::LoadMonster(String commonSounds) {
  using enum MonsterModelKind;
  MONSTER_TYPE wild = BattleCommon::IsRaidBattle() ? MONSTER_TYPE::RAID : MONSTER_TYPE::ENEMY;
  auto create = [&](MonsterModelKind use, bool isForStagedScene = false) {
    return MonsterModelFactory::CreateModel(
        {Owner->TavrinResourceId, Owner->IsMonsterOnly() ? wild : MONSTER_TYPE::TAVRIN, use, Owner->TavrinColor,
         FigureLifeSpan, commonSounds},
        isForStagedScene);
  };
  FigureBuilds builds{create(BATTLE), Owner->IsEnemy() ? nullptr : create(BATTLE_COMMAND),
                      create(BATTLE, /*isForStagedScene=*/true)};
  while (!builds.IsCompleted()) co_await NextFrame();
  Monster = builds.field->Model();
  MonsterInTagView = builds.TagViewModel();
  MonsterInScene = builds.staged->Model();
  if (!Monster) Log::Error("モンスターを生成できませんでした\n" + Owner->TavrinResourceId);
  std::vector<Until> motions;
  for (const Ptr<GameObject>& model : {Monster, MonsterInTagView, MonsterInScene}) {
    if (!model) continue;
    UnitMixerGroups(*Owner).ApplyToMonster(*model);
    PrepareModel(model, model == MonsterInTagView);
    motions.push_back(LoadMotions<MonsterMotionPlayer>(model));
  }
  for (Until& loaded : motions) co_await loaded;
}

Task UnitFigure::LoadRider(String commonSounds) {
  using enum RiderModelKind;
  if (!Owner->RiderRecord) co_return;
  auto create = [&](RiderModelKind use) {
    RiderModelFactory::RiderModelSetupParameter setup(Owner->RiderRecord, use, FigureLifeSpan, Owner->VoiceOffset);
    setup.CommonSoundsPath = commonSounds;
    return RiderModelFactory::CreateModel(setup, FigureLifeSpan);
  };
  FigureBuilds builds{create(BATTLE), Owner->IsEnemy() ? nullptr : create(BATTLE_COMMAND), create(BATTLE_STAGED)};
  while (!builds.IsCompleted()) co_await NextFrame();
  Rider = builds.field->Model();
  RiderInTagView = builds.TagViewModel();
  RiderInScene = builds.staged->Model();
  if (!Rider) Log::Error("ライダーを生成できませんでした\n" + Owner->RiderResourceId);
  if (RiderInScene) _riderScale = RiderInScene->transform.scale;
  std::vector<Until> motions;
  for (const Ptr<GameObject>& model : {Rider, RiderInTagView, RiderInScene}) {
    if (!model) continue;
    UnitMixerGroups(*Owner).ApplyToRider(*model);
    PrepareModel(model, model == RiderInTagView);
    motions.push_back(LoadMotions<RiderMotionPlayer>(model));
  }
  for (Until& loaded : motions) co_await loaded;
}

void UnitFigure::PrepareModel(const Ptr<GameObject>& model, bool isForTagView) {
  SetLayerType(*model, isForTagView ? Layer::Command : Owner->IsEnemy() ? Layer::Enemy : Layer::Default);
  if (model != Monster && model != Rider) model->SetActive(false);
}

template <class Player>
Until UnitFigure::LoadMotions(const Ptr<GameObject>& model) const {
  return model->GetOrAdd<Player>()->LoadMotions(Owner->IsPlayerOrFriend(), FigureLifeSpan);
}

// Only staged scenes move it. Otherwise a waiting motion would run unseen for the whole battle.
void UnitFigure::ParkSceneModel(GameObject& model) {
  model.Get<MotionPlayer>()->DestroyTimelineObject();
  model.SetParent(&gameObject());
  model.transform.SetPosition({});
  model.transform.rotation = Quaternion::FromEuler({0, Owner->IsEnemy() ? 180.f : 0.f, 0});
}

void UnitFigure::Dismount() {
  if (!RiderInScene) return;
  Motions.DismountRider();
  ParkSceneModel(*RiderInScene);
  RiderInScene->transform.scale = _riderScale;
}

void UnitFigure::DestroyObject() {
  for (const Ptr<GameObject>& model : {Monster, MonsterInTagView, Rider, RiderInTagView})
    if (model) model->Destroy();
  gameObject().Destroy();
}

Vector3 UnitFigure::Ground() const {
  Vector3 monster = Monster->transform.WorldPosition();
  return Rider ? (monster + Rider->transform.WorldPosition()) * 0.5f : monster;
}

void UnitFigure::Measure() {
  for (const Ptr<GameObject>& model : {Monster, Rider}) {
    if (!model) continue;
    Vector3 place = model->transform.WorldPosition();
    for (SkinnedMeshRenderer* mesh : model->GetInChildren<SkinnedMeshRenderer>()) {
      auto bounds = mesh->WorldBounds();
      Height = std::max(Height, bounds.max.y - place.y);
      if (model == Monster)
        ReachAhead = std::max(ReachAhead, Owner->IsEnemy() ? place.z - bounds.min.z : bounds.max.z - place.z);
    }
  }
}

void UnitFigure::SetVisible(bool isVisible) {
  bool appears = isVisible && IsHidden();
  for (const Ptr<GameObject>& model : {Monster, Rider})
    if (model) model->SetActive(isVisible);
  if (appears) FollowState();
}

void UnitFigure::SetForm(int stateIndex) const {
  ChangeStateOf(MonsterInTagView, stateIndex);
  ChangeStateOf(MonsterInScene, stateIndex);
}

void UnitFigure::FollowState() {
  ChangeStateOf(Monster, Owner->FormIndex);
  SetForm(Owner->FormIndex);
  Motions.SetRestingMotion();
  if (Owner->HasVanished()) SetVisible(false);
}

}  // namespace velden
