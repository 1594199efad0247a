#include "models/character/rider_face.h"

#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/render/setting_asset.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(RiderFace)
VELDEN_COMPONENT(FaceCellPreview, "FacialEdit")

static bool ReadSetting(const Json& from, FaceBonePose& to) {
  return SettingReader(from).Read("mouthUV", to.mouthBoneScale).Read("eyeUV", to.eyeBonePosition).Done();
}
static bool ReadSetting(const Json& from, RiderTalkFacialPreset& to) {
  auto& [wait, glad, angry, sad, shock] = to.faces;
  SettingReader reader(from);
  return reader.Read("WAIT", wait).Read("GLAD", glad).Read("ANGRY", angry).Read("SAD", sad).Read("SHOCK", shock).Done();
}
void ReadAsset(const AssetSource& from, Ref<RiderTalkFacialPreset>& to) { ReadSettingAsset(from, "faces", to); }

static std::vector<Ref<Material>> OwnMaterialsNamed(const Component& beside, std::string_view word) {
  std::vector<Ref<Material>> named;
  if (auto* mesh = beside.Get<SkinnedMeshRenderer>())
    for (const Ref<Material>& material : mesh->OwnMaterials())
      if (material && material->name.Contains(word)) named.push_back(material);
  return named;
}

void RiderFace::Init() {
  if (std::exchange(_isInitialized, true)) return;
  _facialAnimator = gameObject().GetInParents<Animator>();
  FindMaterials();
  BlinksByItself = false;
  TellAnimatorOfLips(false);
  _mustTellAnimatorOfLips = false;
  _blinkWait = (LongestBlinkWait - ShortestBlinkWait) * (1 + gameObject().world().random.Fraction());
}

void RiderFace::FindMaterials() {
  Init();
  auto eyes = OwnMaterialsNamed(*this, "eye"), mouths = OwnMaterialsNamed(*this, "mouth");
  _eyeMat = eyes.empty() ? nullptr : eyes.front();
  _mouthMat = mouths.empty() ? nullptr : mouths.front();
}

void RiderFace::SetFaceBone(Ptr<GameObject> bone) {
  Init();
  faceBone = std::move(bone);
}

void RiderFace::LoadFacialPreset(const String& riderResourceId) {
  Init();
  auto arrive = [this](Ref<RiderTalkFacialPreset> preset) { facialPreset = std::move(preset); };
  ResourceLoading::LoadLater<RiderTalkFacialPreset>(Format("Rider/{0}/Model/{0}_fa", riderResourceId),
                                                    Guard(this, arrive));
}

void RiderFace::SetFace(FACE faceId) {
  Init();
  if (!facialPreset) return;
  _face = faceId;
  if (faceId == FACE::NONE) return;
  const FaceBonePose& face = facialPreset->faces.at(static_cast<std::size_t>(faceId));
  FaceCell eye = FaceCell::OfBonePosition(face.eyeBonePosition);
  SetEyes(eye.ToEye());
  _eyeDirection = eye.ToEyeDirection();
  SetMouth(FaceCell::OfBoneScale(face.mouthBoneScale).ToMouth());
}

void RiderFace::SetEyes(EyeShape eyes) {
  Init();
  if (eyes == EyeShape::NONE && _face != FACE::NONE) return;
  _eyes = eyes;
  TellAnimator("eyeID", static_cast<std::int32_t>(eyes), "isEyeChange");
}

void RiderFace::SetEyeDirection(RiderGaze direction) {
  Init();
  _eyeDirection = direction;
}

void RiderFace::SetMouth(MouthShape mouth) {
  Init();
  if (mouth == MouthShape::NONE && _face != FACE::NONE) return;
  _mouth = mouth;
  TellAnimator("mouthID", static_cast<std::int32_t>(mouth), "isMouthChange");
}

int RiderFace::EyeLayer() const { return _facialAnimator ? _facialAnimator->LayerIndex("Eye Layer") : -1; }

void RiderFace::TellAnimator(const char* parameter, std::int32_t id, const char* trigger) {
  if (EyeLayer() < 0) return;
  _facialAnimator->SetInteger(parameter, id);
  _facialAnimator->SetTrigger(trigger);
  CatchUpIfAtOnce();
}

void RiderFace::CatchUpIfAtOnce() {
  if (ChangesAtOnce) _facialAnimator->Advance(gameObject().world().deltaTime * _facialAnimator->speed);
}

