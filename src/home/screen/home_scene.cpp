// The scene "Home": the favorite rider and tavrin on their stage, and before them the home screen.
#include "basics/find_object.h"
#include "basics/id.h"
#include "engine/motion/camera.h"
#include "engine/motion/virtual_camera.h"
#include "engine/objects/world.h"
#include "engine/space/post_processing.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/questions.h"
#include "frame/scenes/covered_scene.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_camera.h"
#include "home/screen/home_screen.h"
#include "home/screen/rider_talk.h"
#include "master/loading.h"
#include "master/quests/disaster_quests.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "models/assembly/model_handle.h"
#include "models/assembly/monster_model_factory.h"
#include "models/assembly/rider_model_factory.h"
#include "models/assembly/rider_traits.h"
#include "models/character/motion_managers.h"
#include "models/home_stage_scene.h"
#include "models/render/depth_of_field.h"
#include "models/render/effect_anchors.h"
#include "models/render/effect_placing.h"
#include "state/home_state.h"
#include "state/velden_manager.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {

// A stage's own settings. With IsDofEnable off, the whole stage is in focus.
class HomeStageSettings : public Component {
 public:
  Setting<bool> IsDofEnable{this, "IsDofEnable", true};
};
VELDEN_COMPONENT(HomeStageSettings, "HomeSetting")

class HomeScene : public CoveredScene {
 public:
  HomeScene() : CoveredScene({.header = true, .fadeTime = FadeInOut_FADE_TIME::ULTRA_SHORT}) {}

  // The camera's height, by EnumRiderHeight.
  static constexpr std::array CameraHeights{1.f, 1.35f, 1.3f, 1.3f, 1.3f, 1.25f, 1.25f, 1.25f, 1.15f, 1.15f, 0.9f};

  void Setup() override {
    CoveredScene::Setup();
    FooterMenu::Instance()->ShowHomeRow();
    OpenList::EntryOf(gameObject()).back = [this] { StartTask(AskToReturnToTitle()); };
  }

  void UpdateFrame() override {
    if (_home) _home->SetCovered(!OpenList::IsTop(gameObject()));
  }
  void CleanUp() override {
    MasterEventDragonHeavenDisasterReferenceQuestInfo::Instance().Release();
    MasterQuestDragonHeavenDisasterQuest::Instance().Release();
    MasterQuestDragonHeavenDisasterNode::Instance().Release();
    if (_postProcessProfile) SwitchDepthOfField(true);  // the profile outlives the scene
  }

 private:
  Task AskToReturnToTitle() {
    if (!co_await AskYesNo("タイトルに戻る", "タイトルに戻ります。\nよろしいですか？")) co_return;
    LoadScene(this, SceneName::MaintenanceCheck, {.fades = false});
  }

  Task Load() override {
    auto tables =
        MasterLoading::LoadTasksOf<MasterEventDragonHeavenDisasterReferenceQuestInfo,
                                   MasterQuestDragonHeavenDisasterQuest, MasterQuestDragonHeavenDisasterNode>();
    return Together(Tasks(MakeHome(), MasterLoading::LoadTables(this, std::move(tables))));
  }

  Task MakeHome() {
    _home = Templates::Create<HomeScreen>(*co_await ResourceLoading::Load<TemplateFile>("UI/Home/Prefab/Home"));
    UseUICamera(_home->gameObject());
    _home->Start();
    VeldenManager::FavoriteTag favorite = *VeldenManager::state->favoriteTag;
    if (favorite.RiderCategoryId.IsNullOrEmpty()) co_return;

    StartedTask stage = StartTask(LoadHomeStage());
    StartedTask tavrin = StartTask(PlaceTavrin(favorite.TavrinId));
    co_await PlaceRider(favorite.RiderCategoryId);
    co_await tavrin;
    co_await stage;
    auto* setting = VeldenManager::state->home->stageObject
                        ? VeldenManager::state->home->stageObject->Get<HomeStageSettings>()
                        : nullptr;
    if (setting && !setting->IsDofEnable) SwitchDepthOfField(false);
  }

