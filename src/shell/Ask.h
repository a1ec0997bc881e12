#pragma once

#include "resources/LayoutOf.h"

/// What opening a popup and opening a view have in common. Both kinds of content bring `OpenWith` and `WaitForAnswer`.
namespace asking
{

/// The arguments are the content's own record `Data`, which may then be written as a braced list.
template<class Content, class... Args>
concept IsData = sizeof...(Args) == 1 && (std::same_as<Args, typename Content::Data> && ...);

/// Does not compile for a content that only inherits the LAYOUT of another.
template<class Content>
const LayoutOf<Content>& OwnLayout()
{
    return Content::LAYOUT;
}

template<class Content, class... Args>
Task<> Fill(Content& content, const Args&... args)
{
    if constexpr (sizeof...(Args) == 0 && !requires { &Content::SetData; } && !requires { content.SetData(); })
        return {};
    else if constexpr (std::is_void_v<decltype(content.SetData(args...))>)
        return content.SetData(args...), Task<>();
    else
        return content.SetData(args...);
}

template<class Content, class... Args>
Task<Ptr<Content>> Open(LayoutOf<Content> layout, Args... args)
{
    const auto content = co_await Content::OpenWith(layout, [&](Component& empty)
                                                    { return Fill(static_cast<Content&>(empty), args...); });
    co_return static_cast<Content*>(content.Get());
}

template<class Content>
struct AnswerOf
{
    using Type = bool;
};
template<class Content>
    requires requires(Content& content) { content.GetAnswer(); }
struct AnswerOf<Content>
{
    using Type = std::optional<std::decay_t<decltype(std::declval<Content&>().GetAnswer())>>;
};
template<class Content>
using Result = typename AnswerOf<Content>::Type;

/// As its first parameter, the content stays in memory.
template<class Content>
Task<Result<Content>> AnswerFrom(Content& content)
{
    const bool isPositive = co_await content.WaitForAnswer();
    if constexpr (std::is_same_v<Result<Content>, bool>)
        co_return isPositive;
    else
        co_return isPositive ? Result<Content>(content.GetAnswer()) : std::nullopt;
}

} // namespace asking

/// Opens a popup or a view, hands the arguments to its `SetData`, and waits until the player is through with it.
///
///     if (!co_await Ask<SellPopup>(cardId))
///         co_return;
///     if (const auto name = co_await Ask<TeamNameChange>(deckNo, oldName))
///         ShowName(*name);
///
/// The answer is whether it was closed positively. Of a content that has a `GetAnswer()` it is that value, or none.
/// When everything is closed over it (an error, a return to the title), the asking task ends as cancelled.
template<class Content, class... Args>
Task<asking::Result<Content>> Ask(LayoutOf<Content> layout, Args... args)
{
    co_return co_await asking::AnswerFrom(*co_await asking::Open(std::move(layout), std::move(args)...));
}

template<class Content, class... Args>
    requires(!asking::IsData<Content, Args...>)
Task<asking::Result<Content>> Ask(Args... args)
{
    return Ask(asking::OwnLayout<Content>(), std::move(args)...);
}

template<class Content>
Task<asking::Result<Content>> Ask(typename Content::Data data)
{
    return Ask(asking::OwnLayout<Content>(), std::move(data));
}
