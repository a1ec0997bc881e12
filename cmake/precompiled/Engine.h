// What nearly every file above the engine uses of it.
#pragma once

#include "Standard.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/base/Node.h"
#include "engine/base/Record.h"
#include "engine/base/Task.h"
#include "engine/base/Wait.h"
