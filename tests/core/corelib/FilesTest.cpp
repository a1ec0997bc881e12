/*
 * Checks that files, gzip data and the game's folders survive trouble: a full disk, damaged or
 * oversized streams, and removed directories. Temporary folders keep the tests off real data. A
 * lowered file size limit plays the full disk, and compressed samples are made on the spot and
 * then cut or altered.
 */
#include "core/corelib/DirectoryUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/GZipUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "tests/TemporaryFolder.h"

#include <csignal>
#include <doctest/doctest.h>
#include <libdeflate.h>
#include <sys/resource.h>

namespace
{
// Makes room for the largest possible result first and then cuts the string to the size really
// written.
std::string Compress(std::string_view data)
{
    libdeflate_compressor* compressor = libdeflate_alloc_compressor(6);
    std::string result(libdeflate_gzip_compress_bound(compressor, data.size()), '\0');
    result.resize(libdeflate_gzip_compress(compressor, data.data(), data.size(), result.data(), result.size()));
    libdeflate_free_compressor(compressor);
    return result;
}

// Writes that would make a file longer fail, as on a full disk.
struct DiskFullAfter
{
    rlimit before;
    // Going over the limit raises SIGXFSZ, which would end the process by default. Ignored, it
    // lets the write fail with an error instead. As a member initialiser this runs before the
    // limit is lowered.
    void (*handler)(int) = std::signal(SIGXFSZ, SIG_IGN);

    explicit DiskFullAfter(rlim_t bytes)
    {
        getrlimit(RLIMIT_FSIZE, &before);
        // The hard limit stays as it was, since a process without special rights could not raise
        // it again.
        const rlimit limit{.rlim_cur = bytes, .rlim_max = before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~DiskFullAfter()
    {
        setrlimit(RLIMIT_FSIZE, &before);
        std::signal(SIGXFSZ, handler);
    }
};
} // namespace

TEST_CASE("A file that cannot be replaced keeps its old content")
{
    const TemporaryFolder folder;
    const std::string path = folder.path + "/record";
    REQUIRE(FileUtil::WriteSafely(path, "old"));
    {
        // The limit holds for the whole process, so the block ends before anything else is
        // checked. 1000 bytes do not fit into 100.
        const DiskFullAfter disk(100);
        CHECK_FALSE(FileUtil::WriteSafely(path, std::string(1000, 'n')));
    }
    CHECK(FileUtil::Read(path) == "old");
    // One entry means that the failed attempt left no partial file behind.
    CHECK(std::distance(std::filesystem::directory_iterator(folder.path), {}) == 1);

    CHECK(FileUtil::WriteSafely(path, ""));
    CHECK(FileUtil::Read(path) == "");
    CHECK_FALSE(FileUtil::WriteSafely(folder.path + "/missing/record", "new"));
    CHECK_THROWS_AS(FileUtil::Read(folder.path + "/missing"), std::runtime_error);
    CHECK_THROWS_AS(FileUtil::Read(folder.path), std::runtime_error);
}

TEST_CASE("Gzip streams of every shape are read whole")
{
    const std::string dense(5'000'000, 'a'); // far smaller when compressed than the first buffer allows for
    CHECK(GZipUtil::Decompress(Compress("")) == "");
    CHECK(GZipUtil::Decompress(Compress(dense)) == dense);
    // Gzip members may follow one another, and an empty one in the middle must not end the
    // reading.
    CHECK(GZipUtil::Decompress(Compress(dense) + Compress("") + Compress("end")) == dense + "end");
    // Bytes after the last member that do not begin a new one are ignored.
    CHECK(GZipUtil::Decompress(Compress("text") + "\xff\xff\xff\xff") == "text");
}

TEST_CASE("Damaged gzip data is refused")
{
    const std::string good = Compress("some text that is long enough");
    std::string wrongLength = good;
    // A gzip member ends with four bytes of checksum and four of length, lowest byte first. This
    // raises the length to about 2 GB, and the change at size - 8 below hits the checksum.
    wrongLength.back() = '\x7f';
    std::string wrongSum = good;
    wrongSum[good.size() - 8] ^= 1;
    for (const std::string& bad : {std::string(), std::string("text"), std::string("\x1f\x8b"), good.substr(0, 20),
                                   wrongLength, wrongSum, good + good.substr(0, 20)})
        CHECK_THROWS_AS(GZipUtil::Decompress(bad), std::runtime_error);
}

TEST_CASE("A small file that would fill the memory is refused")
{
    // Nine members of 32 MiB each would unpack to 288 MiB.
    const std::string member = Compress(std::string(32 << 20, 'a'));
    std::string file;
    for (int i = 0; i < 9; i++)
        file += member;
    CHECK_THROWS_WITH(GZipUtil::Decompress(file), "gzip data is too large");
}

TEST_CASE("The folders come back after the downloads were cleared, and the saves stay")
{
    const TemporaryFolder folder;
    // Init works from this path, so it has to be set first.
    VyxFilePath::persistentDataPath = folder.path;
    VyxFilePath::Init(true);
    CHECK(VyxFilePath::GetLocalMasterDataFilePath() == folder.path + "/Local/Download/all.bytes");
    const std::string save = VyxFilePath::GetLocalSaveDataDir() + "/record";
    REQUIRE(FileUtil::WriteSafely(save, "saved"));

    std::filesystem::remove_all(VyxFilePath::GetLocalAssetBundleDir());
    // With false the removed folder is not made again; with true it is, and the saved record stays
    // untouched.
    VyxFilePath::Init(false);
    CHECK_FALSE(std::filesystem::exists(VyxFilePath::GetLocalAssetBundleDir()));
    VyxFilePath::Init(true);
    CHECK(std::filesystem::exists(VyxFilePath::GetLocalAssetBundleDir()));
    CHECK(FileUtil::Read(save) == "saved");

    // Empties the folder but keeps it, as is_empty would throw if it were gone. An empty path must
    // be refused.
    DirectoryUtil::TrancateDirctory(VyxFilePath::GetLocalSaveDataDir());
    CHECK(std::filesystem::is_empty(VyxFilePath::GetLocalSaveDataDir()));
    CHECK_THROWS(DirectoryUtil::TrancateDirctory(""));
}
