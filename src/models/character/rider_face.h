// A rider's face, on the mesh with the materials "eye" and "mouth". Values that are set here win; those left at NONE
// follow the motion. The animator's layers blink and move the lips.
#pragma once
#include <array>

#include "engine/objects/fields.h"
#include "models/character/face_cells.h"

namespace velden {

class Animator;
struct AssetSource;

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
  VELDEN_ENUM_IN(FACE, NONE = -1, WAIT = 0, GLAD, ANGRY, SAD, SHOCK)
  static constexpr float LongestBlinkWait = 5, ShortestBlinkWait = 0.3f;

  Ptr<GameObject> faceBone;
  Ref<RiderTalkFacialPreset> facialPreset;
  bool BlinksByItself = false;  // Init clears it
  bool IsFrozen = false;
  bool ChangesAtOnce = false;

  void Init();  // runs once, in the first frame or at the first of the operations below
  void FindMaterials();
  void SetFaceBone(Ptr<GameObject> bone);
  void LoadFacialPreset(const String& riderResourceId);  // the rider's own

  // While a face is set, eyes and mouth can't go back to NONE.
  void SetFace(FACE faceId);
  void SetEyes(EyeShape eyes);
  void SetEyeDirection(RiderGaze direction);
  void SetMouth(MouthShape mouth);

  void StartLipSyncing() { MoveLips(true); }
  void StopLipSyncing() { MoveLips(false); }
  bool IsLipSyncing() const { return _isLipSyncing; }
  void TellAnimatorOfLips(bool lipSyncing);  // IsLipSyncing stays as it is: for a pause in the speech, and its end

  void FreezeFace() { Freeze(true); }  // the whole animator stands still
  void UnfreezeFace() { Freeze(false); }
  bool IsBlinking() const;
  bool CanBlink() const { return _eyes == EyeShape::NORMAL || _eyes == EyeShape::ANGRY || _eyes == EyeShape::SAD; }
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
  EyeShape _eyes = EyeShape::NONE;
  RiderGaze _eyeDirection = RiderGaze::STRAIGHT;
  MouthShape _mouth = MouthShape::NONE;
  MouthShape _mouthOfMotion = MouthShape::NONE;  // what the motion showed when the lips began to move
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
