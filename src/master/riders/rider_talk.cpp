#include "master/riders/rider_talk.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterRiderTalk)
VELDEN_TABLE(MasterRiderTalkLimitedTalk)
VELDEN_TABLE(MasterRiderTalkVoice)
VELDEN_TABLE(MasterRiderTalkMotion)
VELDEN_TABLE(MasterRiderTalkInitFace)
VELDEN_TABLE(MasterRiderTalkParts)
VELDEN_VALUES(EnumRiderMotionEye)
VELDEN_VALUES(EnumRiderMotionEyeDirection)
VELDEN_VALUES(EnumRiderMotionMouth)
VELDEN_VALUES(EnumRiderMotionPose)

}  // namespace velden
