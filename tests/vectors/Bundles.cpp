#include "core/corelib/CryptoUtil.h"
#include "core/corelib/SeekableXorStream.h"
#include "tests/vectors/Vector.h"

namespace
{
void BundleName(Vector& vector)
{
    vector.Expect("storedName", CryptoUtil::AssetBundleNameToHash(vector.Text("name")));
}

void Scramble(Vector& vector)
{
    const int key = SeekableXorStream::CaculateKey(vector.Text("bundleName"));
    const int limit = static_cast<int>(vector.Number("limit"));
    vector.Expect("keyByte", key);

    const std::string plain = vector.Text("plainHex");
    std::string image = plain;
    CryptoUtil::Xor(image, key, limit);
    vector.Expect("storedHex", image);
    CryptoUtil::Xor(image, key, limit);
    if (image != plain)
        throw Vector::Mismatch("does not unscramble to the same file");
}

const Vector::Kinds UNNAMED = {{"bundleName", BundleName}, {"scramble", Scramble}};
} // namespace
