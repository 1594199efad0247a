// How long the tutorial has waited in vain, not counting the delays of a slow machine or network.
#pragma once

namespace velden {

float IdleSecondsOfFrame();  // 0 while a request or a load is under way; a long frame counts as a short one

}  // namespace velden
