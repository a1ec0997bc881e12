// Tries every vector of the JSON files in a folder and below it: by default those beside this file.

#include "tests/support/LeakCheck.h"
#include "tests/support/SourcePath.h"
#include "tests/vectors/Vector.h"

#include <iostream>

namespace
{
int passed = 0;
int failed = 0;

void Fail(const std::filesystem::path& file, std::string_view name, std::string_view reason)
{
    failed++;
    std::cout << file.filename().string() << ": " << name << ": " << reason << '\n';
}

void TryFile(const std::filesystem::path& file)
{
    simdjson::dom::parser parser;
    const auto content = parser.load(file.string());
    simdjson::dom::array vectors;
    if (const auto error = content["vectors"].get(vectors))
        return Fail(file, "whole file", simdjson::error_message(error));
    for (const simdjson::dom::element vector : vectors)
    {
        std::string_view name = "without a name";
        (void)vector["name"].get(name);
        try
        {
            Vector::Try(vector, content.value_unsafe());
            passed++;
        }
        catch (const std::exception& mismatch)
        {
            Fail(file, name, mismatch.what());
        }
    }
}
} // namespace

int main(int count, char** arguments)
{
    const LeakCheck leakCheck;
    const std::filesystem::path folder = count > 1 ? arguments[1] : SourcePath("tests/vectors");
    std::error_code unreadable;
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, unreadable))
        if (entry.path().extension() == ".json")
            files.insert(entry.path());
    for (const auto& file : files)
        TryFile(file);

    if (files.empty())
        std::cout << "no vectors in " << folder.string() << '\n';
    std::cout << passed << " passed, " << failed << " failed\n";
    return failed == 0 && passed > 0 ? 0 : 1;
}
