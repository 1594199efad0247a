// A rider's face, on the mesh with the materials "eye" and "mouth". What is set here counts; what is left at NONE
// follows the motion. The animator's layers blink and move the lips.
#pragma once
#include <array>

#include "engine/objects/fields.h"
#include "models/character/face_cells.h"

namespace velden {

class Animator;
struct AssetSource;

VELDEN_ENUM(RiderFace_FACE, NONE = -1, WAIT = 0, GLAD, ANGRY, SAD, SHOCK)

struct FaceBonePose {
  Vector2 mouthBoneScale, eyeBonePosition;  // as the face bone's scale and position
};

// "NAME_fa.faces.json": {"WAIT": {"mouthUV": [0, 0], "eyeUV": [0, 0]}, "GLAD": ...}
struct RiderTalkFacialPreset {
  std::array<FaceBonePose, 5> faces;  // by FACE
};
void ReadAsset(const AssetSource& from, Ref<RiderTalkFacialPreset>& to);

class RiderFace : public Component {
 public:
  using FACE = RiderFace_FACE;
  using EYE = RiderFace_EYE;
  using EYE_DIRECTION = RiderFace_EYE_DIRECTION;
  using MOUTH = RiderFace_MOUTH;
  static constexpr float LongestBlinkWait = 5, ShortestBlinkWait = 0.3f;

  Ptr<GameObject> faceBone;
  Ref<RiderTalkFacialPreset> facialPreset;
  bool BlinksByItself = false;  // Init clears it
  bool IsFrozen = false;
  bool ChangesAtOnce = false;

  void Init();  // once, by the first frame or the first of the operations below
  void FindMaterials();
  void SetFaceBone(Ptr<GameObject> bone);
  void LoadFacialPreset(const String& riderResourceId);  // the rider's own

  // A face fixes eyes and mouth, which can't go back to NONE until the face has.
  void SetFace(FACE faceId);
  void SetEyes(EYE eyes);
  void SetEyeDirection(EYE_DIRECTION direction);
  void SetMouth(MOUTH mouth);

  void StartLipSyncing() { MoveLips(true); }
  void StopLipSyncing() { MoveLips(false); }
  bool IsLipSyncing() const { return _isLipSyncing; }
  void TellAnimatorOfLips(bool lipSyncing);  // and nobody else: for a pause in the speech, and its end

  void FreezeFace() { Freeze(true); }  // the whole animator stands still
  void UnfreezeFace() { Freeze(false); }
  bool IsBlinking() const;
  bool CanBlink() const { return _eyes == EYE::NORMAL || _eyes == EYE::ANGRY || _eyes == EYE::SAD; }
  void BlinkOnce();

  void FirstFrame() override { Init(); }
  void Update() override;
  void LateUpdate() override;

 private:
  int EyeLayer() const;  // -1: no animator moves this face
  void TellAnimator(const char* parameter, std::int32_t id, const char* trigger);
  void CatchUpIfAtOnce();
  void MoveLips(bool isOn);
  void Freeze(bool isFrozen);
  FaceCell EyeCell() const;
  FaceCell MouthCell() const;

  Ref<Material> _eyeMat, _mouthMat;
  Ptr<Animator> _facialAnimator;
  FACE _face = FACE::NONE;
  EYE _eyes = EYE::NONE;
  EYE_DIRECTION _eyeDirection = EYE_DIRECTION::STRAIGHT;
  MOUTH _mouth = MOUTH::NONE;
  MOUTH _mouthOfMotion = MOUTH::NONE;  // what the motion showed when the lips began to move
  float _secondsSinceBlink = 0, _blinkWait = 0, _lastBlinkWait = 0;
  bool _isLipSyncing = false, _mustTellAnimatorOfLips = false, _isInitialized = false;
};

// For developers: shows the cells of these numbers, counted down the columns from 1 to 32.
class FaceCellPreview : public Component {
 public:
  Setting<std::int32_t> mouthId{this, "mouthId", 1}, eyeId{this, "eyeId", 1};

  void FirstFrame() override;
  void LateUpdate() override;

 private:
  Ref<Material> _mouthMat, _eyeMat;
};

}  // namespace velden
