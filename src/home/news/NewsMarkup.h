#pragma once

#include <string>
#include <variant>
#include <vector>

/// The marks inside a text: **coloured** and __small__.
struct NewsContentTagConverter
{
    static void Convert(std::string& text);
};

/// Reads the body of an article. A line that begins with a tag is an item of its own, and loses its blanks:
///
///     ## heading
///     #card 10131_0
///     #link_button title,https://example.com/?player={{playerId}}
///     #link_text title,https://example.com/
///     #image news/name
///
/// All other lines in a row are one text.
struct NewsMainContentLineConverter
{
    struct Text
    {
        std::string text; // with a label's tags
    };
    struct Header
    {
        std::string text;
    };
    struct Card
    {
        int cardId = 0;
        int evolve = 0;
    };
    struct Link
    {
        bool isButton = false;
        std::string title;
        std::string address;

        /// Nothing else is handed to the device.
        bool IsWebAddress() const { return address.starts_with("https://") || address.starts_with("http://"); }
    };
    struct Picture
    {
        std::string name;
    };
    using Item = std::variant<Text, Header, Card, Link, Picture>;

    /// A card without its two numbers and a link without its "," are left out.
    static std::vector<Item> Convert(std::string_view content, std::string_view playerId);
};
