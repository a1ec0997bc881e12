#pragma once

#include "controls/sprites/SpriteLoad.h"

/// What a rule says, whatever its name is made of.
struct SpritePattern
{
    const char* atlas = nullptr;
    const char* name; // of the asset in the atlas, or of a bundle that holds one picture
    const char* otherName = nullptr;
    SpriteSource::IfMissing ifMissing = SpriteSource::IfMissing::Fail;
    bool isNativeSize = false;

    SpriteSource Source(fmt::format_args arguments) const;
};

/// A line of the table that says how pictures are named. It is called like a method, with what the name is made of:
///     co_await SpriteLoader::sns.LoadTalkMemberStamp("stamp_01", image);
template<class... Args>
class SpriteRule
{
public:
    /// A pattern that fits the arguments, or the program does not compile.
    struct Format
    {
        template<std::size_t N>
        consteval Format(const char (&text)[N]) : text(text)
        {
            (void)fmt::format_string<Args...>(text);
        }
        const char* text;
    };

    /// A bundle that holds one picture.
    constexpr explicit SpriteRule(Format bundle) : _pattern{.name = bundle.text} {}
    /// One of many pictures in an atlas.
    constexpr SpriteRule(const char* atlas, Format asset) : _pattern{.atlas = atlas, .name = asset.text} {}

    /// The image keeps its picture when the catalog does not list the new one.
    constexpr SpriteRule OrKeep() &&
    {
        _pattern.ifMissing = SpriteSource::IfMissing::Keep;
        return *this;
    }
    /// Another bundle when the catalog does not list the first one.
    constexpr SpriteRule Or(Format otherBundle) &&
    {
        _pattern.otherName = otherBundle.text;
        return *this;
    }
    /// The image takes the picture's size.
    constexpr SpriteRule InItsSize() &&
    {
        _pattern.isNativeSize = true;
        return *this;
    }

    Task<> operator()(Args... args, Ptr<Image> target, bool isNotify = true, CancelToken ct = {}) const
    {
        SpriteSource source = _pattern.Source(fmt::make_format_args(args...));
        source.isNotify = isNotify;
        source.ct = std::move(ct);
        return SpriteLoad::Into(std::move(target), std::move(source));
    }
    Task<> operator()(Args... args, Ptr<Image> target, CancelToken ct) const
    {
        return (*this)(std::move(args)..., std::move(target), true, std::move(ct));
    }

    /// The name of the picture's bundle, or of the asset in the atlas.
    std::string Name(const Args&... args) const { return fmt::vformat(_pattern.name, fmt::make_format_args(args...)); }

    /// The picture itself.
    Task<Sprite> Get(const Args&... args) const
    {
        return SpriteLoad::Get(_pattern.Source(fmt::make_format_args(args...)));
    }

private:
    SpritePattern _pattern;
};