  // Returns the model once it is at the scene's object of this name; null: it couldn't be created.
  static TaskOf<Ptr<GameObject>> PlaceModel(Ref<ModelHandle> handle, String anchor) {
    while (!handle->IsCompleted()) co_await NextFrame();
    Ptr<GameObject> model = handle->Model();
    if (!model) co_return nullptr;
    model->SetParent(FindActiveObject(anchor.view()));
    model->transform.SetPosition({});
    model->transform.rotation = {};
    co_return model;
  }

  Task PlaceRider(String personId) {
    auto person = MasterRiderCategory::Instance().Find(personId);
    auto resource = person ? MasterRiderResource::Instance().Get(person->MasterRiderResourceId) : nullptr;
    if (!resource) co_return;
    auto handle = RiderModelFactory::CreateModel({resource, RiderModelKind::HOME});
    Ptr<GameObject> rider = co_await PlaceModel(handle, "RiderPos");
    if (!rider) co_return;
    if (auto* motions = rider->Get<RiderHomeMotionManager>())
      motions->PlayMotion(RiderHomeMotionManager::MOTION_INDEX::HOME_WAIT);
    if (resource->Height < CameraHeights.size()) _virtualCamera->followOffset->y = CameraHeights[resource->Height];
    if (!_home) co_return;
    _home->RiderTalk().SetRider(rider);
    co_await _home->RiderTalk().Prepare(resource->ResourceId);
  }

  Task PlaceTavrin(String tavrinId) {
    using Motion = MonsterHomeMotionManager::MOTION_INDEX;
    auto row = IsId(tavrinId) ? MasterTavrin::Instance().Find(tavrinId) : nullptr;
    auto species = row ? MasterTavrinCategory::Instance().Get(row->MasterTavrinCategoryId) : nullptr;
    if (!species) co_return;
    auto handle = MonsterModelFactory::CreateModel(MonsterModelFactory::MonsterModelSetupParameter::Of(
        *species, MONSTER_TYPE::TAVRIN, MonsterModelKind::HOME, LifeSpan::FOREVER));
    Ptr<GameObject> tavrin = co_await PlaceModel(handle, "MonsterPos");
    if (!tavrin) co_return;

    auto table = _dofOffTable->IsNullOrEmpty() ? nullptr : ResourceLoading::LoadNow<DepthOfFieldOffTable>(_dofOffTable);
    const DepthOfFieldOffRow* entry = table ? table->Find(tavrin->name) : nullptr;
    if (table) SwitchDepthOfField(!entry || !entry->IsSharp);
    bool sleeps = (!entry || entry->MaySleepAtHome) && World::Current().random.Range(0, 2) == 1;
    if (auto* motions = tavrin->Get<MonsterHomeMotionManager>())
      motions->PlayMotion(sleeps ? Motion::SLEEP : Motion::HOME_WAIT);
    if (sleeps) ShowSnoring(*tavrin);
  }

  static void ShowSnoring(GameObject& tavrin) {
    auto effect = ResourceLoading::LoadNow<TemplateFile>("Effect/ef_hm/ef_hm000_000");
    if (!effect) Log::Error("エフェクトがみつかりませんでした");
    auto* anchors = tavrin.Get<EffectAnchors>();
    if (!effect || !anchors) return;
    const EffectAnchor& anchor = anchors->GetAnchor(AnchoredEffect::SLEEP)->anchor;
    if (GameObject* bone = tavrin.FindDeep(anchor.BoneName().view()))
      EffectPlacing::PutOnBone(bone, Templates::Create(*effect), anchor, /*isOnPlayersSide=*/true, Camera::Main(),
                               nullptr);
  }

  void SwitchDepthOfField(bool isOn) {
    if (!_postProcessProfile) {
      GameObject* camera = FindActiveObject("ViewPoint/Main Camera");
      if (auto* filters = camera ? camera->Get<PostProcessingBehaviour>() : nullptr)
        _postProcessProfile = filters->profile;
    }
    if (_postProcessProfile)
      _postProcessProfile->depthOfField.enabled = isOn;
    else
      Log::Debug("メインカメラを見つけられなかったので、被写界深度をいじる事ができませんでした。");
  }

  Part<VirtualCamera> _virtualCamera{this, "vCam"};
  Setting<String> _dofOffTable{this, "_dofOffTable"};  // the asset's path
  Ptr<HomeScreen> _home;
  Ref<PostProcessingProfile> _postProcessProfile;
};
VELDEN_COMPONENT(HomeScene, "HomeSceneController")

}  // namespace velden
