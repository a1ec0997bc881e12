#pragma once

#include <memory>

class Battle;
struct SkillCommand;
struct SkillResult;

/// What every type of effect does to its target. Null for a type that does nothing. Throws a std::runtime_error when
/// the tables are at fault.
std::shared_ptr<SkillResult> RunSkillEffect(const SkillCommand& command, Battle& battle);
