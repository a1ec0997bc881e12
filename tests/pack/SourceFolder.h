/*
 * Builds a small game in a temporary folder, packs it and opens the result. The constructor writes
 * the sources, a test may then add or replace some with Write or fill the named layouts, Pack
 * hands the folder to the packer, and Read and Open look at what came out. Open needs an earlier
 * Pack into the default folder.
 */
#pragma once

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/SeekableXorStream.h"
#include "core/util/AppSettings.h"
#include "engine/view/asset/AssetBundle.h"
#include "tests/TemporaryFolder.h"
#include "world/pack/Packer.h"

#include <fstream>

/// A small game of its own to be packed.
struct SourceFolder
{
    TemporaryFolder folder;
    std::vector<NamedLayout> named; // by its code

    SourceFolder()
    {
        // The r1 given here is part of the path that Open reads, so the two must change together.
        Write("assets/pack.json", R"({"resourceVersion": "r1", "masterVersion": "m1", "inApp": ["common/"],)"
                                  R"( "initialDownload": ["page/"]})");
        // The rect is filled with currentColor, so a style sheet such as blue.css can recolour it:
        // CSS outranks the color attribute.
        Write("assets/drawings/shapes/dot.svg",
              R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10" color="#FF0000")"
              R"( data-insets="4 3 4 3" data-margin="2">)"
              R"(<rect width="20" height="10" fill="currentColor"/></svg>)");
        Write("assets/drawings/styles/blue.css", "svg { color: #0000FF }");
        Write("world/news.json", "{}");
        Write("world/tables/member.json", "{\"data\": [\n{\"id\": 101, \"name\": \"Haru\"}\n]}");
    }

    void Write(const std::string& path, std::string_view text) const
    {
        const std::filesystem::path file = folder.path + "/" + path;
        std::filesystem::create_directories(file.parent_path());
        // The temporary stream closes at the end of the statement, so the file is whole before a
        // Pack reads it.
        std::ofstream(file, std::ios::binary) << text;
    }

    pack::PackResult Pack(const std::string& out = "out") const
    {
        return pack::Pack({.assets = folder.path + "/assets",
                           .tables = folder.path + "/world/tables",
                           .news = folder.path + "/world/news.json",
                           .out = folder.path + "/" + out,
                           .namedLayouts = named});
    }

    std::string Read(const std::string& path) const { return FileUtil::Read(folder.path + "/" + path); }

    std::shared_ptr<AssetBundle> Open(const std::string& name) const
    {
        std::string bytes = Read("out/resource/r1/Android/" + CryptoUtil::AssetBundleNameToHash(name));
        // Works on the bytes in place. The key is computed from the name, so a bundle opens only
        // under its own name.
        CryptoUtil::Xor(bytes, SeekableXorStream::CaculateKey(name), AppSettings().scrambledBytes);
        return AssetBundle::OpenNow(bytes, name);
    }
};
