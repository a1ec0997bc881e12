// What nearly every file of subjects/ uses.
#pragma once

#include "masterdata/Constant.h"
#include "masterdata/Rows.h"
#include "world/server/Subject.h"
#include "world/server/shared/Deed.h"
#include "world/server/shared/Goods.h"
#include "world/server/shared/Growth.h"
#include "world/server/shared/Time.h"
