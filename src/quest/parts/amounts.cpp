#include "quest/parts/amounts.h"

#include "engine/ui/theme.h"

namespace velden {

Color ColorOfAmount(bool suffices) { return suffices ? Color{1, 1, 1, 1} : theme::LightCrimson; }

String TextOfTickets(std::int64_t count) {
  return count > MostTicketsShown ? Format("{0}+", MostTicketsShown) : ToText(count);
}

}  // namespace velden
