#include "tests/support/LeakCheck.h"

#include <fstream>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size);

int main(int, char** arguments)
{
    const LeakCheck leakCheck;
    for (const auto& entry : std::filesystem::directory_iterator(arguments[1]))
    {
        std::ifstream file(entry.path(), std::ios::binary);
        const std::string input(std::istreambuf_iterator<char>(file), {});
        for (std::size_t size = 0; size <= input.size(); size++)
        {
            // A copy of its own, so that the sanitizers see every byte that is read beyond it.
            const std::vector<std::uint8_t> part(input.begin(), input.begin() + static_cast<std::ptrdiff_t>(size));
            LLVMFuzzerTestOneInput(part.data(), part.size());
        }
    }
}
