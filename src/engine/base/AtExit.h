#pragma once

#include <utility>

namespace engine
{

/// Makes a call at the end of its scope, however that is left: const AtExit undo([this] { _isBusy = false; });
template<class Call>
class [[nodiscard]] AtExit
{
public:
    explicit AtExit(Call call) : _call(std::move(call)) {}
    AtExit(const AtExit&) = delete;
    ~AtExit() { _call(); }

private:
    Call _call;
};

} // namespace engine
