#include "world/pack/Store.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/SeekableXorStream.h"

#include <fstream>

namespace pack
{

AssetBundleData Scramble(std::string_view bundleName, std::string& bytes, int scrambledBytes)
{
    AssetBundleData row;
    row.assetBundleName = CryptoUtil::AssetBundleNameToHash(bundleName);
    row.fileContentHash = CryptoUtil::Sha1(bytes);
    row.fileSize = int(bytes.size());
    CryptoUtil::Xor(bytes, SeekableXorStream::CaculateKey(bundleName), scrambledBytes);
    return row;
}

void WriteFile(const std::filesystem::path& path, std::string_view bytes)
{
    if (std::ifstream old(path, std::ios::binary | std::ios::ate); old && old.tellg() == std::streamoff(bytes.size()))
    {
        std::string content(bytes.size(), '\0');
        old.seekg(0);
        if (old.read(content.data(), std::streamsize(content.size())) && content == bytes)
            return;
    }
    std::filesystem::create_directories(path.parent_path());
    const std::filesystem::path fresh = path.string() + ".new";
    std::ofstream file(fresh, std::ios::binary);
    file.write(bytes.data(), std::streamsize(bytes.size()));
    file.close();
    if (!file)
        throw std::system_error(errno, std::generic_category(), "cannot write " + fresh.string());
    std::filesystem::rename(fresh, path);
}

std::string WriteWithHash(const std::filesystem::path& path, std::string_view bytes)
{
    const std::string hash = CryptoUtil::Sha1(bytes);
    WriteFile(path, bytes);
    WriteFile(path.string() + ".hash", hash);
    return hash;
}

void LinkFile(const std::filesystem::path& original, const std::filesystem::path& copy)
{
    std::error_code none;
    if (std::filesystem::equivalent(original, copy, none))
        return;
    std::filesystem::create_directories(copy.parent_path());
    std::filesystem::remove(copy);
    std::filesystem::create_hard_link(original, copy, none);
    if (none)
        std::filesystem::copy_file(original, copy);
}

void RemoveOthers(const std::filesystem::path& folder, const std::set<std::string>& keep)
{
    std::vector<std::filesystem::path> others;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && !keep.contains(entry.path().string().substr(folder.string().size() + 1)))
            others.push_back(entry.path());
    for (const auto& other : others)
        std::filesystem::remove(other);
}

} // namespace pack
