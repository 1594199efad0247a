// TODO: include home/menu/global_menu.h in place of this, and delete it.
#pragma once
#include "home/menu/global_menu.h"
