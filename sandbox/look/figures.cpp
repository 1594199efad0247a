#include "sandbox/look/figures.h"

#include <nlohmann/json.hpp>

#include "engine/motion/animator.h"
#include "engine/motion/camera.h"
#include "engine/objects/world.h"
#include "engine/platform/worker.h"
#include "master/riders/riders.h"
#include "master/testing/fill_table.h"
#include "models/assembly/monster_model_factory.h"
#include "models/assembly/rider_model_factory.h"
#include "models/assembly/stage_model_factory.h"
#include "models/character/model_states.h"
#include "models/character/motion_managers.h"
#include "models/character/rider_face.h"
#include "models/character/riding.h"
#include "models/render/effect_anchors.h"
#include "models/render/effect_placing.h"
#include "models/render/light_manager.h"
#include "models/timeline/monster_motion_player.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/staged_action_asset.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

template <class Enum>
Enum Chosen(const FigureOptions& options, const char* name, Enum otherwise) {
  if (options.contains(name) && !ReadSetting(Json(options.at(name)), otherwise))
    throw std::runtime_error("there is no " + options.at(name));
  return otherwise;
}

void StepUntil(const Func<bool>& isDone) {
  while (!isDone()) {
    Worker::WaitForAll();
    World::Current().Frame(0);
  }
}

Ref<ModelHandle> CreateRider(const String& id, const FigureOptions& options) {
  FillFromContent<MasterRider, MasterRiderResource>();
  RiderModelFactory::RiderModelSetupParameter setup(MasterRider::Instance().Get(id),
                                                    Chosen(options, "type", RiderModelKind::BATTLE_STAGED));
  if (options.contains("weapon")) setup.weaponId = options.at("weapon");
  return RiderModelFactory::CreateModel(setup);
}

Ref<ModelHandle> CreateMonster(const std::string& kind, const String& id, const FigureOptions& options) {
  static const std::map<std::string, MONSTER_TYPE> Types{
      {"tavrin", MONSTER_TYPE::TAVRIN}, {"enemy", MONSTER_TYPE::ENEMY}, {"raid", MONSTER_TYPE::RAID}};
  if (!Types.contains(kind)) throw std::runtime_error("there are no figures of the kind " + kind);
  return MonsterModelFactory::CreateModel({id, Types.at(kind), Chosen(options, "type", MonsterModelKind::BATTLE),
                                           Chosen(options, "color", EnumMonsterColorAttribute::NORMAL)});
}

Ref<ModelHandle> CreateStage(const String& name, const FigureOptions& options) {
  if (!LightManager::Exists()) World::Current().Create<LightManager>("LightManager");
  return StageModelFactory::CreateModel({Chosen(options, "type", StageModelKind::BATTLE), name});
}

template <class Player>
void LoadMotions(GameObject& figure) {
  auto* player = figure.Get<Player>();
  if (!player) return;
  Until loaded = player->LoadMotions(/*isOnPlayersSide=*/true);
  StepUntil([&] { return loaded.IsOver(); });
}

void StartTalking(GameObject& figure, const FigureOptions& options) {
  if (options.contains("state")) {
    int state = std::stoi(options.at("state"));
    figure.Get<Animator>()->SetTrigger("isChange");
    figure.Get<Animator>()->SetInteger("state", state);
    if (auto* home = figure.Get<MonsterHomeMotionManager>())
      home->PlayMotion(MonsterHomeMotionManager::MOTION_INDEX{state});
  }
  for (RiderFace* face : figure.GetInChildren<RiderFace>()) {
    face->SetFace(Chosen(options, "face", RiderFace::FACE::NONE));
    if (options.contains("talk")) face->StartLipSyncing();
  }
}

}  // namespace

GameObject* AssembleFigure(const std::string& thing, const FigureOptions& options) {
  std::size_t colon = thing.find(':');
  if (colon == thing.npos) return nullptr;
  AssetBundleManager::readsContent = true;
  std::string kind = thing.substr(0, colon), id = thing.substr(colon + 1);
  Ref<ModelHandle> handle = kind == "rider"   ? CreateRider(id, options)
                            : kind == "stage" ? CreateStage(id, options)
                                              : CreateMonster(kind, id, options);
  StepUntil([&] { return handle->IsCompleted(); });
  LoadMotions<RiderMotionPlayer>(*handle->Model());
  LoadMotions<MonsterMotionPlayer>(*handle->Model());
  return handle->Model().get();
}

void StartFigure(GameObject& figure, const FigureOptions& options, GameObject* previous) {
  using RiderMotion = RiderMotionPlayer::RIDER_MOTION_ID;
  Quaternion turn = figure.transform.rotation;  // kept, as a timeline turns its figure to the front
  auto* rider = figure.Get<RiderMotionPlayer>();
  if (rider) rider->PlayMotion(Chosen(options, "motion", RiderMotion::WAIT));
  if (auto* monster = figure.Get<MonsterMotionPlayer>())
    monster->PlayMotion(Chosen(options, "motion", MonsterMotionPlayer::MONSTER_MOTION_ID::WAIT));
  if (options.contains("action")) {
    TimelineCast cast{.side = PartySide::NONE};
    (rider ? cast.rider : cast.monster) = &figure;
    auto action = ResourceLoading::LoadNow<StagedActionAsset>(options.at("action"));
    StagedActions::CreateAction(action, cast)->Play();
  }
  figure.transform.rotation = turn;
  if (options.contains("form")) figure.Get<ModelStates>()->ChangeState(std::stoi(options.at("form")));
  if (options.contains("ride"))
    figure.Get<RiderMounting>()->Ride(previous, /*isOnPlayersSide=*/true,
                                      Chosen(options, "ride", RiderMotion::RIDE_WAIT));
  StartTalking(figure, options);
}

void PlaceEffect(GameObject& effect, const FigureOptions& options, GameObject& monster) {
  auto* anchors = monster.Get<EffectAnchors>();
  if (!anchors) throw std::runtime_error("place= needs a monster before it");
  const EffectAnchor& anchor = anchors->GetAnchor(Chosen(options, "place", AnchoredEffect{}))->anchor;
  effect.SetParent(nullptr);
  EffectPlacing::PutOnBone(monster.FindDeep(anchor.BoneName().view()), &effect, anchor,
                           /*isOnPlayersSide=*/true, Camera::All().front(), nullptr);
}

}  // namespace velden
