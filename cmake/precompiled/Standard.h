// The standard headers that most files use, compiled once. Nothing of ours belongs here but the line below.
#pragma once

// The library's stable_sort calls a function that the same library has deprecated.
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wdeprecated-declarations"
#include <algorithm>
#include <array>
#include <cassert>
#include <chrono>
#include <cmath>
#include <coroutine>
#include <cstdint>
#include <cstring>
#include <deque>
#include <expected>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <ranges>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <variant>
#include <vector>
#pragma clang diagnostic pop

#include <fmt/format.h>
#include <fmt/ranges.h>

// The game speaks the engine's words without a prefix.
namespace engine
{
}
using namespace engine;
