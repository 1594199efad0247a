// TODO: include home/tutorial/tutorial_manager.h in place of this, and delete it.
#pragma once
#include "home/tutorial/tutorial_manager.h"
