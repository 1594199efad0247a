#include "models/timeline/timeline_define.h"

namespace velden {

String TimelineDefine::MotionIdOf(const String& path) {
  std::string_view name = path.view().substr(path.view().rfind('/') + 1);
  name = name.substr(0, name.rfind('.'));
  return name.substr(name.rfind('_') + 1);
}

}  // namespace velden
