// What riders say on the home screen and in their profile.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterRiderCategory;
struct MasterRiderTalkMotion;
struct MasterRiderTalkParts;
struct MasterRiderTalkVoice;

VELDEN_ENUM(EnumRiderMotionEye, NONE, DEFAULT, NORMAL, NORMAL_2, NORMAL_3, ANGRY, ANGRY_2, ANGRY_3, SAD, SAD_2, SAD_3,
            DAMAGE, SMILE, SURPRISED, AMAZED, COMICAL, EX3, EX4, EX5, RELAX, EX1, EX2, MAX)
VELDEN_ENUM(EnumRiderMotionEyeDirection, STRAIGHT, LEFT = 3, RIGHT, MAX, UP, DOWN)
VELDEN_ENUM(EnumRiderMotionMouth, NONE, DEFAULT, NORMAL, NORMAL2, NORMAL3, ANGRY, ANGRY2, ANGRY3, GLAD, GLAD2, GLAD3,
            LAUGH, LAUGH2, LAUGH3, EAT, EAT2, EAT3, EX1, EX3, EX5, DAMAGE, SMILE_TOOTH, AMAZED, EX2, EX4, EX6, EX10,
            EX14, EX7, EX11, EX8, EX12, EX9, EX13, MAX)
VELDEN_ENUM(EnumRiderMotionPose, NONE, DEFAULT, F_ANIM_0010, F_ANIM_0011, F_ANIM_0012, F_ANIM_0013, F_ANIM_0014,
            F_ANIM_0015, M_ANIM_0010, M_ANIM_0011, M_ANIM_0012, M_ANIM_0013, M_ANIM_0014, M_ANIM_0015, MAX)

struct MasterRiderTalkRecord {
  String Id;
  VELDEN_LINK(RiderCategoryId, MasterRiderCategory)  // whose trust the rider uses
  std::uint32_t TrustLv{};                           // 0: at any level
  std::uint32_t MotionPose{};                        // EnumRiderMotionPose
  VELDEN_LINK(Voice, MasterRiderTalkVoice)           // its lines
  std::uint32_t GreetFlag{};                         // 1: a greeting
};
struct MasterRiderTalk : Table<MasterRiderTalk, &MasterRiderTalkRecord::Id> {};

// A seasonal talk, which comes back every year.
struct MasterRiderTalkLimitedTalkRecord {
  String Id;
  VELDEN_LINK(RiderCategoryId, MasterRiderCategory)
  std::uint32_t TrustLv{};
  std::uint32_t MotionPose{};
  VELDEN_LINK(Voice, MasterRiderTalkVoice)  // its lines, and the name of its own voice stream
  String VoiceResourcePath;                 // below the rider's folder of voices
  std::uint32_t GreetFlag{};
  std::uint32_t StartDate{};
  std::uint32_t EndDate{};
};
struct MasterRiderTalkLimitedTalk : Table<MasterRiderTalkLimitedTalk, &MasterRiderTalkLimitedTalkRecord::Id> {};

// The lines of a talk, in the order of the file.
struct MasterRiderTalkVoiceRecord {
  String Id;
  String Number;
  String CharacterName;
  std::uint32_t VoiceId{};  // 0: text without a voice
  String Text;
  VELDEN_LINK(Motion, MasterRiderTalkMotion)  // the face
};
struct MasterRiderTalkVoice
    : Table<MasterRiderTalkVoice, &MasterRiderTalkVoiceRecord::Id, &MasterRiderTalkVoiceRecord::Number> {};

// A face.
struct MasterRiderTalkMotionRecord {
  String Id;
  std::uint32_t MotionEye{};           // EnumRiderMotionEye
  std::uint32_t MotionEyeDirection{};  // EnumRiderMotionEyeDirection
  std::uint32_t MotionMouth{};         // EnumRiderMotionMouth
  VELDEN_LINK(MotionParts, MasterRiderTalkParts)
};
struct MasterRiderTalkMotion : Table<MasterRiderTalkMotion, &MasterRiderTalkMotionRecord::Id> {};

// The face between two talks.
struct MasterRiderTalkInitFaceRecord {
  VELDEN_LINK(MasterRiderCategoryId, MasterRiderCategory)
  std::uint32_t MotionEye{};
  std::uint32_t MotionEyeDirection{};
  std::uint32_t MotionMouth{};
  VELDEN_LINK(MotionParts, MasterRiderTalkParts)
};
struct MasterRiderTalkInitFace : Table<MasterRiderTalkInitFace, &MasterRiderTalkInitFaceRecord::MasterRiderCategoryId> {
};

struct MasterRiderTalkPartsRecord {
  String Id;
  String PartsStr;  // a state of the model; empty changes nothing
};
struct MasterRiderTalkParts : Table<MasterRiderTalkParts, &MasterRiderTalkPartsRecord::Id> {};

}  // namespace velden
