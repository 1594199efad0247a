#include "talk/tags/talk_camera.h"

#include <algorithm>
#include <numbers>

#include "engine/objects/templates.h"
#include "frame/resources/render_textures.h"
#include "models/assembly/rider_traits.h"
#include "talk/player/talk_tag.h"

namespace velden {

VELDEN_COMPONENT(TalkCamera, "TalkScriptCameraController")

namespace {

String BodyTypeOf(const GameObject& model) {
  auto* rider = model.Get<RiderTraits>();
  EnumRiderHeightNoHeel height = rider ? rider->HeightWithoutHeels() : EnumRiderHeightNoHeel::NONE;
  return height == EnumRiderHeightNoHeel::NONE || height == EnumRiderHeightNoHeel::MAX ? String("") : NameOf(height);
}

const TalkCameraPreset* FindCameraSetting(const std::vector<TalkCameraPreset>& settings, String TalkCameraPreset::* key,
                                          const String& value) {
  auto found = std::ranges::find(settings, value, key);
  return found == settings.end() ? nullptr : &*found;
}

struct CameraTypeArgs {
  static constexpr auto Form = "<cameraType, 1>";
  TalkScriptVariables::CAMERA_TYPE Type = TalkScriptVariables::CAMERA_TYPE::DOUBLE;
};
void TalkTagCameraType(const CameraTypeArgs& args, TalkScriptManager& player) {
  player.Variables.cameraType = args.Type;
  player.View->ApplyCameraType();
}
VELDEN_TALK_FUNCTION(TalkTagCameraType)

}  // namespace

std::shared_ptr<RenderTarget> TalkCamera::FilmIntoTexture() {
  constexpr std::int32_t Size = 1920, DepthBits = 24;
  if (!_texture) {
    auto option = RenderTextures::TextureOptions::OfLength(static_cast<int>(TextureOption::COUNT));
    option[static_cast<int>(TextureOption::IGNORE_DEVICE_MEMORY)] = true;
    option[static_cast<int>(TextureOption::EXTERNAL)] = true;  // the player outlives the scenes
    _texture = _camera->targetTexture =
        RenderTextures::CreateRenderTexture("CharaTexture", Size, Size, DepthBits, option);
    _camera->SetEnabled(false);
  }
  return _texture;
}

void TalkCamera::Destroyed() {
  if (_texture) RenderTextures::DestroyRenderTexture(_texture);
}

const TalkCameraPreset& TalkCamera::ChoosePreset(const String& resourceID, const GameObject& root) const {
  if (resourceID.Contains("mo_") || resourceID.Contains(TalkScriptVariables::TavrinPlaceholder)) {
    auto* own = FindCameraSetting(Settings->monstersCameraSetting, &TalkCameraPreset::resourceID, resourceID);
    return own ? *own : Settings->MonsterGeneric;
  }
  if (auto* own = FindCameraSetting(Settings->ridersCameraSetting, &TalkCameraPreset::resourceID, resourceID))
    return *own;
  auto* byBody =
      FindCameraSetting(Settings->ridersPhysicalCameraSetting, &TalkCameraPreset::bodyType, BodyTypeOf(root));
  return byBody ? *byBody : Settings->RiderGeneric;
}

void TalkCamera::AimAtModel(const String& resourceID, GameObject& root) {
  _model = &root;
  _setting = ChoosePreset(resourceID, root);
  _follow = BaseTalkTag::FindJoint(_setting->followJointName.view(), root);
  _lookAt = BaseTalkTag::FindJoint(_setting->lookAtJointName.view(), root);
}

void TalkCamera::StopCamera() {
  if (_texture) _texture->Release();
  _isFilming = false;
  _camera->SetEnabled(false);
}

void TalkCamera::ForgetModel() {
  constexpr float ParkingHeight = 500;
  _setting.reset();
  _follow = _lookAt = nullptr;
  Transform& place = gameObject().transform;
  place.SetWorldPosition({0, place.WorldPosition().y + ParkingHeight, 0});
}

void TalkCamera::UpdateCamera() {
  if (!_setting || !_follow || !_lookAt || !_isFilming) return;
  _camera->SetEnabled(true);
  _camera->fieldOfView = _setting->fieldOfView;
  const std::pair<Vector3, Vector3> offsets[] = {{_setting->followOffset1, _setting->lookAtOffset1},
                                                 {_setting->followOffset2, _setting->lookAtOffset2},
                                                 {_setting->followOffset3, _setting->lookAtOffset3}};
  if (auto type = static_cast<std::size_t>(CameraType); type < std::size(offsets))
    std::tie(_followOffset, _lookAtOffset) = offsets[type];

  Vector3 from = _follow->transform.WorldPosition() + _followOffset;
  Vector3 aim = _lookAt->transform.WorldPosition() + _lookAtOffset - from;
  from.x = aim.x = _model->transform.WorldPosition().x;
  constexpr float Degrees = 180 / std::numbers::pi_v<float>;
  float pitch = -std::atan2(aim.y, std::hypot(aim.x, aim.z)) * Degrees, yaw = std::atan2(aim.x, aim.z) * Degrees;
  gameObject().transform.SetWorldPosition(from);
  gameObject().transform.SetWorldRotation(Quaternion::FromEuler({pitch, yaw, _setting->zRotation}));
}

void TalkCamera::RenderNow() const { _camera->Render(); }

}  // namespace velden
