#pragma once

/// The member with whom records begin that keep the last chosen one. Throws a std::runtime_error without master data.
int FirstMemberId();
