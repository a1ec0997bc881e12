// Saves a typical local record, beside writing, flushing and renaming the same bytes and nothing else.

#include "bench/Measure.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/LocalSaveSingleton.h"
#include "core/corelib/VyxFilePath.h"
#include "core/util/AppSettings.h"
#include "tests/TemporaryFolder.h"

#include <fcntl.h>
#include <unistd.h>

namespace
{
// A record made for this measurement: a short text and 200 numbers.
struct Typical : LocalSaveSingleton<Typical>
{
    static constexpr const char* TypeName = "Bench.Typical";

    std::string name = "someone";
    std::vector<int> seenIds = std::vector<int>(200, 1234567);
    FIELDS(Record, name, seenIds)
};

// The least that replacing a file durably takes. The bytes go to a temporary file and are flushed
// before the rename, so `path` names either the old content or the complete new one, never a part.
void WriteFlushRename(const std::string& path, const std::string& bytes)
{
    const std::string temporary = path + ".tmp";
    const int file = open(temporary.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
    // The conditions run from left to right and stop at the first failure, so a short write or a
    // failed flush aborts before the rename.
    if (write(file, bytes.data(), bytes.size()) != std::ssize(bytes) || fsync(file) != 0 || close(file) != 0 ||
        rename(temporary.c_str(), path.c_str()) != 0)
        std::abort();
}
} // namespace

int main()
{
    const TemporaryFolder folder;
    AppSettings::Current().saveIvSeed = "iv seed";
    AppSettings::Current().saveKeySeed = "key seed";
    // Points the saves into the temporary folder; it must be set before the first Save.
    VyxFilePath::persistentDataPath = folder.path;
    // Puts a saved file on the disk, from which the plain side takes its bytes.
    Typical::Save();

    std::string file;
    for (const auto& entry : std::filesystem::directory_iterator(VyxFilePath::GetLocalSaveDataDir()))
        file = entry.path();
    const std::string bytes = FileUtil::Read(file);

    // The plain file lies in the same temporary folder, so both sides write to the same file
    // system.
    Compare(
        "a save of a local record with its backup", 1000, 2, [] { Typical::Save(); },
        [&] { WriteFlushRename(folder.path + "/plain", bytes); });
}
