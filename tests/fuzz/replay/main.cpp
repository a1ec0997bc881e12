#include "core/corelib/FileUtil.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);

int main(int, char** arguments)
{
    for (const auto& entry : std::filesystem::directory_iterator(arguments[1]))
    {
        const std::string input = FileUtil::Read(entry.path().string());
        for (std::size_t size = 0; size <= input.size(); size++)
        {
            // A copy of its own, so that the sanitizers see every byte that is read beyond it.
            const std::vector<std::uint8_t> part(input.begin(), input.begin() + static_cast<std::ptrdiff_t>(size));
            LLVMFuzzerTestOneInput(part.data(), part.size());
        }
    }
}
