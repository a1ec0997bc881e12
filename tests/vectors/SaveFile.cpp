#include "core/corelib/CryptoUtil.h"
#include "tests/vectors/Vector.h"

namespace
{
void SaveWrite(Vector& vector)
{
    vector.Expect("fileName", CryptoUtil::Sha1(vector.Text("className")));
    vector.Expect("contentHex",
                  CryptoUtil::AESEncrypt(vector.Text("json"), vector.Text("ivSeed"), vector.Text("keySeed")));
}

void SaveRead(Vector& vector)
{
    vector.Expect("json",
                  CryptoUtil::AESDecrypt(vector.Text("contentHex"), vector.Text("ivSeed"), vector.Text("keySeed")));
}

const Vector::Kinds kinds = {{"saveWrite", SaveWrite}, {"saveRead", SaveRead}};
} // namespace
