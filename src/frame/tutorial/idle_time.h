// The time in which the tutorial has waited in vain: a slow machine or network adds nothing to it.
#pragma once

namespace velden {

float IdleSecondsOfFrame();  // 0 while a request or a load is under way; a long frame counts as a short one

}  // namespace velden
