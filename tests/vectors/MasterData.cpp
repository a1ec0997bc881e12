#include "core/corelib/GZipUtil.h"
#include "masterdata/MasterDataFile.h"
#include "tests/vectors/Vector.h"

namespace
{
void MasterData(Vector& vector)
{
    std::string content;
    MasterDataFile::Tables tables;
    bool complete = false;
    try
    {
        content = GZipUtil::Decompress(vector.Text("fileBase64"));
        MasterDataFile::Split(content, tables);
        complete = true;
    }
    catch (const std::runtime_error&)
    {
        // the tables before the damage are there
    }
    if (vector.Expected("error").get_bool() == complete)
        throw Vector::Mismatch(complete ? "loaded instead of failing" : "did not load");

    const simdjson::dom::object expected = vector.Expected("tables");
    if (expected.size() != tables.size())
        throw Vector::Mismatch(std::to_string(tables.size()) + " tables");
    for (const auto& [name, text] : expected)
        if (!tables.contains(name) || tables[name] != text.get_string().value())
            throw Vector::Mismatch("another text in " + std::string(name));
}

const Vector::Kinds UNNAMED = {{"masterData", MasterData}};
} // namespace
