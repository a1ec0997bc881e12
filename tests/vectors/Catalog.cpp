#include "core/corelib/CryptoUtil.h"
#include "core/corelib/SeekableXorStream.h"
#include "engine/base/Json.h"
#include "resources/AssetBundleData.h"
#include "tests/vectors/Vector.h"

namespace
{
void Catalog(Vector& vector)
{
    const AssetBundleCatalog catalog = ReadCatalog(vector.Text("fileBase64"));
    const simdjson::dom::object rows = vector.Expected("rows");
    if (catalog.size() != rows.size())
        throw Vector::Mismatch("has " + std::to_string(catalog.size()) + " rows");
    for (const auto& [name, expected] : rows)
    {
        const auto row = catalog.find(name);
        if (row == catalog.end() || WriteJson(row->second) != simdjson::minify(expected))
            throw Vector::Mismatch("has another row " + std::string(name));
    }
}

void PackageList(Vector& vector)
{
    std::vector<std::string> names = ReadPackageList(vector.Text("fileBase64")).data;
    std::ranges::sort(names);
    const simdjson::dom::array expected = vector.Expected("names");
    if (!std::ranges::equal(names, expected, {}, {}, [](simdjson::dom::element name) { return std::string(name); }))
        throw Vector::Mismatch("has other names");
}

void BundleFile(Vector& vector)
{
    const std::string name = vector.Text("bundleName");
    std::string bytes = vector.Text("storedHex");
    vector.Expect("fileSize", static_cast<std::int64_t>(bytes.size()));
    CryptoUtil::Xor(bytes, SeekableXorStream::CaculateKey(name), static_cast<int>(vector.Number("limit")));
    vector.Expect("assetBundleName", CryptoUtil::AssetBundleNameToHash(name));
    vector.Expect("fileContentHash", CryptoUtil::Sha1(bytes));
}

const Vector::Kinds UNNAMED = {{"catalog", Catalog}, {"packageList", PackageList}, {"bundleFile", BundleFile}};
} // namespace