void RiderFace::MoveLips(bool isOn) {
  Init();
  _isLipSyncing = isOn;
  _mustTellAnimatorOfLips = true;
}

void RiderFace::TellAnimatorOfLips(bool lipSyncing) {
  Init();
  bool isAnimated = EyeLayer() >= 0;
  bool showsMotion = !isAnimated || _facialAnimator->Parameter("isLipSyncing") == 0;  // otherwise the lips cover it
  if (_mouth == MouthShape::NONE && faceBone && (showsMotion || _mouthOfMotion == MouthShape::NONE))
    _mouthOfMotion = FaceCell::OfBoneScale({faceBone->transform.scale.x, faceBone->transform.scale.y}).ToMouth();
  if (!isAnimated) return;
  _facialAnimator->SetBool("isLipSyncing", lipSyncing);
  CatchUpIfAtOnce();
}

void RiderFace::Freeze(bool isFrozen) {
  Init();
  IsFrozen = isFrozen;
  if (_facialAnimator) _facialAnimator->speed = isFrozen ? 0.f : 1.f;
}

bool RiderFace::IsBlinking() const {
  int layer = EyeLayer();
  return layer >= 0 && _facialAnimator->CurrentState(layer).length > 0;
}

void RiderFace::BlinkOnce() {
  if (EyeLayer() >= 0) _facialAnimator->SetTrigger("isBlink");
}

void RiderFace::Update() {
  if (!_facialAnimator) {
    Log::Debug("animatorがヌルになりました");
    _facialAnimator = gameObject().GetInParents<Animator>();
  }
  if (!BlinksByItself || IsFrozen || !CanBlink()) return;
  World& world = gameObject().world();
  _secondsSinceBlink += world.deltaTime;
  if (_secondsSinceBlink <= _blinkWait) return;
  _secondsSinceBlink = 0;
  BlinkOnce();
  float shortest = (LongestBlinkWait - _lastBlinkWait) * 0.5f + ShortestBlinkWait;
  _lastBlinkWait = std::exchange(_blinkWait, world.random.Range(shortest, LongestBlinkWait));
}

void RiderFace::LateUpdate() {
  if (!faceBone) return;
  if (std::exchange(_mustTellAnimatorOfLips, false)) TellAnimatorOfLips(_isLipSyncing);
  if (_eyeMat) EyeCell().ShowOn(*_eyeMat);
  if (_mouthMat) MouthCell().ShowOn(*_mouthMat);
}

FaceCell RiderFace::EyeCell() const {
  Vector3 position = faceBone->transform.Position();
  FaceCell animated = FaceCell::OfBonePosition({position.x, position.y});
  if (_eyes == EyeShape::NONE) return animated;
  FaceCell cell = FaceCell::OfEye(_eyes, _eyeDirection);
  if (CanBlink() && IsBlinking()) cell.row = animated.row;
  return cell;
}

FaceCell RiderFace::MouthCell() const {
  FaceCell animated = FaceCell::OfBoneScale({faceBone->transform.scale.x, faceBone->transform.scale.y});
  if (_mouth != MouthShape::NONE)
    return _isLipSyncing && _mouth < MouthShape::SPECIAL1 ? animated : FaceCell::OfMouth(_mouth);
  if (!_isLipSyncing || _mouthOfMotion == MouthShape::NONE) return animated;
  FaceCell cell = FaceCell::OfMouth(_mouthOfMotion);
  if (_mouthOfMotion < MouthShape::SPECIAL1) cell.row = cell.row / 3 * 3 + animated.row % 3;  // shut, half or wide open
  return cell;
}

void FaceCellPreview::FirstFrame() {
  auto eyes = OwnMaterialsNamed(*this, "eye"), mouths = OwnMaterialsNamed(*this, "mouth");
  if (!eyes.empty()) _eyeMat = eyes.back();
  if (!mouths.empty()) _mouthMat = mouths.back();
}

void FaceCellPreview::LateUpdate() {
  auto cellOf = [](std::int32_t number) { return FaceCell{(number - 1) / 8, (number - 1) % 8}; };
  if (_eyeMat) cellOf(eyeId).ShowOn(*_eyeMat);
  if (_mouthMat) cellOf(mouthId).ShowOn(*_mouthMat);
}

}  // namespace velden
