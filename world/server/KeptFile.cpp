#include "world/server/KeptFile.h"

#include "core/corelib/FileUtil.h"

#include <filesystem>
#include <stdexcept>

namespace server
{

bool KeptFile::Read(const std::function<bool(const std::string& text)>& take) const
{
    std::exception_ptr unreadable;
    for (const std::string& each : {path, Copy()})
    {
        if (!std::filesystem::exists(each))
            continue;
        std::string text;
        try
        {
            text = FileUtil::Read(each);
        }
        catch (const std::runtime_error&)
        {
            unreadable = std::current_exception();
            continue;
        }
        if (take(text))
        {
            if (unreadable)
                SetAside(path);
            return true;
        }
        SetAside(each);
    }
    if (unreadable)
        std::rethrow_exception(unreadable);
    return false;
}

void KeptFile::Write(std::string_view text) const
{
    if (!FileUtil::WriteCopy(Copy(), text) || !FileUtil::WriteSafely(path, text))
        throw std::runtime_error("cannot write " + path);
}

void KeptFile::SetAside(const std::string& path)
{
    if (!std::filesystem::exists(path))
        return;
    std::string aside;
    for (int number = 1; aside.empty() || std::filesystem::exists(aside); ++number)
        aside = fmt::format("{}.unreadable-{}", path, number);
    std::filesystem::rename(path, aside);
    LogWarning("{} cannot be read, and is set aside as {}", path, aside);
}

} // namespace server
