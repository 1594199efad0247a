#include "home/missions/term_tab.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(TermTab)

}  // namespace velden
