// TODO: include home/menu/header.h in place of this, and delete it.
#pragma once
#include "home/menu/header.h"
