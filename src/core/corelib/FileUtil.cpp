/*
 * Reads whole files and replaces them by way of a temporary file. Both writers go through Replace,
 * which fills "<path>.tmp" and renames it over the target, so the target is not touched until the
 * new bytes are complete. WriteSafely also flushes the file before the rename and its folder after
 * it.
 */
#include "core/corelib/FileUtil.h"

#include "core/corelib/GZipUtil.h"
#include "core/corelib/StringUtil.h"

#include <cerrno>
#include <cstdio>
#include <fcntl.h>
#include <fstream>
#include <system_error>
#include <unistd.h>

namespace
{
bool WriteAll(int file, std::string_view bytes)
{
    while (!bytes.empty())
    {
        // write may take only part of the bytes, so the loop goes on with the rest. A signal
        // before the first byte is no failure.
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR)
            continue;
        if (written <= 0)
            return false;
        bytes.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

bool Write(const std::string& path, std::string_view bytes, bool flushes)
{
    // The mode counts only when the file is created. O_TRUNC clears what an interrupted run left
    // under the temporary name.
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0)
        return false;
    const bool written = WriteAll(file, bytes) && (!flushes || fsync(file) == 0);
    // close comes first so that it runs even after a failed write. It can report a late write
    // error, which counts as failure too.
    return close(file) == 0 && written;
}

bool Replace(const std::string& path, std::string_view bytes, bool flushes)
{
    // The temporary file lies in the target's folder because rename cannot cross file systems. Its
    // name is fixed, so two writers of one path would spoil each other's bytes.
    const std::string temporary = path + ".tmp";
    if (Write(temporary, bytes, flushes) && std::rename(temporary.c_str(), path.c_str()) == 0)
        return true;
    unlink(temporary.c_str());
    return false;
}

/// A file's new name is safe only when its folder is. Not every file system can do this, and none has to.
void FlushFolderOf(const std::filesystem::path& path)
{
    const int folder =
        open(path.has_parent_path() ? path.parent_path().c_str() : ".", O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0)
        return;
    fsync(folder);
    close(folder);
}
} // namespace

std::string FileUtil::Read(const std::string& path)
{
    std::string bytes(std::filesystem::file_size(path), '\0');
    std::ifstream file(path, std::ios::binary);
    if (!file.read(bytes.data(), static_cast<std::streamsize>(bytes.size())))
        throw std::system_error(errno, std::generic_category(), "cannot read " + path);
    return bytes;
}

bool FileUtil::WriteSafely(const std::string& path, std::string_view bytes)
{
    if (!Replace(path, bytes, true))
        return false;
    // The new content is in place by now, so the outcome of this flush does not change the result.
    FlushFolderOf(path);
    return true;
}

bool FileUtil::WriteCopy(const std::string& path, std::string_view bytes)
{
    return Replace(path, bytes, false);
}

std::string FileUtil::LoadFromCompressedFile(const std::string& filePath)
{
    return LoadFromCompressedJson(Read(filePath));
}

std::string FileUtil::LoadFromCompressedJson(std::string_view content)
{
    return StringUtil::BytesToString(GZipUtil::Decompress(content));
}
