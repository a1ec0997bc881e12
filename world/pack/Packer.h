#pragma once

#include "resources/LayoutOf.h"

#include <cstddef>
#include <functional>
#include <string>
#include <vector>

namespace pack
{

struct PackOptions
{
    std::string assets; // folder of the sources
    std::string tables; // folder of the tables
    std::string news;   // file of the news, which name cells of the tables
    std::string out;

    // Bundles are made anew when these change: what stands for the code that makes pictures and sounds, and what stands
    // for the whole program, whose components decide whether a layout is right.
    std::string code;
    std::string movieCode; // for movies, besides that
    std::string program;

    std::vector<NamedLayout> namedLayouts; // what the code expects to find

    /// Told, from any thread, how many of the changed bundles are made.
    std::function<void(std::size_t done, std::size_t all)> progress;
};

struct PackResult
{
    std::vector<std::string> problems; // lines "file:line: what is wrong"; what they speak of is left out
    std::vector<std::string> standIns; // pictures without a source, and what they lack
    std::size_t bundles = 0;
    std::size_t made = 0; // the others had not changed
};

/// Makes everything that the game and its server read:
///     app/AssetBundles/                  the bundles that come with the program, and their list
///     resource/VERSION/Android/          all bundles and their catalog
///     master/VERSION/all.bytes           the tables
///     versions.json                      the versions and hashes that the server tells
/// The same sources always make the same bytes. `packed.json` remembers what each bundle was made of.
PackResult Pack(const PackOptions& options);

} // namespace pack
