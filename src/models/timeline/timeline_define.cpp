#include "models/timeline/timeline_define.h"

namespace velden {

String TimelineDefine::MotionIdOf(const String& motPath) {
  std::string_view name = motPath.view().substr(motPath.view().rfind('/') + 1);
  name = name.substr(0, name.rfind('.'));
  return name.substr(name.rfind('_') + 1);
}

}  // namespace velden
