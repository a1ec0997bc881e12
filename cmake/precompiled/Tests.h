#pragma once

#include "Engine.h"

#include <doctest/doctest.h>
