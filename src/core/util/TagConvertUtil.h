#pragma once

#include <string>
#include <vector>

/// Turns pairs of markers in texts into tags.
struct TagConvertUtil
{
    struct TagChanger
    {
        std::string targetTag; // the marker
        std::string startTag;  // for the first, third ... one
        std::string endTag;    // for the second, fourth ... one
        bool isFirst = true;   // goes on from text to text

        /// The marker at that place.
        void Replace(std::size_t foundIndex, std::string& origin);
    };

    static void Convert(std::string& origin, std::vector<TagChanger>& changerList);
};
